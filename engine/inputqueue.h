#pragma once
#include <deque>
#include <optional>

#include "platform/clip.h"
#include "platform/lifetimeguard.h"

/// Lets a player press ahead. Touches on a clip whose input is locked are remembered, and replayed one by one
/// when everything there is at rest. The scene has one of these, and so has each puzzle.
class InputQueue : LifetimeGuard {
public:
    struct Stroke {
        QPointF from, to;
        std::function<bool()> stillValid;  ///< checked until the stroke is replayed; false drops it
    };
    /// `meant` returns the stroke to replay for an early touch; empty: the touch is ignored.
    void listen(Clip& clip, const std::function<std::optional<Stroke>(const Finger&)>& meant);
    void forget() { early_.clear(); }
    void stop(Clip& clip);

private:
    void catchUp(Clip& clip);

    std::deque<Stroke> early_;
    int waiting_ = 0;  ///< id of the timer that checks again whether everything is at rest
};
