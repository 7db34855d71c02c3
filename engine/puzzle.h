#pragma once
#include <functional>
#include <memory>

#include "engine/glow.h"
#include "engine/haste.h"

void shake(Clip& part, const InputLock& lock);  ///< it can't do what the finger wants
void beckon(Clip& part);                        ///< it wants to be pressed now

/// Where a puzzle stands, and what the running case does for it.
class PuzzlePlace {
public:
    virtual ~PuzzlePlace() = default;
    virtual Clip& board() = 0;         ///< the clip named in the case's row; ask each time, never keep it
    virtual bool inSight() const = 0;  ///< no view lies over it
    virtual void playLevelSound(const Name& key) = 0;
    virtual void say(const Name& message) = 0;  ///< on the strip
    virtual void letBeRead() = 0;               ///< for the first moment of that no press counts
    virtual void playRefusal() = 0;             ///< the dull sound when nothing moves
    virtual InputLock lockInput() = 0;  ///< of the whole scene; carry it in the action that ends a movement
    virtual void solved() = 0;          ///< the case goes on: sound, progress, what the picture plays next
};

/// A puzzle in a picture. It is made when its picture stands open at its step, and ends with it; only that it
/// was solved is saved. A kind of puzzle is a class fed with numbers, and cases share it. Those there are
/// stand in engine/puzzles/; a new one is a class like them:
///
///     puzzleOf<Dials>({.start = {2, 2}, .goal = {6, 6}, …})   // a row of the case
///     class Dials : public Puzzle {
///     public:
///         struct Numbers { … };
///         Dials(PuzzlePlace& place, Numbers numbers);         // listens to its parts
///
/// Timers and tweens belong to the board's clips, so they end with the picture, or when a deal restores the
/// clips. These may outlive the puzzle: what a finger or a movement sets off is done `whileHere`.
class Puzzle : protected Presence {
public:
    explicit Puzzle(PuzzlePlace& place);
    virtual ~Puzzle() = default;

    virtual void deal() = 0;          ///< its start position, also in the middle of anything
    virtual bool solved() const = 0;  ///< by how it lies now

    void startOver() {
        haste_.forget();
        deal();
    }
    virtual void showSolved() {}              ///< for a picture in which it stays in sight afterwards
    virtual void encourage() {}               ///< somebody is stuck: the picture may help a little
    virtual Clip* next() { return nullptr; }  ///< the part to press now; none: it doesn't know the way

protected:
    Clip& board() const { return place_.board(); }
    /// Pictures number their parts from 1: the first "dial" is `dial1`.
    Clip& part(const QString& kind, size_t index) const {
        return board()[Name(kind + QString::number(index + 1))];
    }

    bool inSight() const { return place_.inSight(); }
    void play(const Name& sound) const { place_.playLevelSound(sound); }
    void say(const Name& message) const {
        remark(message);
        place_.letBeRead();
    }
    void remark(const Name& message) const { place_.say(message); }  ///< the next press counts at once
    /// Something moves; carry it in the action that ends that. What fingers do on the board meanwhile counts
    /// afterwards, in its order, until something is wrong. The last movement locks the whole scene.
    InputLock lockInput() const { return solved() ? place_.lockInput() : board().lockInput(); }
    void forgetEarly() { haste_.forget(); }  ///< it was meant for what isn't there any more
    /// It shows for a moment, by its frame 2, that it was pressed.
    void press(Clip& button, int milliseconds = 100) const;
    void lift(Clip& piece) const;                  ///< it was chosen: it shines, and seems nearer
    void refuse(const std::vector<Clip*>& parts);  ///< they can't do what the finger wants: they shake
    void blink(const std::vector<Clip*>& parts, int milliseconds);  ///< what they show is wrong

    /// After every move has come to rest.
    void checkSolved() {
        if (solved()) place_.solved();
    }

private:
    PuzzlePlace& place_;
    Haste haste_;
};

using MakePuzzle = std::function<std::unique_ptr<Puzzle>(PuzzlePlace&)>;

/// How a row of a case names a puzzle: its kind, and the numbers that make it this one.
template <class Kind>
MakePuzzle puzzleOf(typename Kind::Numbers numbers) {
    return
        [numbers = std::move(numbers)](PuzzlePlace& place) { return std::make_unique<Kind>(place, numbers); };
}
