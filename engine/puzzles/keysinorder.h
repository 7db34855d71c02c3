#pragma once
#include "engine/puzzle.h"

/// Keys that want to be pressed in one order. A wrong one puts all back, and isn't the first of a new try.
///
/// In the picture: `a1`, `a2`, …, whose frame 2 is pressed, or lit.
class KeysInOrder : public Puzzle {
public:
    struct Numbers {
        int keys;                ///< to choose from
        std::vector<int> order;  ///< each at most once
        Name sound;
        bool stay = false;  ///< right ones stay lit
        Name mark = "";     ///< `n` if each key has a mark, `n1`, `n2`, …, that is turned with it
        Name meter = "";    ///< a clip whose frame is one more than the keys that were right
    };
    KeysInOrder(PuzzlePlace& place, Numbers numbers);

    void deal() override;
    bool solved() const override { return right_ == numbers_.order.size(); }
    Clip* next() override { return solved() ? nullptr : &key(numbers_.order[right_]); }

private:
    Clip& key(int number) const { return part("a", size_t(number) - 1); }
    Clip& mark(int number) const { return part(numbers_.mark, size_t(number) - 1); }
    void tap(int number);
    void showMeter();

    const Numbers numbers_;
    size_t right_ = 0;  ///< of the order, so far
};
