#include "engine/guide.h"

#include "engine/play.h"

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
        if (table->offered.isTrue(state) && !pages().shown()) turnTo(offer);
        return;
    }
    if (table->learned.isTrue(state)) return finish();
    const bool lesson = play_.overlay.label() == table->lessonView.text() && table->lessonDue.isTrue(state) &&
                        !state[table->lesson];
    const bool inLesson = pages().frame() >= lessonFirst;  // who leaves the puzzle hears it again there
    if (!pages().shown() || lesson != inLesson) turnTo(lesson ? lessonFirst : guided);
}

void Guide::shut() {
    if (!play_.table().tutorial || !pages().shown()) return;  // the dark may be another's
    pages().hide();
    play_.scene()["tp"].hide();
}

void Guide::turnTo(int page) {
    Clip& pages = this->pages();
    pages.goTo(page);
    pages.show();
    play_.scene()["tp"].show(page != guided && page < lessonFirst);  // the room waits
    const auto on = [&](const char* button, Action action) {
        if (Clip* clip = pages.find(button)) clip->on(Touch::press, "page", std::move(action));
    };
    const auto turn = [this](int to) {
        return [this, to] {
            play_.sounds.play("arrowsnd");
            turnTo(to);
        };
    };
    on("btnclose", [this] { next(); });
    on("yesbtn", page == offer ? Action(turn(2)) : Action([this] {
           end();
           play_.goOn();
       }));
    on("nobtn", page == offer ? Action([this] {
           end();
           play_.goOn();
       })
                              : Action(turn(guided)));
    on("skip", [this, turn] {
        play_.hinter.clear();
        turn(askSkip)();
    });
}

void Guide::next() {
    const int page = pages().frame();
    play_.sounds.play("arrowsnd");
    if (page == lessonLast) {
        play_.state().set(play_.table().tutorial->lesson, 1);
        return turnTo(guided);
    }
    if (page == 10) {
        play_.state().set(toturial1, 1);
        turnTo(guided);
        return play_.goOn();
    }
    turnTo(page == 6 ? 9 : page + 1);
}

void Guide::end() {
    play_.sounds.play("arrowsnd");
    for (const Variable flag : {toturial1, toturial2, toturial4}) play_.state().set(flag, 1);
    shut();
    play_.hinter.clear();
    if (StepPlayer* steps = play_.pictures().withHelp()) steps->showHelp();
}

void Guide::finish() {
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

/// The next hint comes at once after a deed, and again after a while of doing nothing.
void Guide::tick() {
    constexpr int patience = 6;  // seconds
    if (!guiding() || !play_.state()[task1]) return;
    const bool atRest =
        !play_.scene().inputLocked() && !play_.stories.begin() && !play_.objectives.listOpen();
    if (play_.hinter.showing() || !atRest || pages().frame() != guided || wait_-- > 0) return;
    play_.hinter.guide();
    wait_ = patience;
}
