#pragma once
#include <map>

#include "engine/puzzle.h"

namespace level6 {

/// A ball that rolls where a pointer points. Buttons turn the pointer, as the hours of a clock; where no way
/// leads in that direction, the ball is back at the beginning.
///
/// In the picture: cells `q1`, `q2`, …, whose frame 1 has the ball, the pointer `s`, and the buttons `r1` to
/// `r11`.
class HourMaze : public Puzzle {
public:
    struct Numbers {
        int cells;                                ///< the ball begins in the first, and wants to the last
        std::map<std::pair<int, int>, int> ways;  ///< from a cell, at an hour, to a cell
        Name sound;
    };
    HourMaze(PuzzlePlace& place, Numbers numbers);

    void deal() override;
    bool solved() const override { return ball_ == numbers_.cells; }
    Clip* next() override;

private:
    void turn(int hour);
    void roll(int hour);
    void lay();

    const Numbers numbers_;
    int ball_ = 1;
    int restart_ = 0;  ///< the timer that ends a look at the wrong direction
};

}  // namespace level6
