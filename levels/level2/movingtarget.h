#pragma once
#include "engine/puzzle.h"

namespace level2 {

/// A target that swings into a sight and out again. A shot hits while the target is in the sight, where it
/// moves more slowly. A miss costs nothing.
///
/// In the picture: `target1`, whose frames are one full swing, with the label `p1` where a sound announces
/// it; the button `shoot`, whose frame 2 is pressed; and `miss`, which plays from frame 2 after a missed
/// shot.
class MovingTarget : public Puzzle {
public:
    struct Config {
        int from, to;                ///< first and last frame with the target in the sight
        Name comes = "", shot = "";  ///< sounds
    };
    MovingTarget(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override { return hit_; }
    void showSolved() override;
    Clip* next() override { return &button(); }  ///< the player must judge when to press it

private:
    Clip& target() const { return board()["target1"]; }
    Clip& button() const { return board()["shoot"]; }
    bool canBeHit() const;
    void swing();
    void shoot();

    const Config config_;
    bool hit_ = false;
    int lingers_ = 0;  ///< counts the game's frames while the target is in the sight
};

/// The crane's hook over the water in the cinema. A rope must be shot through it.
inline const MovingTarget::Config swingingHook{.from = 35, .to = 45, .comes = "scan", .shot = "sound22"};

}  // namespace level2
