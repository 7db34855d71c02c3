#include "levels/level2/movingtarget.h"

namespace level2 {

MovingTarget::MovingTarget(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    button().on(Touch::press, "puzzle", whileAlive([this] { shoot(); }));
    target().onFrame("p1", whileAlive([this] {
        if (inSight()) play(config_.comes);
    }));
}

void MovingTarget::deal() {
    hit_ = false;
    target().end();
    target().goTo(1);
    target().everyFrame(whileAlive([this] { swing(); }));
}

bool MovingTarget::canBeHit() const {
    const int frame = target().frame();
    return config_.from <= frame && frame <= config_.to;
}

/// The target moves more slowly in the sight, so that players who wait for it there have time to press.
void MovingTarget::swing() {
    constexpr int slower = 3;  // times
    if (canBeHit() && ++lingers_ % slower) return;
    target().goTo(target().frame() % target().frames() + 1);
}

void MovingTarget::shoot() {
    if (hit_) return;
    play(config_.shot);
    press(button());
    hit_ = canBeHit();
    if (!hit_) return board()["miss"].playFrom(2);
    target().end();
    checkSolved();
}

/// Hides target and button: another clip shows the target once it is hit.
void MovingTarget::showSolved() {
    target().hide();
    button().hide();
}

}  // namespace level2
