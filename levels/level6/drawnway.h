#pragma once
#include "engine/puzzle.h"

namespace level6 {

/// Dots that want to be joined in one stroke, without lifting the finger. Only its beginning counts.
///
/// In the picture: dots `b1`, `b2`, …, whose frame 2 is lit, the glass `base` that the finger mustn't leave,
/// and `clue`, which shows the way from "a1" to "a2" at first, and again to who has looked for long or has
/// drawn another. A line is the symbol `stroke`: 100 long, from its left end.
class DrawnWay : public Puzzle {
public:
    struct Numbers {
        int dots;
        std::vector<int> way;
    };
    DrawnWay(PuzzlePlace& place, Numbers numbers);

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

    const Numbers numbers_;
    std::vector<int> joined_;
    ClipPointer finger_;              ///< goes with it, while a stroke lasts
    QPointF followedTo_;              ///< on the canvas
    std::vector<ClipPointer> lines_;  ///< the last one ends at the finger
};

}  // namespace level6
