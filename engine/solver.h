#pragma once
#include "engine/steps.h"

class Play;

/// A puzzle under way: deals it, arms the buttons beside it, and says when it was solved or its solution paid
/// for.
class Solver : public PuzzlePlace, public std::enable_shared_from_this<Solver>, Presence {
public:
    enum class By { player, skip };

    /// `board` is the path of the puzzle's clip, from the scene on, and `view` that of the view around it.
    Solver(Play& play, const Solve& table, QString board, QString view, std::function<void(By)> done);

    void deal();                                    ///< the start position; the buttons beside it answer
    void showSolved();                              ///< as it lies afterwards, where it stays in sight
    void encourage() { puzzle_->encourage(); }      ///< as Puzzle::encourage
    Clip* next() const { return puzzle_->next(); }  ///< as Puzzle::next
    bool isRight() const { return puzzle_->solved(); }

    Clip& board() override;
    bool inSight() const override;
    void playLevelSound(const Name& key) override;
    void say(const Name& message) override;
    void letBeRead() override;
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
