#pragma once
#include "engine/steps.h"

class Play;

/// A puzzle under way: deals it, arms the buttons beside it, and says when it was solved or its solution paid
/// for.
class Solver : public PuzzlePlace, public std::enable_shared_from_this<Solver> {
public:
    enum class By { player, skip };

    /// `board` is the path of the puzzle's clip, from the scene on.
    Solver(Play& play, const Solve& table, QString board, std::function<void(By)> done);

    void deal();                 ///< the start position; the buttons beside it answer
    void showSolved();           ///< as it lies afterwards, where it stays in sight
    void askForSkip(int id);     ///< free if it was paid before
    void textWasRead(int text);  ///< the paid hint leaves a picture behind that helps,
    void showSlide();            ///< and so does the guide, for as long as it guides

    Clip& board() override;
    void playLevelSound(const Name& key) override;
    InputLock lockInput() override;
    void solved() override { finish(By::player); }

private:
    void armButtons(const Solve::Bar& bar);
    void finish(By by);

    Play& play_;
    const Solve& table_;
    QString board_;
    std::function<void(By)> done_;
    std::unique_ptr<Puzzle> puzzle_;
};
