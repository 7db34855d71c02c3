#pragma once
#include <QString>
#include <functional>

/// Where the phone keeps a secret for the game, apart from its files, which are copied.
class Keychain {
public:
    virtual ~Keychain() = default;

    virtual void read(std::function<void(const QString& secret)> told) = 0;  ///< later; empty: there is none
    virtual void write(const QString& secret) = 0;                           ///< an empty one goes
};

/// This system's keychain. Without one, nothing is kept.
class SystemKeychain : public Keychain {
public:
    void read(std::function<void(const QString& secret)> told) override;
    void write(const QString& secret) override;
};
