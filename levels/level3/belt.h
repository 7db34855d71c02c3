#pragma once
#include "engine/puzzle.h"

namespace level3 {

/// Signs on a belt. A button pushes its sign on, and all the others one place further. One press more than
/// there are places empties the belt.
///
/// In the picture: buttons `q1`, `q2`, …, and one piece for each place, `s1`, `s2`, …, whose frames are the
/// signs. They wait where the belt begins. Its places are `a2`, `a4`, `a6`, …; where it turns between two of
/// them, the corner is `a3`, `a5`, …
class Belt : public Puzzle {
public:
    struct Numbers {
        size_t signs;           ///< to choose from
        std::vector<int> goal;  ///< in the order in which they are pushed on, one for each place
        Name sound;
    };
    Belt(PuzzlePlace& place, Numbers numbers);

    void deal() override;
    bool solved() const override { return pushed_ == numbers_.goal; }
    Clip* next() override;

private:
    Clip& piece(size_t index) const { return part("s", index); }
    Clip& place(size_t number) const {
        return part("a", 2 * number - 1);
    }  ///< counted from where the belt begins
    void push(int sign);
    void judge();
    void moveOn(size_t index, size_t to);
    void lay();

    const Numbers numbers_;
    std::vector<int> pushed_;
    int resting_ = 0;  ///< the timer that ends a push
};

/// The lid of the greeting box. A punched card on the telephone directory shows the belt as it must lie.
inline const Belt::Numbers greetingBelt{.signs = 10, .goal = {4, 1, 1, 3, 1, 2, 7, 2}, .sound = "sound2"};

}  // namespace level3
