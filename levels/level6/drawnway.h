#pragma once
#include "engine/puzzle.h"

namespace level6 {

/// Dots to join in one stroke, in the right order. Dots after the last right one don't count.
///
/// In the picture: dots `b1`, `b2`, …, whose frame 2 is lit, the glass `base` that the finger mustn't leave,
/// and `clue`, which shows the right way between its labels "a1" and "a2". The clue plays at the start, after
/// a wrong stroke, and when the player makes no progress. Lines are copies of the symbol `stroke`, which is
/// 100 long and has its origin at its left end.
class DrawnWay : public Puzzle {
public:
    struct Config {
        int dots;
        std::vector<int> way;
    };
    DrawnWay(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override;
    Clip* next() override;
    void encourage() override;

private:
    Clip& dot(int number) const { return part("b", size_t(number) - 1); }
    Clip& clue() const { return board()["clue"]; }
    void begin(int number);
    void follow();
    void touch(QPointF at);
    void join(int number);
    void lift();
    void drawTo(QPointF end);

    const Config config_;
    std::vector<int> joined_;
    ClipPointer finger_;              ///< follows the finger during a stroke; otherwise null
    QPointF followedTo_;              ///< the last known position of the finger, on the canvas
    std::vector<ClipPointer> lines_;  ///< one from each joined dot; the last one ends at the finger
};

}  // namespace level6
