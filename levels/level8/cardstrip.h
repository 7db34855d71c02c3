#pragma once
#include "engine/puzzle.h"

namespace level8 {

/// Cards on a strip behind a window; one of them is the right one. Two buttons slide the strip to the next or
/// the previous card, even while it is still sliding. A third button chooses the card in the window.
///
/// In the picture: the strip `mc9a.mc9aaa`, the buttons `nextz`, `previz` and `select`, and the glowing
/// frames `glow`, for the right card, and `glow2`, for a wrong one.
class CardStrip : public Puzzle {
public:
    struct Config {
        std::vector<double> stops;      ///< for each card: the strip's x that shows it
        size_t right;                   ///< the right card, counted from 0
        Name slides = "", chosen = "";  ///< sounds
        Name wrong = "";                ///< said when any other card is chosen
    };
    CardStrip(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override { return found_; }
    Clip* next() override;

private:
    Clip& strip() const { return board()["mc9a.mc9aaa"]; }
    void slideTo(size_t card);
    void choose();

    const Config config_;
    size_t aim_ = 0;               ///< the card in the window, or on its way there
    std::optional<size_t> wrong_;  ///< the wrong card that was chosen last
    bool found_ = false;           ///< the right card was chosen
};

}  // namespace level8
