#include "levels/level6/hourmaze.h"

#include "engine/puzzles/search.h"

namespace level6 {

static constexpr int hours = 11, degrees = 30;
static constexpr int turnTime = 800, lookTime = 100;  ///< milliseconds

HourMaze::HourMaze(PuzzlePlace& place, Numbers numbers) : Puzzle(place), numbers_(std::move(numbers)) {
    for (int hour = 1; hour <= hours; ++hour)
        part("r", size_t(hour) - 1).on(Touch::click, "puzzle", whileHere([this, hour] { turn(hour); }));
}

void HourMaze::deal() {
    board().cancel(restart_);
    board()["s"].restore();
    for (size_t i = 0; i < hours; ++i) part("r", i).glow({});
    ball_ = 1;
    lay();
}

void HourMaze::lay() {
    for (int cell = 1; cell <= numbers_.cells; ++cell)
        part("q", size_t(cell) - 1).goTo(cell == ball_ ? 1 : 2);
}

Clip* HourMaze::next() {
    const auto hour = firstMove<int, int>(
        ball_, [this](int cell) { return cell == numbers_.cells; },
        [this](int from) {
            std::map<int, int> rolls;
            for (const auto& [way, to] : numbers_.ways)
                if (way.first == from) rolls[way.second] = to;
            return rolls;
        });
    return hour ? &part("r", size_t(*hour) - 1) : nullptr;
}

/// Turns the pointer to the hour, never past the twelve.
void HourMaze::turn(int hour) {
    if (solved()) return;
    play(numbers_.sound);
    for (int each = 1; each <= hours; ++each)
        part("r", size_t(each) - 1).glow(each == hour ? QColor(brassGlow) : QColor());
    board()["s"].tween(
        {.rotation = hour * degrees}, turnTime, whileHere([this, hour, lock = lockInput()] { roll(hour); }));
}

void HourMaze::roll(int hour) {
    const auto way = numbers_.ways.find({ball_, hour});
    if (way == numbers_.ways.end()) {
        refuse({&part("q", size_t(ball_) - 1)});
        restart_ = board().after(lookTime, whileHere([this] { deal(); }));
        return;
    }
    ball_ = way->second;
    lay();
    checkSolved();
}

}  // namespace level6
