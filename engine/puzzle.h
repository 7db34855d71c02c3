#pragma once
#include <functional>
#include <memory>

#include "engine/glow.h"
#include "engine/inputqueue.h"

void shake(Clip& part, const InputLock& lock);  ///< shows that the part can't do what the player wants
void beckon(Clip& part);                        ///< makes the part swell, to invite a press

/// The running case, as a puzzle sees it: the puzzle's clip, and what the case does for the puzzle.
class PuzzleHost {
public:
    virtual ~PuzzleHost() = default;
    virtual Clip& board() = 0;         ///< the clip named in the case's row; ask each time, never keep it
    virtual bool inSight() const = 0;  ///< true if no view covers the puzzle
    virtual void playLevelSound(const Name& key) = 0;
    virtual void say(const Name& message) = 0;  ///< shows the message in the message bar
    virtual void ignorePressesBriefly() = 0;    ///< gives the player time to read a message
    virtual void playRefusal() = 0;             ///< plays the dull sound of a move that isn't possible
    /// Locks the scene. Capture the lock in the handler that ends the move.
    virtual InputLock lockInput() = 0;
    virtual void solved() = 0;  ///< the case continues: sound, progress, and what the picture plays next
};

/// A puzzle in a picture. It exists while the picture is at the puzzle's step; only the fact that it was
/// solved is saved. A kind of puzzle is a class with a `Config`, so cases can share it. The existing kinds
/// are in engine/puzzles/. A new one is a class like them:
///
///     puzzleOf<Dials>({.start = {2, 2}, .goal = {6, 6}, …})   // a row of the case
///     class Dials : public Puzzle {
///     public:
///         struct Config { … };
///         Dials(PuzzleHost& host, Config config);           // listens to its parts
///
/// Timers and tweens belong to the board's clips, so they are cancelled with the picture, or when `deal`
/// restores the clips. The clips may outlive the puzzle, so wrap the handlers of touches and movements in
/// `whileAlive`.
class Puzzle : protected LifetimeGuard {
public:
    explicit Puzzle(PuzzleHost& host);
    virtual ~Puzzle() = default;

    virtual void deal() = 0;          ///< sets the start position, even in the middle of a move
    virtual bool solved() const = 0;  ///< true if the parts are right as they are now

    void startOver() {
        inputQueue_.forget();
        deal();
    }
    /// The puzzle is over: early touches on its board are now meant for the picture around it.
    void end() { inputQueue_.stop(board()); }
    /// Shows the solution: the puzzle was skipped, or it stays visible after it was solved.
    virtual void showSolved() {}
    virtual void encourage() {}               ///< the player is stuck: the puzzle may help a little
    virtual Clip* next() { return nullptr; }  ///< the part to press next; null if the puzzle doesn't know

protected:
    Clip& board() const { return host_.board(); }
    /// Pictures number their parts from 1: the first "dial" is `dial1`.
    Clip& part(const QString& kind, size_t index) const {
        return board()[Name(kind + QString::number(index + 1))];
    }

    bool inSight() const { return host_.inSight(); }
    void play(const Name& sound) const { host_.playLevelSound(sound); }
    void say(const Name& message) const {
        remark(message);
        host_.ignorePressesBriefly();
    }
    void remark(const Name& message) const { host_.say(message); }  ///< as `say`, but ignores no press
    /// Locks the board while something moves; capture the lock in the handler that ends the movement. Touches
    /// on the board meanwhile are replayed afterwards, in order, until one is wrong. The movement that solves
    /// the puzzle locks the whole scene.
    InputLock lockInput() const { return solved() ? host_.lockInput() : board().lockInput(); }
    /// Drops all early touches on the board: what they were meant for has moved.
    void forgetEarly() { inputQueue_.forget(); }
    /// Shows the button as pressed, which is its frame 2, for a moment.
    void press(Clip& button, int milliseconds = 100) const;
    void lift(Clip& piece) const;                  ///< shows that the piece was chosen: it glows and grows
    void refuse(const std::vector<Clip*>& parts);  ///< shakes parts that can't do what the player wants
    void blink(const std::vector<Clip*>& parts, int milliseconds);  ///< shows that the parts are wrong

    /// Call this after every move, once it has come to rest.
    void checkSolved() {
        if (solved()) host_.solved();
    }

private:
    virtual void showEarly(QPointF) {}  ///< shows that the board felt a touch that will be replayed later
    virtual bool stillWants(QPointF) const { return true; }  ///< false drops an early touch at this place

    PuzzleHost& host_;
    InputQueue inputQueue_{true};
};

using MakePuzzle = std::function<std::unique_ptr<Puzzle>(PuzzleHost&)>;

/// Names a puzzle in a row of a case: its kind and its configuration.
template <class Kind>
MakePuzzle puzzleOf(typename Kind::Config config) {
    return [config = std::move(config)](PuzzleHost& host) { return std::make_unique<Kind>(host, config); };
}
