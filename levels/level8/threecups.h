#pragma once
#include "engine/puzzle.h"

namespace level8 {

/// Three cups on a ring, and something under the first of them. It is shown, then all move on, and the player
/// says where it went. Every right answer lights a lamp and makes the next round longer; a wrong one puts a
/// lamp out. Who has lost it may see it again.
///
/// In the picture: cups `a1` to `a3`, in each its cover `n1` (frame 2: lifted), between them `b1` to `b3`,
/// the button `btn` (frame 2: pressed), lamps `w1`, `w2`, … (frame 2: lit), and `clickpuzz`, seen while they
/// move.
class ThreeCups : public Puzzle {
public:
    struct Round {
        int passes;
        int time;  ///< milliseconds that each takes
    };
    struct Numbers {
        std::vector<Round> rounds;
        Name pressed = "", moves = "";  ///< sounds
    };
    ThreeCups(PuzzlePlace& place, Numbers numbers);

    void deal() override;
    bool solved() const override { return won_ == numbers_.rounds.size(); }
    Clip* next() override { return asking_ ? &cup(0) : &board()["btn"]; }

private:
    Clip& cup(size_t index) const { return part("a", index); }
    std::vector<Clip*> ring() const;
    void showThing();
    void lower();
    void shuffle();
    void pass(int left, const InputLock& lock);
    void open(size_t index);

    const Numbers numbers_;
    size_t won_ = 0;       ///< rounds
    bool asking_ = false;  ///< they stand still, and the player is to say where it is
};

}  // namespace level8
