#pragma once
#include "engine/stepplayer.h"

/// The pictures that the player brings on in one place: a room, a scene, or the view over a room.
class Pictures {
public:
    /// Those that are there now; one that was there already goes on.
    void open(Play& play, const std::vector<const StepClip*>& tables, const QString& around = {});
    void close() { players_.clear(); }

    bool wake() const;                                 ///< as StepPlayer::wake, all of them
    StepPlayer* playing(const StepClip* table) const;  ///< none: it isn't there

    // The steps at which they rest
    std::shared_ptr<OpenStep> stepOf(const StepClip* table) const;  ///< none: it isn't there, or moves
    std::shared_ptr<OpenStep> withHelp() const;                     ///< the first whose answer is for sale
    std::vector<QPointF> spots() const;      ///< on the canvas: where they ask for the player
    bool drop(Item item, QPointF at) const;  ///< false: it isn't wanted there
    bool asksFor(Item item) const;           ///< now, somewhere
    /// Nobody wanted a thing there, or wherever it was let go: the picture says so.
    void refuse(std::optional<QPointF> at = {}) const;
    std::optional<Item> thingAt(QPointF at) const;  ///< that can be taken there
    bool stay() const;                              ///< one is there to be looked at
    void tick() const;

private:
    std::vector<std::shared_ptr<OpenStep>> steps() const;

    std::vector<std::shared_ptr<StepPlayer>> players_;  ///< what one does may open or close others
};
