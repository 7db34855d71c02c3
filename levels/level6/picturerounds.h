#pragma once
#include <set>

#include "engine/puzzle.h"

namespace level6 {

/// Places with pictures. Each button has a ring of places, and moves every picture on the ring one place
/// further.
///
/// In the picture: places `n1`, `n2`, …, whose frame is the picture shown, and buttons `a1`, `a2`, …, whose
/// frame 2 is pressed.
class PictureRounds : public Puzzle {
public:
    struct Config {
        std::vector<int> start, goal;          ///< the picture in each place
        std::vector<std::vector<int>> rounds;  ///< each button's places, in the order in which pictures move
        Name pressed = "", moves = "";         ///< sounds
    };
    PictureRounds(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override { return pictures_ == config_.goal; }
    void showSolved() override;
    Clip* next() override;

private:
    using Pictures = std::vector<int>;
    Pictures sentRound(Pictures pictures, size_t button) const;
    std::set<int> mixedWith(int place) const;
    void push(size_t button);
    void lay();

    const Config config_;
    Pictures pictures_;
};

}  // namespace level6
