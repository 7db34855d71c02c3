#pragma once
#include <deque>
#include <optional>

#include "platform/clip.h"
#include "platform/lifetimeguard.h"

/// Lets a player press ahead. Touches on a clip whose input is locked are remembered, and replayed one by one
/// when everything there is at rest. The scene has an input queue, and so has each puzzle.
class InputQueue : LifetimeGuard {
public:
    struct Stroke {
        QPointF from, to;
        std::function<bool()> stillValid;  ///< checked until the stroke is replayed; false drops it
    };
    /// With `staysLocked`, the clip is locked as long as touches wait, so that a new one can't overtake them.
    /// The scene's queue doesn't lock: conversations and objectives begin only while the scene isn't locked.
    explicit InputQueue(bool staysLocked = false) : staysLocked_(staysLocked) {}

    /// `meant` returns the stroke to replay for an early touch; empty: the touch is ignored.
    void listen(Clip& clip, const std::function<std::optional<Stroke>(const Finger&)>& meant);
    void forget() {
        early_.clear();
        lock_.reset();
    }
    void stop(Clip& clip);

private:
    void catchUp(Clip& clip);
    void lock(Clip& clip);

    const bool staysLocked_;
    InputLock lock_;
    std::deque<Stroke> early_;
    int waiting_ = 0;  ///< id of the timer that checks again whether everything is at rest
};
