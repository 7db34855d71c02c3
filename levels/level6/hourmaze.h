#pragma once
#include <map>

#include "engine/puzzle.h"

namespace level6 {

/// A ball in a maze, which rolls in the direction of a pointer. Buttons turn the pointer to the hours of a
/// clock. If no way leads in that direction, the ball goes back to the start.
///
/// In the picture: cells `q1`, `q2`, … (frame 1: with the ball), the pointer `s`, and the buttons `r1` to
/// `r11`. For each way there is a clip such as `q1r3`, for the way from cell 1 at 3 o'clock. From its frame 2
/// on, the ball rolls along the groove.
class HourMaze : public Puzzle {
public:
    using Way = std::pair<int, int>;  ///< a cell, and the hour at which the ball leaves it
    struct Config {
        int cells;                ///< the ball starts in the first and must reach the last
        std::map<Way, int> ways;  ///< the next cell for each way
        Name sound;
    };
    HourMaze(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override { return ball_ == config_.cells; }
    void showSolved() override;
    Clip* next() override;

private:
    bool stillWants(QPointF at) const override;
    void turn(int hour);
    void roll(const Way& way);
    void lay();
    Clip& groove(const Way& way) const;

    const Config config_;
    int ball_ = 1;       ///< the ball's cell; while the pointer turns, the one that the ball will roll to
    int hour_ = 0;       ///< where the pointer stands, or turns to
    int restart_ = 0;    ///< the timer that deals again after a wrong hour
    InputLock rolling_;  ///< held while the ball rolls
};

}  // namespace level6
