#include "engine/puzzlerunner.h"

#include "engine/glow.h"
#include "engine/play.h"

static constexpr int pressed = 100;  ///< milliseconds that a pressed button glows

PuzzleRunner::PuzzleRunner(
    Play& play, const Solve& table, QString board, QString view, std::function<void(By)> done)
    : play_(play),
      table_(table),
      board_(std::move(board)),
      view_(std::move(view)),
      done_(std::move(done)),
      puzzle_(table.puzzle(*this)) {}

Clip& PuzzleRunner::board() {
    Clip* board = board_.isEmpty() ? &play_.scene() : play_.scene().find(board_);
    return board ? *board : play_.scene().library().nowhere();
}

bool PuzzleRunner::inSight() const { return !view_.isEmpty() || !play_.overlay.isOpen(); }

void PuzzleRunner::playLevelSound(const Name& key) { play_.sounds.playLevel(key); }

void PuzzleRunner::say(const Name& message) { play_.display.say(message); }

/// A hasty press must neither close the words unread nor start the next try.
void PuzzleRunner::ignorePressesBriefly() { play_.scene().ignorePressesBriefly(); }

void PuzzleRunner::playRefusal() { play_.sounds.play("Mrefused"); }

InputLock PuzzleRunner::lockInput() { return play_.lockInput(); }

void PuzzleRunner::deal() {
    if (table_.bar && table_.ready.isTrue(play_.state())) armButtons();
    puzzle_->deal();
}

void PuzzleRunner::showSolved() {
    puzzle_->showSolved();
    puzzle_->end();
}

/// A puzzle that fills the screen uses the shared toolbar; one in a view has its own buttons.
Clip& PuzzleRunner::buttons() const {
    return table_.bar->clip.isEmpty() ? play_.display.toolbar()
                                      : play_.scene()[Name(view_)][table_.bar->clip];
}

void PuzzleRunner::armButtons() {
    const bool own = !table_.bar->clip.isEmpty();
    if (own) buttons().goTo(2);
    buttons().show();
    const auto arm = [this](const Name& name, const Action& action) {
        buttons()[name].on(Touch::click, "press", [self = shared_from_this(), name, action] {
            Clip& button = self->buttons()[name];
            self->play_.sounds.play("Marrowsnd");
            self->play_.hinter.clear();
            button.glow(brassGlow);
            button.after(pressed, [self, &button, action] {
                button.glow({});
                if (self->board().exists()) action();  // the player may have left the puzzle
            });
        });
    };
    arm(own ? "resetbutton" : "resetbtn", [this] { puzzle_->startOver(); });
    arm(own ? "skipbutton" : "skipbtn", [this] { askForSkip(); });
    const Name rules = own ? "hintbutton" : "identy";
    arm(rules, [this] { play_.hinter.showText(table_.bar->explains); });
    beckon(buttons()[rules]);
}

/// A solved puzzle isn't sold any more: it only has to finish its last movement. A puzzle that is right but
/// still needs a press, such as on its handle, can be skipped.
void PuzzleRunner::askForSkip() {
    if (!done_ || (isRight() && !puzzle_->next())) return;
    const Granted granted = whileAlive([this](bool yes) {
        if (yes) finish(By::skip);
    });
    play_.host().deductSkipPuzzleCoins(granted, table_.bar->skip);
}

/// Calls `done_`, which deletes the puzzle, a little later: the puzzle's own code and its last movement must
/// have ended by then.
void PuzzleRunner::finish(By by) {
    if (!done_) return;  // already done: solved and skipped at the same moment
    if (by == By::skip) puzzle_->showSolved();
    if (table_.bar && !table_.bar->clip.isEmpty()) buttons().hide();
    puzzle_->end();
    play_.after(pressed, [by, done = std::exchange(done_, {}), lock = lockInput()] { done(by); });
}
