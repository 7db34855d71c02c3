#pragma once
#include <QString>
#include <functional>

/// Keeps a secret of the game on the phone, outside the game's files, because those may be copied.
class Keychain {
public:
    virtual ~Keychain() = default;

    /// Answers later; an empty secret means that there is none.
    virtual void read(std::function<void(const QString& secret)> told) = 0;
    virtual void write(const QString& secret) = 0;  ///< an empty secret deletes the stored one
};

/// The system's own keychain. If the system has none, nothing is kept.
class SystemKeychain : public Keychain {
public:
    void read(std::function<void(const QString& secret)> told) override;
    void write(const QString& secret) override;
};
