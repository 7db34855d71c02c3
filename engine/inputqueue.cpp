#include "engine/inputqueue.h"

#include "platform/stage.h"

void InputQueue::listen(Clip& clip, const std::function<std::optional<Stroke>(const Finger&)>& meant) {
    clip.on(Touch::early, "haste", Clip::Listener(whileAlive([this, &clip, meant](const Finger& finger) {
        const auto stroke = meant(finger);
        if (!stroke) return;
        early_.push_back(*stroke);
        catchUp(clip);
    })));
    // Nothing is replayed after a pause, or after a finger has slid off the screen.
    clip.on(Touch::leave, "haste", Clip::Listener(whileAlive([this](const Finger&) { forget(); })));
}

void InputQueue::stop(Clip& clip) {
    forget();
    clip.off(Touch::early, "haste");
}

static bool isLocked(const Clip* clip) { return clip && (clip->inputLocked() || isLocked(clip->parent())); }

static Clip& screenAround(Clip& clip) { return clip.parent() ? screenAround(*clip.parent()) : clip; }

void InputQueue::lock(Clip& clip) {
    if (staysLocked_ && !early_.empty()) lock_ = clip.lockInput();
}

/// Strokes are dropped if something has come up over the clip, such as a question about a price. A replayed
/// press may delete this object, and even lead out of the case.
void InputQueue::catchUp(Clip& clip) {
    clip.cancel(waiting_);
    lock(clip);
    waiting_ = clip.after(1, whileAlive([this, &clip] {
        lock_.reset();
        while (!early_.empty() && !early_.front().stillValid()) early_.pop_front();
        if (early_.empty()) return;
        if (isLocked(&clip)) return catchUp(clip);
        const Stroke stroke = early_.front();
        early_.pop_front();
        catchUp(clip);
        lock_.reset();  // lets this press through
        auto lockAgain = whileAlive([this, kept = clip.shared_from_this()] { lock(*kept); });
        Stage finger(screenAround(clip));
        const Clip* under = finger.under(stroke.from);
        if (under && under->isInside(clip)) {
            finger.press(stroke.from);
            finger.release(stroke.to);
        }
        lockAgain();
    }));
}
