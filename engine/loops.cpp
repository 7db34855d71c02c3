#include "engine/loops.h"

#include "engine/play.h"

/// A loop can be heard only in an open view, and not while the picture around it plays: that picture has
/// sounds of its own.
static void start(Play& play, const Loop& loop, Clip& clip, const Clip& picture) {
    clip.onFrame(loop.at, [&play, &loop, &picture] {
        if (play.overlay.isFullyOpen() && !picture.playing() && loop.lasts.isTrue(play.state()))
            play.sounds.playLevel(loop.sound);
    });
    clip.onFrame("a2", [&play, &loop, &clip] {
        if (loop.lasts.isTrue(play.state()))
            clip.playFrom("a1");
        else
            clip.goTo("a1");
    });
    clip.play(Clip::Ends::neverByItself);
    clip.playFrom("a1");
}

void runLoops(Play& play, const std::vector<Loop>& loops, Clip& picture) {
    for (const Loop& loop : loops)
        if (Clip* clip = picture.find(loop.clip); clip && !clip->playing() && loop.lasts.isTrue(play.state()))
            start(play, loop, *clip, picture);
}
