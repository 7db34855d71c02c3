#pragma once
#include <QRandomGenerator>

#include "tests/hintfollower.h"

/// A player who tries anything: taps and drags at random, but sees what can be touched.
class Wanderer {
public:
    Wanderer(TestHost& host, Level& level, quint32 seed) : host_(host), level_(level), finger_(host, level), random_(seed) {}

    void wander(int deeds) {
        while (deeds-- > 0 && !host_.completed) {
            host_.clock.advance(random_.bounded(1500));   // not always patient
            if (random_.bounded(3) == 0 && finger_.answer()) continue;
            const QPointF at = somewhere();
            if (random_.bounded(3) == 0) finger_.drag(slot(), at);
            else finger_.tap(at);
        }
    }

    const QStringList& deeds() const { return finger_.deeds(); }

private:
    /// A point with something on it that listens.
    QPointF somewhere() {
        for (int tries = 0; tries < 50; ++tries) {
            const QPointF at(random_.bounded(1280), random_.bounded(720));
            for (const Clip* clip = host_.canvas().under(at); clip; clip = clip->parent())
                if (clip != &level_.gameMc() && (clip->hears(Touch::press) || clip->hears(Touch::click))) return at;
        }
        return {640, 400};
    }
    QPointF slot() { return {1226, 140.0 + 78 * random_.bounded(7)}; }

    TestHost& host_;
    Level& level_;
    HintFollower finger_;
    QRandomGenerator random_;
};
