#pragma once
#include <functional>
#include <memory>

#include "platform/clip.h"

/// Where a puzzle stands, and what the running case does for it.
class PuzzlePlace {
public:
    virtual ~PuzzlePlace() = default;
    virtual Clip& board() = 0;                     ///< the clip that the case's row names; ask each time, keep it never
    virtual void playLevelSound(const Name& key) = 0;
    virtual InputLock lockInput() = 0;             ///< of the whole scene; carry it in the action that ends a movement
    virtual void solved() = 0;                     ///< the case goes on: sound, progress, what the picture plays next
};

/// A puzzle in a picture. It is made when its picture stands open at its step, and ends with it; only that it was
/// solved is saved. A kind of puzzle is a class fed with numbers, and cases share it:
///
///     puzzleOf<TwoDials>({.start = 2, .goal = 6})                  // a row of the case
///     class TwoDials : public Puzzle {                            // engine/puzzles/twodials.h
///     public:
///         TwoDials(PuzzlePlace& place, const Numbers& numbers);   // listens to its parts
///
/// Timers and tweens belong to the board's clips (`board().after(…)`), so they end with the picture.
class Puzzle {
public:
    explicit Puzzle(PuzzlePlace& place) : place_(place) {}
    virtual ~Puzzle() = default;

    virtual void deal() = 0;           ///< its start position; also when the player starts over, in the middle of anything
    virtual bool solved() const = 0;   ///< by how it lies now

protected:
    Clip& board() const { return place_.board(); }
    void play(const Name& sound) const { place_.playLevelSound(sound); }
    InputLock lockInput() const { return place_.lockInput(); }
    void checkSolved() const {   ///< after every move has come to rest
        if (solved()) place_.solved();
    }

private:
    PuzzlePlace& place_;
};

using MakePuzzle = std::function<std::unique_ptr<Puzzle>(PuzzlePlace&)>;

/// How a row of a case names a puzzle: its kind, and the numbers that make it this one.
template <class Kind>
MakePuzzle puzzleOf(typename Kind::Numbers numbers) {
    return [numbers = std::move(numbers)](PuzzlePlace& place) { return std::make_unique<Kind>(place, numbers); };
}
