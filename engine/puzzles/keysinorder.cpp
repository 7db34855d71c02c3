#include "engine/puzzles/keysinorder.h"

static constexpr int pressTime = 200, restTime = 150;  ///< milliseconds; `restTime` shows the last key

KeysInOrder::KeysInOrder(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    for (int number = 1; number <= config_.keys; ++number)
        key(number).on(Touch::click, "puzzle", whileAlive([this, number] { tap(number); }));
}

void KeysInOrder::showEarly(QPointF at) {
    if (config_.stay) return;
    for (int number = 1; number <= config_.keys; ++number)
        if (key(number).boxOnCanvas().contains(at)) press(key(number), pressTime);
}

KeysInOrder::Reached KeysInOrder::reached() const {
    Reached reached{0, right_};
    for (const size_t leg : config_.legs) {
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
    if (!config_.legs.empty()) board().goTo("a1");
    for (int number = 1; number <= config_.keys; ++number) {
        key(number).goTo(1);
        if (!config_.mark.isEmpty()) mark(number).goTo(1);
    }
}

void KeysInOrder::tap(int number) {
    play(config_.sound);
    const bool right = number == config_.order[right_];
    if (!right) deal();
    if (!config_.stay) press(key(number), pressTime);
    if (!right) {
        const bool isWholeTry = config_.order.size() == 1;  // each press is a new try
        if (!config_.wrong.isEmpty()) isWholeTry ? remark(config_.wrong) : say(config_.wrong);
        return refuse({&key(number)});
    }
    ++right_;
    const Reached now = reached();
    const bool legDone = now.leg && !now.keys;
    showMeter(legDone ? config_.legs[now.leg - 1] : now.keys);
    if (config_.stay) key(number).goTo(2);
    if (!config_.mark.isEmpty()) mark(number).goTo(2);
    if (!legDone && !solved()) return;
    resting_ = board().after(restTime, whileAlive([this, legDone, leg = now.leg, lock = lockInput()] {
        legDone ? playOn(leg) : checkSolved();
    }));
}

void KeysInOrder::playOn(size_t leg) {
    const auto label = [](size_t number) { return Name("a" + QString::number(number)); };
    moving_ = lockInput();
    board().onFrame(label(leg + 1), whileAlive([this] {
        board().stop();
        showMeter(0);
        checkSolved();
        moving_.reset();
    }));
    board().playFrom(label(leg));
}

void KeysInOrder::showMeter(size_t keys) {
    if (!config_.meter.isEmpty()) board()[config_.meter].goTo(int(keys) + 1);
}
