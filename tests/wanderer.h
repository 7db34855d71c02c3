#pragma once
#include <QRandomGenerator>

#include "tests/play/player.h"

/// A player without patience, who taps and drags at random wherever something listens.
class Wanderer {
public:
    Wanderer(Player& player, Stage& stage, quint32 seed) : player_(player), stage_(stage), random_(seed) {}

    void wander(int deeds) {
        while (deeds-- > 0) {
            player_.wait(random_.bounded(1500));
            const QPointF at = somewhere(), cell(1226, 140 + 78 * random_.bounded(7));
            switch (random_.bounded(3)) {
                case 0:
                    player_.drag(cell, at);
                    break;
                case 1:
                    if (player_.answerWhoeverSpeaks()) break;
                    [[fallthrough]];
                default:
                    player_.tap(at);
            }
        }
    }

private:
    QPointF somewhere() {
        for (int tries = 0; tries < 50; ++tries) {
            const QPointF at(random_.bounded(Stage::size.width()), random_.bounded(Stage::size.height()));
            for (const Clip* clip = stage_.under(at); clip && clip->name() != "gameMc"; clip = clip->parent())
                if (clip->hasListener(Touch::press) || clip->hasListener(Touch::click)) return at;
        }
        return {640, 400};
    }

    Player& player_;
    Stage& stage_;
    QRandomGenerator random_;
};
