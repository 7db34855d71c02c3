#include "levels/level3/belt.h"

#include <algorithm>

namespace level3 {

static constexpr int legTime = 500, restTime = 1500;   ///< milliseconds; a step with a corner in it has two legs

Belt::Belt(PuzzlePlace& place, Numbers numbers) : Puzzle(place), numbers_(std::move(numbers)) {
    for (size_t i = 0; i < numbers_.signs; ++i)
        part("q", i).on(Touch::press, "puzzle", whileHere([this, i] { push(int(i) + 1); }));
}

void Belt::deal() {
    pushed_.clear();
    for (size_t i = 0; i < numbers_.goal.size(); ++i) {
        piece(i).restore();
        piece(i).goTo(1);
        piece(i).hide();
    }
}

/// A wrong beginning is pushed off the belt by going on.
Clip* Belt::next() {
    const bool right = pushed_.size() < numbers_.goal.size() && std::equal(pushed_.begin(), pushed_.end(), numbers_.goal.begin());
    return &part("q", size_t(numbers_.goal[right ? pushed_.size() : 0]) - 1);
}

void Belt::push(int sign) {
    play(numbers_.sound);
    press(part("q", size_t(sign) - 1));
    if (pushed_.size() == numbers_.goal.size()) return deal();
    piece(pushed_.size()).goTo(sign);
    piece(pushed_.size()).show();
    pushed_.push_back(sign);
    for (size_t i = 0; i < pushed_.size(); ++i) moveOn(i, pushed_.size() - i);
    board().after(restTime, whileHere([this, lock = lockInput()] { checkSolved(); }));
}

/// To the place with that number, counted from where the belt begins.
void Belt::moveOn(size_t index, size_t place) {
    const auto leg = [this, index](const Clip& to, Action then = {}) {
        piece(index).tween({.x = to.x(), .y = to.y()}, legTime, std::move(then));
    };
    const Clip& end = part("a", 2 * place - 1);
    const Clip* corner = place > 1 ? board().find("a" + QString::number(2 * place - 1)) : nullptr;
    if (!corner) return leg(end);
    leg(*corner, whileHere([leg, &end] { leg(end); }));
}

}   // namespace level3
