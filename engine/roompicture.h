#pragma once
#include "engine/case.h"
#include "engine/pictures.h"

/// A room on the screen. What it shows depends only on the state, so it can be drawn again at any time.
class RoomPicture {
public:
    explicit RoomPicture(Play& play) : play_(play) {}

    void enter();
    void refresh();  ///< updates what the room shows, and the pictures in it
    void leave() { pictures_.close(); }
    void welcome();  ///< plays the room's sound, when the player enters or returns from a view

    bool bring(Item item, QPointF at) const;  ///< opens the close-up that needs the item; false: none does

    std::vector<QPointF> marks() const;  ///< canvas points of all there is to do here
    const Pictures& pictures() const { return pictures_; }

private:
    void showClip(const Name& name);
    void showSpot(const Spot& spot);
    void showWay(const Way& way);

    Play& play_;
    Pictures pictures_;
};
