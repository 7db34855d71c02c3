#pragma once
#include "engine/steps.h"

class Play;

/// Runs a puzzle: deals it, connects the buttons beside it, and reports when it was solved or skipped.
class PuzzleRunner : public PuzzleHost, public std::enable_shared_from_this<PuzzleRunner>, LifetimeGuard {
public:
    enum class By { player, skip };

    /// `board` is the path of the puzzle's clip, and `view` that of the enclosing view. Both paths start in
    /// the scene.
    PuzzleRunner(Play& play, const Solve& table, QString board, QString view, std::function<void(By)> done);

    void deal();                                    ///< sets the start position, and connects the buttons
    void showSolved();                              ///< as Puzzle::showSolved
    void encourage() { puzzle_->encourage(); }      ///< as Puzzle::encourage
    Clip* next() const { return puzzle_->next(); }  ///< as Puzzle::next
    bool isRight() const { return puzzle_->solved(); }

    Clip& board() override;
    bool inSight() const override;
    void playLevelSound(const Name& key) override;
    void say(const Name& message) override;
    void ignorePressesBriefly() override;
    void playRefusal() override;
    InputLock lockInput() override;
    void solved() override { finish(By::player); }

private:
    Clip& buttons() const;
    void armButtons();
    void askForSkip();
    void finish(By by);

    Play& play_;
    const Solve& table_;
    QString board_, view_;
    std::function<void(By)> done_;
    std::unique_ptr<Puzzle> puzzle_;
};
