#pragma once
#include "engine/puzzle.h"

namespace level4 {

/// Dials with one crank for all of them. It turns the dial under it, and is carried over to the next one by
/// two buttons.
///
/// In the picture: dials `a1`, `a2`, …, and over each an axle `n1`, `n2`, …, whose frame 1 is the crank, with
/// a `hand` that turns, and frame 2 a cap. The buttons `s1` and `s2` carry the crank back and on, over the
/// empty clips `d1`, `d2`, …: `d1` is the first axle's seat and `d2` the point above it; for each further
/// axle the point above comes first.
class ChoosingCrank : public Puzzle {
public:
    struct Numbers {
        std::vector<int> goal;      ///< the dials begin at 1
        Name turns, chosen, moves;  ///< sounds: of a dial, a button, and the crank on its way
    };
    ChoosingCrank(PuzzlePlace& place, Numbers numbers);

    void deal() override;
    bool solved() const override;
    Clip* next() override;

private:
    Clip& dial(size_t index) const { return part("a", index); }
    Clip& axle(size_t index) const { return part("n", index); }
    Clip& seat(size_t index) const;
    Clip& above(size_t index) const;
    bool isRight(size_t index) const { return dial(index).frame() == numbers_.goal[index]; }
    void lay();
    void turn(size_t index);
    void carry(int by);
    void glide(const Clip& to, Action then);  ///< the crank

    const Numbers numbers_;
    size_t crank_ = 0;
};

/// The flower box. The shoe knows two of the flowers, the mirror the others.
inline const ChoosingCrank::Numbers flowerDials{
    .goal = {3, 3, 3, 3}, .turns = "metalclick", .chosen = "fix", .moves = "buttonmove"};

}  // namespace level4
