#pragma once
#include "engine/puzzle.h"

/// Keys that must be pressed in a certain order. A wrong key resets them all, and doesn't count as the first
/// key of a new try. The order may have several legs: after each, the board plays on to its next label.
///
/// In the picture: keys `a1`, `a2`, …, which are pressed or lit at frame 2. If there are legs, the board has
/// labels `a1`, `a2`, …
class KeysInOrder : public Puzzle {
public:
    struct Config {
        int keys;                ///< keys on the board
        std::vector<int> order;  ///< the right keys in order; each only once if `stay` is true
        Name sound;
        bool stay = false;              ///< right keys stay lit
        Name mark = "";                 ///< `n` if each key has a mark, `n1`, `n2`, …, that changes with it
        Name meter = "";                ///< a clip that shows how many keys were right: frame 1 for none
        Name key = "a";                 ///< `n` if the keys are `n1`, `n2`, …
        std::vector<size_t> legs = {};  ///< how many keys each leg has; empty: the board doesn't move
        Name wrong = "";                ///< the message after a wrong key
    };
    KeysInOrder(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override { return right_ == config_.order.size(); }
    Clip* next() override { return solved() ? nullptr : &key(config_.order[right_]); }

private:
    struct Reached {
        size_t leg, keys;  ///< finished legs, and right keys in the next leg
    };
    Reached reached() const;
    Clip& key(int number) const { return part(config_.key, size_t(number) - 1); }
    Clip& mark(int number) const { return part(config_.mark, size_t(number) - 1); }
    void tap(int number);
    void showEarly(QPointF at) override;
    void showMeter(size_t keys);
    void playOn(size_t leg);

    const Config config_;
    size_t right_ = 0;  ///< right keys so far
    int resting_ = 0;   ///< the timer that ends a look at the last key
    InputLock moving_;  ///< held while the board plays on
};
