#pragma once
#include "engine/puzzle.h"

namespace level8 {

/// Cards on a strip behind a window. Two buttons push it to and fro, also while it slides, and one of the
/// cards is the right one.
///
/// In the picture: the strip `mc9a.mc9aaa`, the buttons `nextz`, `previz` and `select`, and the frames of
/// light `glow` (right) and `glow2`.
class CardStrip : public Puzzle {
public:
    struct Numbers {
        std::vector<double> stops;      ///< where the strip stands for each card, from right to left
        size_t right;                   ///< the card, counted from 0
        Name slides = "", chosen = "";  ///< sounds
        Name wrong = "";                ///< said of any other card
    };
    CardStrip(PuzzlePlace& place, Numbers numbers);

    void deal() override;
    bool solved() const override { return found_; }
    Clip* next() override;

private:
    Clip& strip() const { return board()["mc9a.mc9aaa"]; }
    void slideTo(size_t card);
    void choose();

    const Numbers numbers_;
    size_t aim_ = 0;               ///< the card before the window, or on its way there
    std::optional<size_t> wrong_;  ///< last wrong card
    bool found_ = false;           ///< the right one
};

}  // namespace level8
