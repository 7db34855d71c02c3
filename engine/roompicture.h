#pragma once
#include "engine/case.h"
#include "engine/stepplayer.h"

/// A room on the screen. What it shows follows from the state alone, so it can be drawn afresh at any time,
/// and hints know what is open in it.
class RoomPicture {
public:
    explicit RoomPicture(Play& play) : play_(play) {}

    void enter();
    void refresh();
    void leave() { players_.clear(); }

    const Spot* spot(int closeUp) const;  ///< of any room
    const Room* roomOf(int closeUp) const;
    bool isOpen(const Spot& spot) const { return !spot.done.isTrue(state()); }
    bool isOpen(const Name& way) const;
    std::vector<QPointF> marks() const;  ///< on the canvas: all that there is to do here

    StepPlayer* steps() const;  ///< of the first picture in the room that asks for the player
    StepPlayer* whoWants(Item item, QPointF at) const;
    bool wake() const;  ///< as StepPlayer::wake

private:
    const State& state() const;
    void showSpot(const Spot& spot);
    void showWay(const Name& scene, bool open);

    Play& play_;
    std::vector<std::shared_ptr<StepPlayer>> players_;
};
