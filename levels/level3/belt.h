#pragma once
#include "engine/puzzle.h"

namespace level3 {

/// Signs on a belt. Each button pushes its sign onto the belt, and all the others one place further. When the
/// belt is full, the next press empties it.
///
/// In the picture: buttons `q1`, `q2`, …, and one piece for each place, `s1`, `s2`, …, whose frames are the
/// signs. The pieces wait where the belt begins. The belt's places are `a2`, `a4`, `a6`, …; if it turns
/// between two places, the corner is the clip between them, `a3`, `a5`, …
class Belt : public Puzzle {
public:
    struct Config {
        size_t signs;           ///< the number of signs; each has a button
        std::vector<int> goal;  ///< the signs in the order of the presses, one per place
        Name sound;
    };
    Belt(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override { return pushed_ == config_.goal; }
    Clip* next() override;

private:
    Clip& piece(size_t index) const { return part("s", index); }
    /// The places are numbered from 1, where the belt begins.
    Clip& place(size_t number) const { return part("a", 2 * number - 1); }
    void push(int sign);
    void judge();
    void moveOn(size_t index, size_t to);
    void lay();

    const Config config_;
    std::vector<int> pushed_;
    int resting_ = 0;  ///< the timer that checks the belt after a push
};

/// The lid of the greeting box. The punched card on the telephone directory shows the solution.
inline const Belt::Config greetingBelt{.signs = 10, .goal = {4, 1, 1, 3, 1, 2, 7, 2}, .sound = "sound2"};

}  // namespace level3
