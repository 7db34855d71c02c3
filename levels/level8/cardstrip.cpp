#include "levels/level8/cardstrip.h"

#include <algorithm>

namespace level8 {

static constexpr int slideTime = 1000, lookTime = 200, wrongTime = 150;   ///< milliseconds

CardStrip::CardStrip(PuzzlePlace& place, Numbers numbers) : Puzzle(place), numbers_(std::move(numbers)) {
    board()["nextz"].on(Touch::press, "puzzle", whileHere([this] { slideOn(); }));
    board()["previz"].on(Touch::press, "puzzle", whileHere([this] { slideBack(); }));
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
    chosen_ = false;
}

Clip* CardStrip::next() {
    return &board()[aim_ < numbers_.right ? "nextz" : aim_ > numbers_.right ? "previz" : "select"];
}

/// To the first card that isn't there yet.
void CardStrip::slideOn() {
    const auto& stops = numbers_.stops;
    const auto ahead = std::find_if(stops.begin(), stops.end(), [at = strip().x()](double stop) { return stop < at; });
    slideTo(std::min(size_t(ahead - stops.begin()), stops.size() - 1));
}

/// To the card before the last one that has passed.
void CardStrip::slideBack() {
    const auto& stops = numbers_.stops;
    const auto ahead = std::find_if(stops.begin(), stops.end(), [at = strip().x()](double stop) { return stop < at; });
    if (const auto passed = ahead - stops.begin(); passed > 1) slideTo(size_t(passed) - 2);
}

void CardStrip::slideTo(size_t card) {
    if (chosen_) return;
    aim_ = card;
    play(numbers_.slides);
    board()["glow2"].hide();
    strip().tween({.x = numbers_.stops[card]}, slideTime, whileHere([this] { board()["glow2"].show(wrong_ == aim_); }));
}

void CardStrip::choose() {
    if (chosen_) return;
    play(numbers_.chosen);
    board()["glow2"].hide();
    if (aim_ != numbers_.right) {
        wrong_ = aim_;
        board()["glow2"].after(wrongTime, whileHere([this] { board()["glow2"].show(wrong_ == aim_); }));
        return;
    }
    chosen_ = true;
    board()["glow"].show();
    board()["glow"].after(lookTime, whileHere([this, lock = lockInput()] { checkSolved(); }));
}

}   // namespace level8
