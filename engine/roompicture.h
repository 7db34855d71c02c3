#pragma once
#include "engine/case.h"
#include "engine/pictures.h"

/// A room on the screen. What it shows follows from the state alone, so it can be drawn afresh at any time.
class RoomPicture {
public:
    explicit RoomPicture(Play& play) : play_(play) {}

    void enter();
    void refresh();  ///< what it shows, and the pictures that live in it
    void leave() { pictures_.close(); }
    void welcome();  ///< the player comes in, or back from a view

    bool bring(Item item, QPointF at) const;  ///< false: no close-up there has a use for it

    std::vector<QPointF> marks() const;  ///< canvas points of all there is to do here
    const Pictures& pictures() const { return pictures_; }

private:
    void showClip(const Name& name);
    void showSpot(const Spot& spot);
    void showWay(const Way& way);

    Play& play_;
    Pictures pictures_;
};
