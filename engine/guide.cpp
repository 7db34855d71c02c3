#include "engine/guide.h"

#include "engine/play.h"

// The labels of the guide's pages, in order. Two other labels aren't listed: `guided` is the small page with
// the button that skips the guide, and `leave` asks for confirmation.
static const QStringList introduction{"offer", "screen", "look", "open", "take", "bag", "carry", "closer"};
static const QStringList lesson{"dials", "code", "turns", "help"};

Clip& Guide::pages() const { return play_.scene()["tutorial"]; }

bool Guide::guiding() const {
    const auto& table = play_.table().tutorial;
    return table && play_.state()[toturial1] && !play_.state()[toturial2] &&
           play_.scene().label() == table->room.text();
}

bool Guide::helpIsFree() const { return play_.table().tutorial && !play_.state()[toturial4]; }

bool Guide::mayLeave() const { return !guiding() || !play_.hinter.somethingToDoHere(); }

void Guide::proceed() {
    const auto& table = play_.table().tutorial;
    const State& state = play_.state();
    if (!table) return;
    wait_ = 0;
    if (play_.scene().label() != table->room.text() || state[toturial2]) return shut();
    if (!state[toturial1]) {
        if (table->offered.isTrue(state) && !pages().shown()) turnTo(introduction.first());
        return;
    }
    if (table->learned.isTrue(state)) return complete();
    const bool lessonDue = play_.overlay.label() == table->lessonView.text() &&
                           table->lessonDue.isTrue(state) && !state[table->lesson];
    // If the player leaves the puzzle during the lesson, the lesson starts again there next time.
    const bool inLesson = lesson.contains(pages().label());
    if (!pages().shown() || lessonDue != inLesson) turnTo(lessonDue ? lesson.first() : "guided");
}

void Guide::shut() {
    if (!play_.table().tutorial || !pages().shown()) return;  // something else may have darkened the screen
    pages().hide();
    play_.scene()["tp"].hide();
}

void Guide::turnTo(const Name& page) {
    Clip& pages = this->pages();
    pages.goTo(page);
    pages.show();
    play_.scene()["tp"].show(page.text() != "guided" && !lesson.contains(page.text()));  // darkens the room
    const auto on = [&](const char* button, Action action) {
        if (Clip* clip = pages.find(button)) clip->on(Touch::press, "page", std::move(action));
    };
    const Action decline = [this] {
        skip();
        play_.goOn();
    };
    const auto turn = [this](const char* to) {
        return [this, to] {
            play_.sounds.play("arrowsnd");
            turnTo(to);
        };
    };
    const bool asksAtFirst = page.text() == introduction.first();
    on("btnclose", [this] { next(); });
    on("yesbtn", asksAtFirst ? Action([this] { next(); }) : decline);
    on("nobtn", asksAtFirst ? decline : turn("guided"));
    on("skip", [this, turn] {
        play_.hinter.clear();
        turn("leave")();
    });
}

void Guide::next() {
    play_.sounds.play("arrowsnd");
    const QString page = pages().label();
    const bool inLesson = lesson.contains(page);
    const QStringList& all = inLesson ? lesson : introduction;
    if (page != all.last()) return turnTo(all[all.indexOf(page) + 1]);
    play_.state().set(inLesson ? play_.table().tutorial->lesson : toturial1, 1);
    turnTo("guided");
    play_.goOn();
}

void Guide::skip() {
    play_.sounds.play("arrowsnd");
    for (const Variable flag : {toturial1, toturial2, toturial4}) play_.state().set(flag, 1);
    shut();
    play_.hinter.clear();
    if (const auto step = play_.pictures().withHelp()) step->showHelp();
}

void Guide::complete() {
    shut();
    for (const Variable flag : {toturial1, toturial2, play_.table().tutorial->lesson})
        play_.state().set(flag, 1);
    play_.after(600, [this] {
        Clip& last = play_.scene()["FinalTut"];
        last.show();
        const auto on = [&](const Name& button, int paid) {
            last[button].on(Touch::press, "end", [this, paid] {
                play_.sounds.play("Marrowsnd");
                play_.state().set(toturial4, paid);
                play_.scene()["FinalTut"].hide();
                play_.goOn();
            });
        };
        on("btclose", 0);
        on("btcnotclose", 1);
    });
}

/// Shows the next hint at once after a deed, and again when the player has done nothing for a while.
void Guide::tick() {
    constexpr int secondsUntilHint = 6;
    if (!guiding() || !play_.state()[task1]) return;
    const bool atRest =
        !play_.scene().inputLocked() && !play_.stories.begin() && !play_.objectives.listOpen();
    if (play_.hinter.showing() || !atRest || pages().label() != "guided" || wait_-- > 0) return;
    play_.hinter.guide();
    wait_ = secondsUntilHint;
}
