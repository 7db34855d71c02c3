#pragma once
#include "services/devicegrant.h"

/// The copy of the game that goes with the player's account: one JSON text at one address.
class SavedCopy {
public:
    struct Kept {
        std::optional<Object> game;  ///< nothing: there was never one. An empty one: it can't be read
        QByteArray version;
    };
    SavedCopy(DeviceGrant& account, QString address) : account_(account), address_(std::move(address)) {}

    bool exists() const { return account_.exists() && !address_.isEmpty(); }
    void load(const std::function<void(const std::optional<Kept>&)>& loaded);  ///< nothing: nobody knows

    /// In place of what was loaded, and of nothing else: another device may have been faster.
    void save(const Object& game, const Kept& before, const std::function<void(bool saved)>& done);

private:
    DeviceGrant& account_;
    const QString address_;
};
