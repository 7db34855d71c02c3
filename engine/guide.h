#pragma once
#include "platform/clip.h"

class Play;

/// The first case's guide: pages that explain the game, then a time in which hints come by themselves and a
/// view can be closed only when nothing is left to do in it. In cases without a guide, all of this does
/// nothing.
class Guide {
public:
    explicit Guide(Play& play) : play_(play) {}

    void proceed();  ///< shows the page that is due, or closes the guide
    bool guiding() const;
    bool mayLeave() const;  ///< true if the player may close the open view
    bool helpIsFree() const;
    void tick();  ///< called every second
    void shut();

private:
    Clip& pages() const;
    void turnTo(const Name& page);
    void next();
    void skip();      ///< ends the guide early, because the player declined or skipped it
    void complete();  ///< ends the guide, because the player has learned everything

    Play& play_;
    int wait_ = 0;  ///< seconds until a hint comes by itself
};
