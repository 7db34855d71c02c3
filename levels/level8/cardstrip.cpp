#include "levels/level8/cardstrip.h"

namespace level8 {

static constexpr int slideTime = 1000, lookTime = 200, wrongTime = 150;  ///< milliseconds

CardStrip::CardStrip(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    board()["nextz"].on(Touch::press, "puzzle", whileAlive([this] { slideTo(aim_ + 1); }));
    board()["previz"].on(Touch::press, "puzzle", whileAlive([this] {
        if (aim_) slideTo(aim_ - 1);
    }));
    board()["select"].on(Touch::press, "puzzle", whileAlive([this] { choose(); }));
}

void CardStrip::deal() {
    strip().restore();
    for (const Name light : {"glow", "glow2"}) {
        board()[light].restore();
        board()[light].hide();
    }
    aim_ = 0;
    wrong_.reset();
    found_ = false;
}

Clip* CardStrip::next() {
    return &board()[aim_ < config_.right ? "nextz" : aim_ > config_.right ? "previz" : "select"];
}

void CardStrip::slideTo(size_t card) {
    if (found_) return;
    play(config_.slides);
    if (card == config_.stops.size()) return;  // there is no card after the last one
    aim_ = card;
    board()["glow2"].hide();
    strip().tween(
        {.x = config_.stops[card]}, slideTime, whileAlive([this] { board()["glow2"].show(wrong_ == aim_); }));
}

void CardStrip::choose() {
    if (found_) return;
    play(config_.chosen);
    board()["glow2"].hide();
    if (aim_ != config_.right) {
        wrong_ = aim_;
        say(config_.wrong);
        board()["glow2"].after(wrongTime, whileAlive([this] { board()["glow2"].show(wrong_ == aim_); }));
        return;
    }
    found_ = true;
    board()["glow"].show();
    board()["glow"].after(lookTime, whileAlive([this, lock = lockInput()] { checkSolved(); }));
}

}  // namespace level8
