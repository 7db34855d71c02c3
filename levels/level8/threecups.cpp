#include "levels/level8/threecups.h"

namespace level8 {

static constexpr size_t cups = 3;
static constexpr int lookTime = 300, wonTime = 1000;  ///< milliseconds

ThreeCups::ThreeCups(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    for (size_t i = 0; i < cups; ++i) cup(i).on(Touch::click, "puzzle", whileAlive([this, i] { open(i); }));
    board()["btn"].on(Touch::click, "puzzle", whileAlive([this] { shuffle(); }));
}

void ThreeCups::deal() {
    for (Clip* piece : ring()) piece->restore();
    board()["btn"].restore();
    board()["btn"].goTo(1);
    board()["clickpuzz"].hide();
    for (size_t i = 0; i < config_.rounds.size(); ++i) part("w", i).goTo(1);
    won_ = 0;
    showThing();
}

std::vector<Clip*> ThreeCups::ring() const {
    std::vector<Clip*> pieces;
    for (size_t i = 0; i < cups; ++i) pieces.insert(pieces.end(), {&part("a", i), &part("b", i)});
    return pieces;
}

void ThreeCups::lower() {
    for (size_t i = 0; i < cups; ++i) cup(i)["n1"].goTo(1);
}

void ThreeCups::showThing() {
    asking_ = false;
    lower();
    cup(0)["n1"].goTo(2);
}

void ThreeCups::shuffle() {
    if (solved()) return;
    play(config_.pressed);
    press(board()["btn"], lookTime);
    showThing();
    board()["btn"].after(lookTime, whileAlive([this, lock = lockInput()] {
        lower();
        board()["clickpuzz"].show();
        pass(config_.rounds[won_].passes, lock);
    }));
}

/// Moves each piece of the ring to the place of the next one, `left` times.
void ThreeCups::pass(int left, const InputLock& lock) {
    if (!left) {
        board()["clickpuzz"].hide();
        asking_ = true;
        return forgetEarly();
    }
    play(config_.moves);
    const std::vector<Clip*> pieces = ring();
    const int time = config_.rounds[won_].time;
    const Action arrived = whileAlive([this, left, lock] { pass(left - 1, lock); });
    for (size_t i = 0; i < pieces.size(); ++i) {
        const Clip& to = *pieces[(i + 1) % pieces.size()];
        pieces[i]->tween({.x = to.x(), .y = to.y()}, time, i + 1 < pieces.size() ? Action() : arrived);
    }
}

void ThreeCups::open(size_t index) {
    if (!asking_) return;
    play(config_.pressed);
    if (index) {
        if (won_) part("w", --won_).goTo(1);
        showThing();
        cup(index)["n1"].goTo(2);  // lifts the empty cup
        return refuse({&cup(index)});
    }
    asking_ = false;
    cup(0)["n1"].goTo(2);
    part("w", won_++).goTo(2);
    if (solved()) board().after(wonTime, whileAlive([this, lock = lockInput()] { checkSolved(); }));
}

}  // namespace level8
