#pragma once
#include <optional>

#include "engine/puzzle.h"

/// Pieces that slide from place to place. A tap chooses a piece, a second one where it goes: into a gap, or,
/// if there are none, in exchange for the piece there. Any other tap lets go of it. It can be dragged, too.
///
/// In the picture: places `a1`, `a2`, …; a place's frame is what stands in it. The frame after the gap, if
/// there is one, marks a gap that the chosen piece can reach. The board's label `set`, if it has one, shows
/// it solved.
class SlidingPieces : public Puzzle {
public:
    struct Numbers {
        std::vector<int> start;                        ///< what stands in each place
        std::vector<int> goal;                         ///< the places after these don't count
        std::vector<std::pair<int, int>> joined = {};  ///< between them can pieces slide; none: between all
        int gap = 0;                                   ///< the frame of an empty place
        Name place = "a";
        Name mirror = "";               ///< `s` if `s1`, `s2`, … show the same once more
        Name chosen = "", slides = "";  ///< sounds
        int time = 500;                 ///< milliseconds on the way
        QColor rightGlow = {};          ///< of every piece in its place
    };
    SlidingPieces(PuzzlePlace& place, Numbers numbers);

    void deal() override;
    bool solved() const override;
    Clip* next() override;  ///< knows the way only where pieces are exchanged

private:
    Clip& clip(size_t place) const { return part(numbers_.place, place); }
    bool isGap(size_t place) const { return stands_[place] == numbers_.gap; }
    bool isRight(size_t place) const;
    bool areJoined(size_t one, size_t other) const;
    bool canSlide(size_t from, size_t to) const;

    void tap(size_t place);
    void drop(size_t place);
    void exchange(size_t chosen, size_t other);
    void slide(size_t from, size_t to);
    void lay();

    const Numbers numbers_;
    std::vector<int> stands_;
    std::optional<size_t> chosen_;
};
