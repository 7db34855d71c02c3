#include "levels/level2/movingtarget.h"

namespace level2 {

MovingTarget::MovingTarget(PuzzlePlace& place, Numbers numbers) : Puzzle(place), numbers_(std::move(numbers)) {
    button().on(Touch::press, "puzzle", whileHere([this] { shoot(); }));
    target().onFrame("p1", whileHere([this] {
        if (inSight()) play(numbers_.comes);
    }));
    target().onFrame(target().frames(), whileHere([this] { target().playFrom(1); }));
}

void MovingTarget::deal() {
    hit_ = false;
    target().goTo(1);
    target().play(Clip::Ends::neverByItself);
}

void MovingTarget::shoot() {
    if (hit_) return;
    play(numbers_.shot);
    press(button());
    const int frame = target().frame();
    hit_ = numbers_.from <= frame && frame <= numbers_.to;
    if (!hit_) return board()["miss"].playFrom(2);
    target().stop();
    checkSolved();
}

/// Whatever was shot there hangs in its place.
void MovingTarget::showSolved() {
    target().hide();
    button().hide();
}

}   // namespace level2
