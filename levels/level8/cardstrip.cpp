#include "levels/level8/cardstrip.h"

namespace level8 {

static constexpr int slideTime = 1000, lookTime = 200, wrongTime = 150;  ///< milliseconds

CardStrip::CardStrip(PuzzlePlace& place, Numbers numbers) : Puzzle(place), numbers_(std::move(numbers)) {
    board()["nextz"].on(Touch::press, "puzzle", whileHere([this] { slideTo(aim_ + 1); }));
    board()["previz"].on(Touch::press, "puzzle", whileHere([this] {
        if (aim_) slideTo(aim_ - 1);
    }));
    board()["select"].on(Touch::press, "puzzle", whileHere([this] { choose(); }));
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
    return &board()[aim_ < numbers_.right ? "nextz" : aim_ > numbers_.right ? "previz" : "select"];
}

void CardStrip::slideTo(size_t card) {
    if (found_) return;
    play(numbers_.slides);
    if (card == numbers_.stops.size()) return;  // there is no card after the last one
    aim_ = card;
    board()["glow2"].hide();
    strip().tween(
        {.x = numbers_.stops[card]}, slideTime, whileHere([this] { board()["glow2"].show(wrong_ == aim_); }));
}

void CardStrip::choose() {
    if (found_) return;
    play(numbers_.chosen);
    board()["glow2"].hide();
    if (aim_ != numbers_.right) {
        wrong_ = aim_;
        say(numbers_.wrong);
        board()["glow2"].after(wrongTime, whileHere([this] { board()["glow2"].show(wrong_ == aim_); }));
        return;
    }
    found_ = true;
    board()["glow"].show();
    board()["glow"].after(lookTime, whileHere([this, lock = lockInput()] { checkSolved(); }));
}

}  // namespace level8
