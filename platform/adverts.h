#pragma once
#include "platform/clock.h"

/// An advert network, as far as the game needs one: videos that pay a player who watches them to the end.
/// No advert network is built in, because each needs an account and a library of its own.
class Adverts {
public:
    virtual ~Adverts() = default;

    // Callbacks that the application sets
    Action loaded;
    Action failed;     ///< no video is available now, or the video couldn't be shown
    Action shown;      ///< the video covers the game
    Action dismissed;  ///< the video has gone, and the game is in front again
    Action paid;       ///< the video was watched to the end; called before or after `dismissed`

    virtual void load() = 0;
    virtual bool isLoaded() const = 0;
    virtual void show() = 0;

    virtual bool isInterstitialLoaded() const { return false; }  ///< an advert between parts of the game
};
