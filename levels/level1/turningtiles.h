#pragma once
#include "engine/puzzle.h"

namespace level1 {

/// Pictures in a row of holders. A holder can be turned upside down, which brings the hook at its right side
/// to the left. Where the hooks of two neighbours meet, the two can swing round each other and so exchange
/// their pictures.
///
/// In the picture: holders `n1`, `n2`, … with the pictures `c1`, `c2`, … in them, buttons `a1`, `a2`, … that
/// turn a holder, and buttons `m1`, `m2`, … between holders that exchange. A button's frame 2 is pressed.
class TurningTiles : public Puzzle {
public:
    struct Numbers {
        std::vector<int> start, goal;  ///< a picture (its frame) for each holder; which way up doesn't matter
        Name sound;
    };
    TurningTiles(PuzzlePlace& place, Numbers numbers);

    void deal() override;
    bool solved() const override { return pictures_ == numbers_.goal; }

private:
    void turn(size_t holder);
    void exchangeWithNext(size_t left);
    void lay();

    const Numbers numbers_;
    std::vector<int> pictures_;
    std::vector<bool> upsideDown_;
};

}  // namespace level1
