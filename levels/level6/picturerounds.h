#pragma once
#include <set>

#include "engine/puzzle.h"

namespace level6 {

/// Places with pictures, and buttons that send some of these round, each to the next place of its round.
///
/// In the picture: places `n1`, `n2`, …, whose frame is the picture there, and buttons `a1`, `a2`, …, whose
/// frame 2 is pressed.
class PictureRounds : public Puzzle {
public:
    struct Numbers {
        std::vector<int> start, goal;  ///< the picture in each place
        std::vector<std::vector<int>>
            rounds;                     ///< of each button: the places, in the order in which pictures go on
        Name pressed = "", moves = "";  ///< sounds
    };
    PictureRounds(PuzzlePlace& place, Numbers numbers);

    void deal() override;
    bool solved() const override { return pictures_ == numbers_.goal; }
    Clip* next() override;

private:
    using Pictures = std::vector<int>;
    Pictures sentRound(Pictures pictures, size_t button) const;
    std::set<int> mixedWith(int place) const;
    void push(size_t button);
    void lay();

    const Numbers numbers_;
    Pictures pictures_;
};

}  // namespace level6
