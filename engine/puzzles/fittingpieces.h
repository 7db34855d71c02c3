#pragma once
#include "engine/puzzle.h"

/// Scattered pieces, each with its own place. A tap sends a piece there. When all are in place, whatever was
/// under them is free. With `tries`, the pieces are hidden in the picture, and the places are names in a
/// list. A tap beside a piece then costs a try, and after the last try all pieces are hidden again.
///
/// In the picture: pieces `g1`, `g2`, …, their places `t1`, `t2`, … (frame 2: filled), and the mark `cent78`,
/// which pieces fly to first. A piece and its place are drawn around the same point. Behind hidden pieces,
/// `clickcount` gets the taps that miss. `popupwrong`, with its button `playbtn`, covers the pieces after the
/// last try. The text `textprint` shows the tries that are left.
class FittingPieces : public Puzzle {
public:
    struct Config {
        size_t pieces;
        Name cover = "";  ///< darkens the places once all are filled
        Name reward;      ///< glows once all places are filled
        Name sound;
        int tries = 0;  ///< misses until all pieces are hidden again; 0: the pieces aren't hidden
    };
    FittingPieces(PuzzleHost& host, Config config);

    void deal() override { lay(false); }
    bool solved() const override;
    void showSolved() override { lay(true); }
    Clip* next() override;

private:
    bool lies(size_t piece) const;  ///< true until the player has tapped the piece
    void lay(bool placed);
    void fly(size_t piece);
    void arrive(size_t piece, const InputLock& last);
    void miss();

    const Config config_;
    int tries_ = 0;  ///< tries that are left
};
