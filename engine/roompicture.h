#pragma once
#include "engine/case.h"
#include "engine/pictures.h"

/// A room on the screen. What it shows follows from the state alone, so it can be drawn afresh at any time,
/// and hints know what is open in it.
class RoomPicture {
public:
    explicit RoomPicture(Play& play) : play_(play) {}

    void enter();
    void refresh();
    void leave() { pictures_.close(); }

    const Spot* spot(int closeUp) const;  ///< of any room
    const Room* roomOf(int closeUp) const;
    bool isOpen(const Spot& spot) const { return !spot.done.isTrue(state()); }
    bool isOpen(const Name& way) const;
    std::vector<QPointF> marks() const;  ///< on the canvas: all that there is to do here

    const Pictures& pictures() const { return pictures_; }

private:
    const State& state() const;
    void showSpot(const Spot& spot);
    void showWay(const Name& scene, bool open);

    Play& play_;
    Pictures pictures_;
};
