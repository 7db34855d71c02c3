#pragma once
#include "platform/clip.h"

class Play;

/// Moves the bag's strip up and down behind its window: by an arrow, or by the handle between the two.
class Scrollbar {
public:
    explicit Scrollbar(Play& play) : play_(play) {}

    void build(double cell);  ///< pixels of each; on a new game screen
    void fit(size_t cells);   ///< as many are full
    void toTop();

    double windowHeight() const;

private:
    Clip& strip() const;
    Clip& bar() const;
    double range() const;      ///< how far the strip can move up until its last cell stands in the window
    double handleWay() const;  ///< the same for the handle

    void step(int cells);
    void moveTo(double pixels, int milliseconds);
    void show();
    void grip(const Finger& finger);
    void letGo();

    Play& play_;
    double cell_ = 0, length_ = 0;
    double top_ = 0;       ///< where the strip stands before it is moved
    double scrolled_ = 0;  ///< pixels
    int gripped_ = 0;      ///< what lets the strip follow the handle
};
