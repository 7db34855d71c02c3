#pragma once
#include <QUrl>

#include "platform/adverts.h"
#include "platform/keychain.h"
#include "platform/notifications.h"

/// The phone around the game: its back key, its life cycle and what else it can do for us.
class Device {
public:
    virtual ~Device() = default;

    // Set by the application, called when it happens.
    Action backPressed;
    Action wentToBackground;
    Action cameToForeground;

    /// Outside the game. False: nothing here can open it.
    [[nodiscard]] virtual bool openLink(const QUrl& address) = 0;
    virtual void exit() = 0;

    // What a phone may have, or not
    virtual Adverts* adverts() { return nullptr; }
    virtual Keychain* keychain() { return nullptr; }  ///< without one a sign-in ends with the run
    virtual Notifications* notifications() { return nullptr; }
};
