#include "engine/haste.h"

#include "engine/play.h"
#include "platform/stage.h"

void Haste::listen() {
    play_.scene().on(Touch::early, "haste", [this](const Finger& finger) {
        if (finger.again) return;
        play_.bag.seen();
        waitFor(play_.overlay.label(), finger.from, play_.clock().now());
    });
}

void Haste::waitFor(const QString& view, QPointF at, qint64 since) {
    constexpr int look = 20, patience = 1500;  // milliseconds
    play_.cancel(waiting_);
    waiting_ = play_.after(look, [this, view, at, since] {
        const bool isElsewhere = play_.overlay.isOpen() && play_.overlay.label() != view;
        if (isElsewhere || play_.inFilm() || play_.clock().now() - since > patience) return;
        if (play_.scene().inputLocked()) return waitFor(view, at, since);
        if (!play_.stories.isOpen() && !play_.objectives.cardIsOut() && !play_.objectives.listOpen())
            pressAgain(at);
    });
}

void Haste::pressAgain(QPointF at) {
    Stage finger(play_.scene());
    for (const Clip* clip = finger.under(at); clip != &play_.scene(); clip = clip->parent())
        if (!clip || clip->hears(Touch::early)) return;
    finger.press(at);
    finger.release(at);
}
