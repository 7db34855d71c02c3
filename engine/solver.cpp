#include "engine/solver.h"

#include "engine/glow.h"
#include "engine/play.h"

static constexpr int pressed = 100;  ///< milliseconds that a pressed button glows

Solver::Solver(Play& play, const Solve& table, QString board, std::function<void(By)> done)
    : play_(play),
      table_(table),
      board_(std::move(board)),
      done_(std::move(done)),
      puzzle_(table.puzzle(*this)) {}

Clip& Solver::board() {
    Clip* board = play_.scene().find(board_);
    return board ? *board : play_.scene().library().nowhere();
}

void Solver::playLevelSound(const Name& key) { play_.sounds.playLevel(key); }

InputLock Solver::lockInput() { return play_.lockInput(); }

void Solver::deal() {
    if (table_.bar && table_.ready.isTrue(play_.state())) armButtons(*table_.bar);
    showSlide();
    puzzle_->deal();
}

void Solver::showSolved() { puzzle_->showSolved(); }

void Solver::armButtons(const Solve::Bar& bar) {
    Clip& buttons = play_.overlay.clip()[bar.clip];
    buttons.goTo(2);
    buttons.show();
    const auto arm = [&](const Name& name, const Action& action) {
        buttons[name].on(Touch::click, "press", [self = shared_from_this(), path = bar.clip, name, action] {
            Clip& button = self->play_.overlay.clip()[path][name];
            self->play_.sounds.play("Marrowsnd");
            button.glow(brassGlow);
            button.after(pressed, [&button, action] {
                button.glow({});
                action();
            });
        });
    };
    arm("resetbutton", [this] { puzzle_->deal(); });
    arm("skipbutton", [this, id = bar.skip] { askForSkip(id); });
    arm("hintbutton", [this, text = bar.hint] { play_.hinter.showText(text); });
}

void Solver::askForSkip(int id) {
    const int level = play_.table().number;
    const Granted granted = [self = weak_from_this()](bool yes) {
        if (const auto solver = self.lock(); solver && yes) solver->finish(By::skip);
    };
    if (play_.host().isSkipPaid(QString::number(level) + QString::number(id)))
        play_.host().reduceSkip(granted, level, id);
    else
        play_.host().deductSkipPuzzleCoins(granted, level, id);
}

void Solver::textWasRead(int text) {
    if (!table_.bar || !table_.bar->slideShown || text == table_.bar->hint) return;
    play_.state().set(*table_.bar->slideShown, 1);
    showSlide();
}

void Solver::showSlide() {
    if (table_.bar && table_.bar->slideShown)
        play_.overlay.clip()[table_.bar->slide].show(play_.state()[*table_.bar->slideShown] >= 1 ||
                                                     play_.guide.guiding());
}

/// The puzzle's own movement is still ending: what comes next waits for it.
void Solver::finish(By by) {
    if (!done_) return;  // skipped while the last move was still ending, or the other way round
    if (table_.bar) play_.overlay.clip()[table_.bar->clip].hide();
    if (table_.bar && table_.bar->slideShown) play_.overlay.clip()[table_.bar->slide].hide();
    play_.after(pressed, [by, done = std::exchange(done_, {}), lock = lockInput()] { done(by); });
}
