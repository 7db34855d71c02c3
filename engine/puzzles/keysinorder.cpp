#include "engine/puzzles/keysinorder.h"

static constexpr int pressTime = 200, restTime = 150;  ///< milliseconds, the second to see the last key

KeysInOrder::KeysInOrder(PuzzlePlace& place, Numbers numbers) : Puzzle(place), numbers_(std::move(numbers)) {
    for (int number = 1; number <= numbers_.keys; ++number)
        key(number).on(Touch::click, "puzzle", whileHere([this, number] { tap(number); }));
}

void KeysInOrder::deal() {
    right_ = 0;
    showMeter();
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
    if (!right) return refuse({&key(number)});
    ++right_;
    showMeter();
    if (numbers_.stay) key(number).goTo(2);
    if (!numbers_.mark.isEmpty()) mark(number).goTo(2);
    if (solved()) board().after(restTime, whileHere([this, lock = lockInput()] { checkSolved(); }));
}

void KeysInOrder::showMeter() {
    if (!numbers_.meter.isEmpty()) board()[numbers_.meter].goTo(int(right_) + 1);
}
