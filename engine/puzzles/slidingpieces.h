#pragma once
#include <optional>

#include "engine/puzzle.h"

/// Pieces in places that grooves join. A tap chooses a piece and marks the free places it can reach; a tap on
/// one of them lets it slide there. Any other tap lets go of the piece.
///
/// In the picture: places `a1`, `a2`, …; a place's frame is what stands in it. Frame 10 is nothing, 11 a
/// marked nothing. The board's frame 2 shows it solved.
class SlidingPieces : public Puzzle {
public:
    static constexpr int nothing = 10, marked = 11;
    struct Numbers {
        std::vector<int> start, goal;              ///< what stands in each place
        std::vector<std::pair<int, int>> grooves;  ///< places that are joined, as the picture numbers them
        Name chosen, slides;                       ///< sounds
    };
    SlidingPieces(PuzzlePlace& place, Numbers numbers);

    void deal() override;
    bool solved() const override { return stands_ == numbers_.goal; }

private:
    void tap(size_t place);
    void slide(size_t from, size_t to);
    void lay();
    bool canReach(size_t from, size_t to) const;

    const Numbers numbers_;
    std::vector<int> stands_;
    std::optional<size_t> chosen_;
};
