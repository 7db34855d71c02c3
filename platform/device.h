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

    [[nodiscard]] virtual bool openLink(
        const QUrl& address) = 0;                               ///< outside the game; false: nothing here can
    virtual Notifications* notifications() { return nullptr; }  ///< none: it can't show any
    virtual void exit() = 0;
    virtual Adverts* adverts() { return nullptr; }    ///< none: nobody sends any
    virtual Keychain* keychain() { return nullptr; }  ///< none: a sign-in ends with the run
};
