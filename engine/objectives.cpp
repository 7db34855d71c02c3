#include "engine/objectives.h"

#include "engine/play.h"

static constexpr int sliding = 800, reading = 2000, looking = 250;  ///< milliseconds
static constexpr double away = -900, shown = -200;

static Name text(size_t objective) { return Name("task." + QString::number(objective + 1)); }

bool Objectives::allReached() const {
    const auto& all = play_.table().objectives;
    return std::all_of(all.begin(), all.end(),
        [this](const Objective& objective) { return objective.reached.isTrue(play_.state()); });
}

void Objectives::introduce() { listWasRead_ ? announce(*play_.rules().nextObjective()) : openList(); }

// ---------------------------------------------------------------- the card

/// Tries again a little later. A card must not cover words that are still being read, or end the case while
/// an item is still flying to the bag.
void Objectives::wait() {
    play_.cancel(waiting_);
    waiting_ = play_.after(looking, [this] { play_.goOn(); });
}

void Objectives::announce(size_t objective) {
    showCard(objective, false);
    play_.after(sliding + reading, [this] {
        play_.state().set(task1, 1);
        putCardAway();
    });
}

bool Objectives::remark(size_t objective) {
    const Name& remark = play_.table().objectives[objective].remark;
    if (remark.isEmpty() || std::exchange(remarked_, objective) == objective) return false;
    play_.display.say(remark);
    return true;
}

void Objectives::tick(size_t objective) {
    if (play_.pictures().stay()) return;
    if (play_.scene().inputLocked() || play_.display.speaks() || remark(objective)) return wait();
    play_.sounds.play("tasktick");
    showCard(objective, true);
    // Input is locked only at the end of the case: otherwise the player can play on under the card.
    const InputLock lock = allReached() ? play_.lockInput() : nullptr;
    play_.after(reading, [this, objective, lock] {
        play_.state().set(play_.table().objectives[objective].state, 2);
        play_.display.showProgress();
        showNext();
    });
}

void Objectives::showCard(size_t objective, bool ticked) {
    if (!std::exchange(card_, true)) play_.hinter.clear();  // a hint bought while the card is out stays
    play_.sounds.play("taskopen");
    Clip& card = play_.scene()["taskcompl"];
    const Name& own = play_.table().objectives[objective].card;
    card["txt"].setTextKey(own.isEmpty() ? text(objective) : own);
    if (card["mpan"].children().empty()) card["mpan"].add(play_.host().getClass("taskpan"));
    card["mpan.taskpan.a1"].show(ticked);
    card["mpan.taskpan.txt"].show(ticked);
    if (!card.shown()) card.set({.x = away});
    card.show();
    card.tween({.x = shown}, sliding);
}

/// Words that came up over the card in the meantime are read first. The tick that ends the case stays longer:
/// the progress meter is full now, too.
void Objectives::showNext() {
    const auto next = play_.rules().nextObjective();
    if (!next && play_.rules().due(play_.place()).place.text() == "cong")
        return void(play_.after(reading, [this, lock = play_.lockInput()] { putCardAway(); }));
    if (!next) return putCardAway();
    if (play_.display.speaks()) return void(play_.after(looking, [this] { showNext(); }));
    showCard(*next, false);
    play_.after(reading, [this] { putCardAway(); });
}

/// Nothing waits for the card: a film or another room can begin while it still slides.
void Objectives::putCardAway() {
    card_ = false;
    play_.display.hud()["taskl"].playFrom(2);
    play_.scene()["taskcompl"].tween({.x = away}, sliding, [this] {
        if (!card_) play_.scene()["taskcompl"].hide();
    });
    play_.goOn();
}

// ---------------------------------------------------------------- the list

void Objectives::openList() {
    if (list_ || (!card_ && play_.stories.begin())) return;
    list_ = true;
    play_.hinter.clear();
    play_.sounds.playLevel("filecome");
    Clip& folder = play_.display.hud()["taskspan12"];
    folder.goTo(1);
    folder.onFrame("p1", [this] { play_.sounds.playLevel("fileopen"); });
    play_.playLocked(folder, "a1", "a2", [this] { showList(); });
}

void Objectives::showList() {
    Clip& list = play_.scene()["taskcompl12"];
    const auto& all = play_.table().objectives;
    for (size_t i = 0; i < 3; ++i) {  // the list has room for three
        Clip& line = list[Name("txt" + (i ? QString::number(i) : QString()))];
        Clip& box = list[Name("btn" + QString::number(i + 1))];
        line.show(i < all.size());
        box.show(i < all.size());
        if (i >= all.size()) continue;
        line.setTextKey(text(i));
        const Condition ticked = all[i].ticked.value_or(all[i].state >= (card_ ? 1 : 2));
        box.goTo(ticked.isTrue(play_.state()) ? 2 : 1);
    }
    list["taskclosebtn"].on(Touch::press, "close", [this] { closeList(); });
    list.show();
}

void Objectives::closeList() {
    play_.hinter.clear();
    play_.sounds.play("Mclosebtn");
    listWasRead_ = true;
    play_.scene()["taskcompl12"].hide();
    play_.playLocked(play_.display.hud()["taskspan12"], "a2", "a3", [this] {
        list_ = false;
        play_.goOn();
    });
}
