#pragma once
#include "platform/clock.h"

/// A network of adverts, as far as the game wants one: videos that pay a player who watches them to their
/// end. None is built in, since each needs an account and a library of its own.
class Adverts {
public:
    virtual ~Adverts() = default;

    // Set by the application, called when it happens.
    Action loaded;
    Action failed;     ///< no video can be had now, or it couldn't be shown
    Action shown;      ///< it covers the game
    Action dismissed;  ///< the game is in front again
    Action paid;       ///< it was watched to its end; before or after `dismissed`

    virtual void load() = 0;
    virtual bool isLoaded() const = 0;
    virtual void show() = 0;

    virtual bool isInterstitialLoaded() const { return false; }  ///< the other kind of advert
};
