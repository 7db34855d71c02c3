#pragma once
#include <deque>
#include <optional>

#include "platform/clip.h"
#include "platform/presence.h"

/// Who is in a hurry needn't do it again: what a finger does on a clip whose input is locked counts when all
/// is at rest there, one after the other. The scene has one of these, and each puzzle.
class Haste : Presence {
public:
    struct Stroke {
        QPointF from, to;
        std::function<bool()> counts;  ///< still, until its turn comes
    };
    /// `meant` tells what is to be done later; nothing: it is let go.
    void listen(Clip& clip, const std::function<std::optional<Stroke>(const Finger&)>& meant);
    void forget() { early_.clear(); }

private:
    void catchUp(Clip& clip);

    std::deque<Stroke> early_;
    int waiting_ = 0;  ///< the timer of the next look whether all is at rest
};
