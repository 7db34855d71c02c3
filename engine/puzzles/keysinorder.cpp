#include "engine/puzzles/keysinorder.h"

static constexpr int pressTime = 200, restTime = 150;  ///< milliseconds; `restTime` is to see the last key

KeysInOrder::KeysInOrder(PuzzlePlace& place, Numbers numbers) : Puzzle(place), numbers_(std::move(numbers)) {
    for (int number = 1; number <= numbers_.keys; ++number)
        key(number).on(Touch::click, "puzzle", whileHere([this, number] { tap(number); }));
}

void KeysInOrder::showEarly(QPointF at) {
    if (numbers_.stay) return;
    for (int number = 1; number <= numbers_.keys; ++number)
        if (key(number).boxOnCanvas().contains(at)) press(key(number), pressTime);
}

KeysInOrder::Reached KeysInOrder::reached() const {
    Reached reached{0, right_};
    for (const size_t leg : numbers_.legs) {
        if (reached.keys < leg) break;
        reached = {reached.leg + 1, reached.keys - leg};
    }
    return reached;
}

void KeysInOrder::deal() {
    board().cancel(resting_);
    moving_.reset();
    right_ = 0;
    showMeter(0);
    if (!numbers_.legs.empty()) board().goTo("a1");
    for (int number = 1; number <= numbers_.keys; ++number) {
        key(number).goTo(1);
        if (!numbers_.mark.isEmpty()) mark(number).goTo(1);
    }
}

void KeysInOrder::tap(int number) {
    play(numbers_.sound);
    const bool right = number == numbers_.order[right_];
    if (!right) deal();
    if (!numbers_.stay) press(key(number), pressTime);
    if (!right) {
        const bool isWholeTry = numbers_.order.size() == 1;  // each press is a new try
        if (!numbers_.wrong.isEmpty()) isWholeTry ? remark(numbers_.wrong) : say(numbers_.wrong);
        return refuse({&key(number)});
    }
    ++right_;
    const Reached now = reached();
    const bool legDone = now.leg && !now.keys;
    showMeter(legDone ? numbers_.legs[now.leg - 1] : now.keys);
    if (numbers_.stay) key(number).goTo(2);
    if (!numbers_.mark.isEmpty()) mark(number).goTo(2);
    if (!legDone && !solved()) return;
    resting_ = board().after(restTime, whileHere([this, legDone, leg = now.leg, lock = lockInput()] {
        legDone ? playOn(leg) : checkSolved();
    }));
}

void KeysInOrder::playOn(size_t leg) {
    const auto label = [](size_t number) { return Name("a" + QString::number(number)); };
    moving_ = lockInput();
    board().onFrame(label(leg + 1), whileHere([this] {
        board().stop();
        showMeter(0);
        checkSolved();
        moving_.reset();
    }));
    board().playFrom(label(leg));
}

void KeysInOrder::showMeter(size_t keys) {
    if (!numbers_.meter.isEmpty()) board()[numbers_.meter].goTo(int(keys) + 1);
}
