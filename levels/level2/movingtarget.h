#pragma once
#include "engine/puzzle.h"

namespace level2 {

/// A target that swings into a sight and back, slower where it turns. A shot hits while it is in the sight; a
/// miss costs nothing.
///
/// In the picture: `target1`, whose frames are one round, with the label `p1` where it is heard coming, the
/// button `shoot` (frame 2: pressed), and `miss`, which plays from frame 2 when a shot has gone past it.
class MovingTarget : public Puzzle {
public:
    struct Numbers {
        int from, to;                ///< the frames on which it is in the sight
        Name comes = "", shot = "";  ///< sounds
    };
    MovingTarget(PuzzlePlace& place, Numbers numbers);

    void deal() override;
    bool solved() const override { return hit_; }
    void showSolved() override;
    Clip* next() override { return &button(); }  ///< when to press it, the eye must tell

private:
    Clip& target() const { return board()["target1"]; }
    Clip& button() const { return board()["shoot"]; }
    bool canBeHit() const;
    void swing();
    void shoot();

    const Numbers numbers_;
    bool hit_ = false;
    int lingers_ = 0;  ///< frames that it has been in the sight
};

/// The hook over the orchestra pit, which must take a rope across.
inline const MovingTarget::Numbers swingingHook{.from = 35, .to = 45, .comes = "scan", .shot = "sound22"};

}  // namespace level2
