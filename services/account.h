#pragma once
#include <QUrl>

#include "platform/clock.h"

/// The player's account with the maker.
class Account {
public:
    virtual ~Account() = default;

    virtual bool exists() const = 0;  ///< there is a service to sign in to
    virtual bool signedIn() const = 0;

    virtual void renew() = 0;    ///< signs in who was so in an earlier run; the player notices nothing
    virtual void signIn() = 0;   ///< asks the player
    virtual void giveUp() = 0;   ///< who no longer wants to
    virtual void signOut() = 0;  ///< for good

    /// Who signs in types a code on a page of the service.
    struct Invitation {
        QString code;
        QUrl page;
    };

    // Set by the application, called when it happens.
    std::function<void(const Invitation&)> invited;
    Action failed;   ///< the player was refused, or took too long
    Action changed;  ///< signed in, or out
};
