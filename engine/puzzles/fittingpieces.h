#pragma once
#include "engine/puzzle.h"

/// Things that lie about, each with a place of its own. A tap sends one there; when all are in, what lies
/// below them is free. Or they are hidden, and a place is only a name in a list: then a tap beside them costs
/// one of the player's tries, and after the last all hide again.
///
/// In the picture: pieces `g1`, `g2`, …, their places `t1`, `t2`, … (frame 2: filled), and the mark `cent78`
/// by which they fly. A piece and its place are drawn round the same point. Hidden ones lie
/// over `clickcount` and under `popupwrong` with its button `playbtn`; the text `textprint` counts the tries.
class FittingPieces : public Puzzle {
public:
    struct Numbers {
        size_t pieces;
        Name cover = "";  ///< darkens the full places
        Name reward;      ///< glows above that
        Name sound;
        int tries = 0;  ///< none: they aren't hidden
    };
    FittingPieces(PuzzlePlace& place, Numbers numbers);

    void deal() override { lay(false); }
    bool solved() const override;
    void showSolved() override { lay(true); }
    Clip* next() override;

private:
    bool lies(size_t piece) const;  ///< still where it was found, not in place or on its way
    void lay(bool placed);
    void fly(size_t piece);
    void arrive(size_t piece, const InputLock& last);
    void miss();

    const Numbers numbers_;
    int tries_ = 0;  ///< left
};
