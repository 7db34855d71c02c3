#pragma once
#include "services/devicegrant.h"

/// The copy of the game that goes with the player's account.
class SavedCopy {
public:
    virtual ~SavedCopy() = default;

    struct Kept {
        std::optional<Object> game;  ///< nothing: there was never one. An empty one: it can't be read
        QByteArray version;
    };

    virtual bool exists() const = 0;  ///< there is a service that keeps one
    virtual void load(
        const std::function<void(const std::optional<Kept>&)>& loaded) = 0;  ///< nothing: nobody knows

    /// In place of what was loaded, and of nothing else: another device may have been faster.
    virtual void save(const Object& game, const Kept& before,
                      const std::function<void(bool saved)>& done) = 0;
};

/// One JSON text at one address.
class CopyOnServer : public SavedCopy {
public:
    CopyOnServer(DeviceGrant& account, QString address) : account_(account), address_(std::move(address)) {}

    bool exists() const override { return account_.exists() && !address_.isEmpty(); }
    void load(const std::function<void(const std::optional<Kept>&)>& loaded) override;
    void save(const Object& game, const Kept& before, const std::function<void(bool saved)>& done) override;

private:
    DeviceGrant& account_;
    const QString address_;
};
