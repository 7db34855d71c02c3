#pragma once
#include "engine/stepplayer.h"

/// The pictures that the player brings on in one place: in a room, or in the window over it.
class Pictures {
public:
    void open(Play& play, const std::vector<StepClip>& tables, const QString& around = {});
    void close() { players_.clear(); }

    std::vector<QPointF> spots() const;      ///< on the canvas: where they ask for the player
    StepPlayer* steps() const;               ///< of the first one that asks for the player
    bool drop(Item item, QPointF at) const;  ///< false: it isn't wanted there, and the picture says so
    bool wake() const;                       ///< as StepPlayer::wake

private:
    std::vector<std::shared_ptr<StepPlayer>> players_;  ///< what one does may open or close others
};
