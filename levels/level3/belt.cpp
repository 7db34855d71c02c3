#include "levels/level3/belt.h"

#include <algorithm>

namespace level3 {

// Milliseconds. Around a corner, a sign moves in two legs.
static constexpr int legTime = 500, restTime = 1500;

Belt::Belt(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    for (size_t i = 0; i < config_.signs; ++i)
        part("q", i).on(Touch::press, "puzzle", whileAlive([this, i] { push(int(i) + 1); }));
}

void Belt::deal() {
    pushed_.clear();
    lay();
}

/// Shows everything at rest; cancels any movement under way.
void Belt::lay() {
    board().cancel(resting_);
    for (size_t i = 0; i < config_.goal.size(); ++i) {
        const bool there = i < pushed_.size();
        piece(i).restore();
        piece(i).show(there);
        piece(i).goTo(there ? pushed_[i] : 1);
        if (there) piece(i).set({.x = place(pushed_.size() - i).x(), .y = place(pushed_.size() - i).y()});
    }
}

/// After a wrong sign, suggests the first sign of the goal until the belt has been filled and emptied.
Clip* Belt::next() {
    const bool right = pushed_.size() < config_.goal.size() &&
                       std::equal(pushed_.begin(), pushed_.end(), config_.goal.begin());
    return &part("q", size_t(config_.goal[right ? pushed_.size() : 0]) - 1);
}

/// If signs are still moving, they jump to their places first.
void Belt::push(int sign) {
    play(config_.sound);
    press(part("q", size_t(sign) - 1));
    if (pushed_.size() == config_.goal.size()) return deal();
    lay();
    piece(pushed_.size()).goTo(sign);
    piece(pushed_.size()).show();
    pushed_.push_back(sign);
    for (size_t i = 0; i < pushed_.size(); ++i) moveOn(i, pushed_.size() - i);
    resting_ =
        board().after(restTime, whileAlive([this, lock = solved() ? lockInput() : InputLock()] { judge(); }));
}

void Belt::judge() {
    checkSolved();
    if (solved() || pushed_.size() < config_.goal.size()) return;
    std::vector<Clip*> all;
    for (size_t i = 0; i < pushed_.size(); ++i) all.push_back(&piece(i));
    refuse(all);
}

void Belt::moveOn(size_t index, size_t to) {
    const auto leg = [this, index](const Clip& end, Action then = {}) {
        piece(index).tween({.x = end.x(), .y = end.y()}, legTime, std::move(then));
    };
    const Clip* corner = to > 1 ? board().find("a" + QString::number(2 * to - 1)) : nullptr;
    if (!corner) return leg(place(to));
    leg(*corner, whileAlive([this, leg, to] { leg(place(to)); }));
}

}  // namespace level3
