#pragma once
#include "engine/puzzle.h"

namespace level4 {

/// Dials that share one crank. The crank turns the dial under it; two buttons move the crank to the
/// previous or the next dial.
///
/// In the picture: dials `a1`, `a2`, …, and on each dial an axle, `n1`, `n2`, … Frame 1 of an axle is the
/// crank, with a `hand` that turns; frame 2 is a cap. The buttons `s1` and `s2` move the crank back and on.
/// The empty clips `d1`, `d2`, … mark its way: `d1` is the seat of the first axle, `d2` the point above that
/// seat. For each further axle, the point above comes before the seat.
class ChoosingCrank : public Puzzle {
public:
    struct Config {
        std::vector<int> goal;      ///< the right frame of each dial; all start at 1
        Name turns, chosen, moves;  ///< sounds of a dial, a button and the moving crank
    };
    ChoosingCrank(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override;
    Clip* next() override;

private:
    Clip& dial(size_t index) const { return part("a", index); }
    Clip& axle(size_t index) const { return part("n", index); }
    Clip& seat(size_t index) const;
    Clip& above(size_t index) const;
    bool isRight(size_t index) const { return dial(index).frame() == config_.goal[index]; }
    void lay();
    void turn(size_t index);
    void carry(int by);
    void glide(const Clip& to, Action then);  ///< moves the crank

    const Config config_;
    size_t crank_ = 0;
};

/// The lock of the flower box. Two of its four flowers can be seen in the shoe, the others on the mirror.
inline const ChoosingCrank::Config flowerDials{
    .goal = {3, 3, 3, 3}, .turns = "metalclick", .chosen = "fix", .moves = "buttonmove"};

}  // namespace level4
