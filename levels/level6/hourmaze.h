#pragma once
#include <map>

#include "engine/puzzle.h"

namespace level6 {

/// A ball in a maze, which rolls in the direction of a pointer. Buttons turn the pointer to the hours of a
/// clock. If no way leads in that direction, the ball goes back to the start.
///
/// In the picture: cells `q1`, `q2`, … (frame 1: with the ball), the pointer `s`, and the buttons `r1` to
/// `r11`.
class HourMaze : public Puzzle {
public:
    struct Config {
        int cells;                                ///< the ball starts in the first and must reach the last
        std::map<std::pair<int, int>, int> ways;  ///< from a cell and an hour to the next cell
        Name sound;
    };
    HourMaze(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override { return ball_ == config_.cells; }
    Clip* next() override;

private:
    void turn(int hour);
    void roll(int hour);
    void lay();

    const Config config_;
    int ball_ = 1;
    int restart_ = 0;  ///< the timer that deals again after a wrong hour
};

}  // namespace level6
