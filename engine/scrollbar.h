#pragma once
#include "platform/clip.h"

class Play;

/// Scrolls the bag's strip up and down: with the arrows, or with the handle between them.
class Scrollbar {
public:
    explicit Scrollbar(Play& play) : play_(play) {}

    void build(double cell);  ///< called for a new game screen; `cell`: pixels per cell
    void fit(size_t cells);   ///< adapts to the number of cells in use
    void toTop();

    double windowHeight() const;

private:
    Clip& strip() const;
    Clip& bar() const;
    double range() const;      ///< how far the strip can move up until its last cell is in view
    double handleWay() const;  ///< how far the handle can move

    void step(int cells);
    void moveTo(double pixels, int milliseconds);
    void show();
    void grip(const Finger& finger);
    void letGo();

    Play& play_;
    double cell_ = 0, length_ = 0;
    double top_ = 0;       ///< y of the strip before it is scrolled
    double scrolled_ = 0;  ///< pixels from the top
    int gripped_ = 0;      ///< the timer that makes the strip follow the handle
};
