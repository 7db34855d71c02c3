#pragma once
#include "engine/puzzle.h"

namespace level8 {

/// Three cups on a ring, with a thing under the first. The button shows the thing, then all cups move round,
/// and the player taps the cup that hides it. A right answer lights a lamp and leads to the next round; a
/// wrong one puts a lamp out. A player who has lost sight of the thing can press the button again.
///
/// In the picture: cups `a1` to `a3`, each with its cover `n1` (frame 2: lifted), the pieces `b1` to `b3`
/// between them, which move along, the button `btn` (frame 2: pressed), lamps `w1`, `w2`, … (frame 2: lit),
/// and `clickpuzz`, lines of motion that are visible while the cups move.
class ThreeCups : public Puzzle {
public:
    struct Round {
        int passes;
        int time;  ///< milliseconds per pass
    };
    struct Config {
        std::vector<Round> rounds;
        Name pressed = "", moves = "";  ///< sounds
    };
    ThreeCups(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override { return won_ == config_.rounds.size(); }
    Clip* next() override { return asking_ ? &cup(0) : &board()["btn"]; }

private:
    Clip& cup(size_t index) const { return part("a", index); }
    std::vector<Clip*> ring() const;
    void showThing();
    void lower();
    void shuffle();
    void pass(int left, const InputLock& lock);
    void open(size_t index);

    const Config config_;
    size_t won_ = 0;       ///< rounds won, one lamp each
    bool asking_ = false;  ///< the cups are at rest, and the player has to choose one
};

}  // namespace level8
