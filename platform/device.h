#pragma once
#include <QUrl>

#include "platform/adverts.h"
#include "platform/keychain.h"
#include "platform/notifications.h"

/// The phone that the game runs on: its back key, its life cycle and its services.
class Device {
public:
    virtual ~Device() = default;

    // Callbacks that the application sets
    Action backPressed;
    Action wentToBackground;
    Action cameToForeground;

    /// Opens a link outside the game. False if nothing on this device can open it.
    [[nodiscard]] virtual bool openLink(const QUrl& address) = 0;
    virtual void exit() = 0;

    // Optional services: null if the phone lacks them
    virtual Adverts* adverts() { return nullptr; }
    virtual Keychain* keychain() { return nullptr; }  ///< without one, players must sign in at every start
    virtual Notifications* notifications() { return nullptr; }
};
