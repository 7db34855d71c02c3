#pragma once
#include "engine/puzzle.h"

/// Keys that want to be pressed in one order. A wrong one puts all back, and isn't the first of a new try.
/// The order may have several legs: after each, the board plays on to its next label.
///
/// In the picture: `a1`, `a2`, …, whose frame 2 is pressed, or lit; the board's labels `a1`, `a2`, … if there
/// are legs.
class KeysInOrder : public Puzzle {
public:
    struct Numbers {
        int keys;                ///< to choose from
        std::vector<int> order;  ///< each at most once, if they stay lit
        Name sound;
        bool stay = false;              ///< right ones stay lit
        Name mark = "";                 ///< `n` if each key has a mark, `n1`, `n2`, …, that is turned with it
        Name meter = "";                ///< a clip whose frame is one more than the keys that were right
        Name key = "a";                 ///< `n` if the keys are `n1`, `n2`, …
        std::vector<size_t> legs = {};  ///< how many keys each has; none: the board doesn't move
        Name wrong = "";                ///< said of a wrong one
    };
    KeysInOrder(PuzzlePlace& place, Numbers numbers);

    void deal() override;
    bool solved() const override { return right_ == numbers_.order.size(); }
    Clip* next() override { return solved() ? nullptr : &key(numbers_.order[right_]); }

private:
    struct Reached {
        size_t leg, keys;  ///< whole legs, and keys of the next one
    };
    Reached reached() const;
    Clip& key(int number) const { return part(numbers_.key, size_t(number) - 1); }
    Clip& mark(int number) const { return part(numbers_.mark, size_t(number) - 1); }
    void tap(int number);
    void showMeter(size_t keys);
    void playOn(size_t leg);

    const Numbers numbers_;
    size_t right_ = 0;  ///< of the order, so far
    int resting_ = 0;   ///< the timer that ends a look at the last key
    InputLock moving_;  ///< while the board plays on
};
