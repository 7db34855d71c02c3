#pragma once
#include "engine/puzzle.h"

namespace level1 {

/// Pictures in a row of holders. Turning a holder upside down moves its hook from the right side to the left.
/// Two neighbours whose hooks meet can swing around each other, which exchanges their pictures.
///
/// In the picture: holders `n1`, `n2`, … with the pictures `c1`, `c2`, … in them; buttons `a1`, `a2`, … that
/// turn a holder; and buttons `m1`, `m2`, … that exchange the pictures of two neighbours. Frame 2 of a button
/// shows it pressed.
class TurningTiles : public Puzzle {
public:
    struct Config {
        std::vector<int> start, goal;  ///< the frame of each holder's picture; which way up doesn't matter
        Name sound;
    };
    TurningTiles(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override { return pictures_ == config_.goal; }
    void showSolved() override;

private:
    void turn(size_t holder);
    void exchangeWithNext(size_t left);
    void lay();

    const Config config_;
    std::vector<int> pictures_;
    std::vector<bool> upsideDown_;
};

}  // namespace level1
