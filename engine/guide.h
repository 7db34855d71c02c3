#pragma once
#include "platform/clip.h"

class Play;

/// The first case's guide: pages that explain the game, then a while in which the next hint comes by itself
/// and a view is left only when nothing is left to do in it. Other cases have none, and then all of this is
/// at rest.
class Guide {
public:
    explicit Guide(Play& play) : play_(play) {}

    void proceed();  ///< to the page that is due
    bool guiding() const;
    bool mayLeave() const;  ///< the open view
    bool helpIsFree() const;
    void tick();  ///< every second
    void shut();

private:
    Clip& pages() const;
    void turnTo(const Name& page);
    void next();
    void end();     ///< declined, or skipped
    void finish();  ///< learned all

    Play& play_;
    int wait_ = 0;  ///< seconds until a hint comes by itself
};
