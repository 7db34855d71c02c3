#include "engine/haste.h"

#include "engine/play.h"
#include "platform/stage.h"

void Haste::listen() {
    play_.scene().on(Touch::early, "haste", [this](const Finger& finger) {
        if (finger.again) return;
        play_.bag.seen();
        early_.push_back({play_.overlay.label(), finger.from, play_.clock().now()});
        catchUp();
    });
}

void Haste::catchUp() {
    constexpr int look = 20;  // milliseconds
    play_.cancel(waiting_);
    waiting_ = play_.after(look, [this] {
        while (!early_.empty() && !stillCounts(early_.front())) early_.pop_front();
        if (early_.empty()) return;
        if (!play_.scene().inputLocked()) {
            const QPointF at = early_.front().at;
            early_.pop_front();
            pressAgain(at);
        }
        catchUp();
    });
}

bool Haste::stillCounts(const Press& press) const {
    constexpr int patience = 2000;  // milliseconds
    if (play_.inFilm() || play_.stories.isOpen()) return false;
    if (play_.objectives.cardIsOut() || play_.objectives.listOpen()) return false;
    const bool isElsewhere = play_.overlay.isOpen() && play_.overlay.label() != press.view;
    return !isElsewhere && play_.clock().now() - press.since < patience;
}

void Haste::pressAgain(QPointF at) {
    Stage finger(play_.scene());
    for (const Clip* clip = finger.under(at); clip != &play_.scene(); clip = clip->parent())
        if (!clip || clip->hears(Touch::early)) return;
    finger.press(at);
    finger.release(at);
}
