#include "levels/level8/lampdial.h"

namespace level8 {

static constexpr int turnTime = 160, pressTime = 200;  ///< milliseconds

LampDial::LampDial(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    dial().on(Touch::click, "puzzle", whileAlive([this] { turn(); }));
    board()["entr"].on(Touch::press, "puzzle", whileAlive([this] { enter(); }));
}

void LampDial::deal() {
    dial().restore();
    board()["entr"].restore();
    for (const Name part : {"q1", "i1", "entr"}) board()[part].goTo(1);
    for (size_t i = 0; i < config_.lamps.size(); ++i) lamp(i).goTo(1);
    turned_ = false;
}

bool LampDial::solved() const {
    for (size_t i = 0; i < config_.lamps.size(); ++i)
        if (lamp(i).frame() != 2) return false;
    return true;
}

Clip* LampDial::next() {
    for (size_t i = 0; i < config_.lamps.size(); ++i)
        if (turned_ && lamp(i).frame() != 2 && config_.lamps[i] == dial().frame()) return &board()["entr"];
    return &dial();
}

void LampDial::turn() {
    if (solved()) return;
    play(config_.sound);
    turned_ = true;
    const int positions = dial().frames();
    dial().goTo(dial().frame() % positions + 1);
    board()["i1"].goTo(dial().frame());
    dial().set({.rotation = dial().rotation() - 360.0 / positions});  // the dial may still be turning
    dial().tween({.rotation = 0}, turnTime);
}

void LampDial::enter() {
    if (!turned_ || solved()) return;
    play(config_.sound);
    press(board()["entr"], pressTime);
    bool right = false;
    for (size_t i = 0; i < config_.lamps.size(); ++i)
        if (config_.lamps[i] == dial().frame()) {
            lamp(i).goTo(2);
            right = true;
        }
    if (!right) refuse({&dial()});
    if (solved()) board()["entr"].after(pressTime, whileAlive([this, lock = lockInput()] { checkSolved(); }));
}

}  // namespace level8
