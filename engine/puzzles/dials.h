#pragma once
#include "engine/puzzle.h"

/// A lock with dials. A tap turns the dial, and others with it if they are coupled.
///
/// In the picture: `n1`, `n2`, … with 14 frames, of which 2 to 13 are the twelve positions, and a `hand` in
/// each.
class Dials : public Puzzle {
public:
    struct Numbers {
        std::vector<int> start, goal;  ///< a frame for each dial
        std::vector<std::vector<int>>
            turns;  ///< for a tap on each dial: how many positions every dial goes on
        Name sound;
    };
    Dials(PuzzlePlace& place, Numbers numbers);

    void deal() override;
    bool solved() const override;

private:
    void tap(size_t tapped);
    void turn(size_t dial, int by);
    void dim();

    const Numbers numbers_;
    int rest_ = 0;  ///< the timer that asks whether the last tap solved it
};
