#pragma once
#include <optional>

#include "engine/puzzle.h"

/// Pieces that slide from place to place. A tap chooses a piece, and a second tap chooses where it goes: into
/// a gap, or, if the puzzle has no gaps, in exchange for the piece there. Any other tap releases the piece. A
/// piece can also be dragged.
///
/// In the picture: places `a1`, `a2`, …, whose frames are the pieces. The frame after the gap's, if there is
/// one, marks a gap that the chosen piece can reach. The board's label `set`, if it has one, shows the puzzle
/// solved.
class SlidingPieces : public Puzzle {
public:
    struct Config {
        std::vector<int> start;  ///< the piece in each place
        std::vector<int> goal;   ///< the right piece for each place; places without one don't count
        std::vector<std::pair<int, int>> joined = {};  ///< places between which pieces can slide; empty: all
        int gap = 0;                                   ///< the frame of an empty place; 0: there are no gaps
        Name place = "a";
        Name mirror = "";               ///< `s` if `s1`, `s2`, … show the same pieces again
        Name chosen = "", slides = "";  ///< sounds
        int time = 500;                 ///< milliseconds of a slide
        QColor rightGlow = {};          ///< the glow of every piece in its right place
    };
    SlidingPieces(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override;
    void showSolved() override;
    Clip* next() override;  ///< always null if there are gaps

private:
    Clip& clip(size_t place) const { return part(config_.place, place); }
    bool isGap(size_t place) const { return stands_[place] == config_.gap; }
    bool isRight(size_t place) const;
    bool areJoined(size_t one, size_t other) const;
    bool canSlide(size_t from, size_t to) const;

    void tap(size_t place);
    void drop(size_t place);
    void exchange(size_t chosen, size_t other);
    void slide(size_t from, size_t to);
    void lay();

    const Config config_;
    std::vector<int> stands_;
    std::optional<size_t> chosen_;
};
