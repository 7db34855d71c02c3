#include "levels/level4/choosingcrank.h"

namespace level4 {

// Milliseconds. The crank moves to another axle in three legs.
static constexpr int restTime = 100, legTime = 300, lookTime = 200;

ChoosingCrank::ChoosingCrank(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    for (size_t i = 0; i < config_.goal.size(); ++i)
        axle(i).on(Touch::press, "puzzle", whileAlive([this, i] { turn(i); }));
    for (const int by : {-1, 1})
        part("s", by > 0).on(Touch::press, "puzzle", whileAlive([this, by] { carry(by); }));
}

void ChoosingCrank::deal() {
    for (size_t i = 0; i < config_.goal.size(); ++i) dial(i).goTo(1);
    crank_ = 0;
    lay();
}

/// Puts all axles back in their places.
void ChoosingCrank::lay() {
    for (size_t i = 0; i < config_.goal.size(); ++i) {
        axle(i).restore();
        axle(i).goTo(i == crank_ ? 1 : 2);
    }
}

bool ChoosingCrank::solved() const {
    for (size_t i = 0; i < config_.goal.size(); ++i)
        if (!isRight(i)) return false;
    return true;
}

Clip* ChoosingCrank::next() {
    for (size_t i = 0; i < config_.goal.size(); ++i)
        if (!isRight(i)) return i == crank_ ? &axle(i) : &part("s", i > crank_);
    return nullptr;
}

void ChoosingCrank::turn(size_t index) {
    play(config_.turns);
    if (index != crank_) return;
    dial(index).goTo(dial(index).frame() % dial(index).frames() + 1);
    if (Clip* hand = axle(index).find("hand")) {
        hand->set({.rotation = -360});
        hand->tween({.rotation = 0}, lookTime);
    }
    if (solved()) board().after(lookTime, whileAlive([this, lock = lockInput()] { checkSolved(); }));
}

// ---------------------------------------------------------------- moving the crank to another axle

Clip& ChoosingCrank::seat(size_t index) const { return part("d", index ? 2 * index + 1 : 0); }
Clip& ChoosingCrank::above(size_t index) const { return part("d", index ? 2 * index : 1); }

void ChoosingCrank::glide(const Clip& to, Action then) {
    Clip& crank = axle(crank_);
    crank.after(restTime, whileAlive([this, &crank, &to, then = std::move(then)] {
        play(config_.moves);
        crank.tween({.x = to.x(), .y = to.y()}, legTime, whileAlive(then), QEasingCurve::InOutQuad);
    }));
}

/// Lifts the crank, moves it across and lowers it. Meanwhile the other axle's cap slides to the crank's old
/// place.
void ChoosingCrank::carry(int by) {
    play(config_.chosen);
    press(part("s", by > 0));
    const size_t from = crank_, to = crank_ + size_t(by);
    if (to >= config_.goal.size()) return;
    axle(from).toFront();
    glide(above(from), [this, from, to, lock = lockInput()] {
        axle(to).tween({.x = seat(from).x(), .y = seat(from).y()}, restTime + legTime);
        glide(above(to), [this, to, lock] {
            glide(seat(to), [this, to, lock] {
                crank_ = to;
                lay();
                checkSolved();
            });
        });
    });
}

}  // namespace level4
