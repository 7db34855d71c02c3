#include "engine/hinter.h"

#include "engine/play.h"

static const char* const pointers[] = {
    "BGHintpath_mc", "FreeZoomHintpath_mc", "DownHintpath_mc", "InvenHintpath_mc"};

// ---------------------------------------------------------------- asking and paying

Hint Hinter::next() const { return Advice(play_.rules()).next(play_.place()); }

/// A puzzle whose answer is for sale doesn't count: the player may look for the answer elsewhere.
bool Hinter::somethingToDoHere() const {
    const Hint hint = next();
    return play_.overlay.isOpen() && hint.kind == Hint::step && !help(hint);
}

const Help* Hinter::help(const Hint& hint) const {
    const auto step = play_.pictures().stepOf(hint.picture);
    return step ? step->help() : nullptr;
}

std::optional<Item> Hinter::itemToDrag(const Hint& hint) const {
    const auto step = play_.pictures().stepOf(hint.picture);
    return step ? step->neededItem() : std::nullopt;
}

void Hinter::ask() {
    clear();
    if (play_.objectives.listOpen())
        return glow("FreeZoomHintpath_mc", play_.scene()["taskcompl12.taskclosebtn"].boxOnCanvas().center());
    const Hint hint = next();
    const bool leadsElsewhere = hint.kind == Hint::closeUp || hint.kind == Hint::item;
    leadsElsewhere || help(hint) || itemToDrag(hint) ? sell(hint) : show(hint);
}

int Hinter::paidId(const Hint& hint) const {
    const auto& own = play_.table().hintIds;
    if (hint.kind == Hint::closeUp)
        return size_t(hint.number) < own.size() ? own[size_t(hint.number)] : hint.number;
    if (hint.kind == Hint::item) return 100 + hint.number;
    return help(hint) ? help(hint)->paidId : 100 + itemToDrag(hint)->id;
}

void Hinter::sell(const Hint& hint) {
    if (play_.guide.helpIsFree()) return show(hint);
    const auto answered = play_.whileAlive([this, hint](bool granted) {
        play_.display.updateCoins();
        if (granted) show(hint);
    });
    play_.host().deductHintPuzzleCoins(answered, paidId(hint));
}

void Hinter::askForAll() {
    if (!play_.inOpenRoom() || play_.guide.guiding() || play_.objectives.listOpen()) return;
    clear();
    const auto showAll = [this] {
        if (!play_.inOpenRoom()) return;
        const std::vector<QPointF> marks = play_.roomPicture.marks();
        if (marks.empty()) return show(next());
        play_.sounds.play("Mglowsnd1");
        Clip& pointer = play_.scene()["BGHintpath_mc"];
        for (const QPointF at : marks)
            pointer.add(play_.host().getClass("MHintani_mc1")).set({.x = at.x(), .y = at.y()});
        pointer.show();
    };
    if (play_.guide.helpIsFree()) return showAll();
    play_.host().deductnewHintPuzzleCoins(play_.whileAlive([this, showAll](bool granted) {
        play_.display.updateCoins();
        if (granted) showAll();
    }));
}

/// The guide points at a view's close button instead of leaving the view, and never shows a puzzle's answer.
void Hinter::guide() {
    const Hint hint = next();
    const bool elsewhere = hint.kind == Hint::closeUp || hint.kind == Hint::item;
    if (help(hint)) return;
    show(play_.overlay.isOpen() && elsewhere ? goBack() : hint);
}

// ---------------------------------------------------------------- showing

void Hinter::show(const Hint& hint) {
    switch (hint.kind) {
        case Hint::nothing:
            return;
        case Hint::step:
            return showStep(hint);
        case Hint::item:
            return showItem({hint.number});
        case Hint::way:
            if (play_.overlay.isOpen()) play_.overlay.closeAndContinue();
            return glowInRoom(hint.clip);
        case Hint::back: {
            const Clip& button = play_.overlay.isOpen() ? play_.overlay.closeButton() : play_.scene()["butt"];
            return glow("DownHintpath_mc", button.boxOnCanvas().center());
        }
        case Hint::closeUp: {
            const bool leaves = play_.overlay.isOpen();
            play_.sounds.play("Marrowsnd");
            const Name& room = play_.rules().roomOf(closeUpLabel(hint.number))->scene;
            if (leaves && play_.scene().label() == room.text()) play_.overlay.closeAndContinue();
            play_.goTo(room);
            if (leaves) play_.sounds.playMusic();
            return glowInRoom(spotOf(hint.number));
        }
    }
}

void Hinter::showStep(const Hint& hint) {
    const auto step = play_.pictures().stepOf(hint.picture);
    if (!step) return;  // the player has left meanwhile
    if (const Help* help = step->help())
        showText(help->text);
    else if (const auto item = step->neededItem())
        showItem(*item, step->spot());
    else
        glow("FreeZoomHintpath_mc", step->spot());
}

void Hinter::showItem(Item item, std::optional<QPointF> target) {
    sought_ = {item, target};
    if (const int where = play_.bag.outOfSight(item)) {
        const Clip& arrow = play_.scene()["_mcScrollbar"][where < 0 ? "mcUpLeft" : "mcDownRight"];
        return glow("InvenHintpath_mc", arrow.boxOnCanvas().center());
    }
    play_.bag.mark(item);
    if (target)
        moveHand(play_.bag.positionOf(item), *target);
    else
        glow("InvenHintpath_mc", play_.bag.positionOf(item));
}

/// The guide's hints stay: they end only when the player has followed them.
void Hinter::scrolling() {
    if (!sought_ && !play_.guide.guiding()) clearPointers();
}

void Hinter::scrolled() {
    if (!sought_) return;
    const auto [item, target] = *sought_;
    clearPointers();
    showItem(item, target);
}

/// If closing a view has started a film in the room, the glow appears after the film.
void Hinter::glowInRoom(const Name& clip) {
    constexpr int looking = 100;  // milliseconds
    if (play_.scene().inputLocked())
        later_ = play_.after(looking, [this, clip] { glowInRoom(clip); });
    else
        glow("BGHintpath_mc", play_.scene()[clip].boxOnCanvas().center());
}

void Hinter::glow(const Name& pointer, QPointF at) {
    play_.sounds.play("Mglowsnd1");
    play_.scene()[pointer].clear();
    play_.scene()[pointer].add(play_.host().getClass("MHintani_mc2")).set({.x = at.x(), .y = at.y()});
    play_.scene()[pointer].show();
}

/// Moves a hand from the item to where it is needed. The player needn't wait for the hand: pressing the item
/// ends the hint.
void Hinter::moveHand(QPointF from, QPointF to, int times) {
    play_.sounds.play("Mglowsnd2");
    Clip& pointer = play_.scene()["InvenHintpath_mc"];
    pointer.clear();
    pointer.add(play_.host().getClass("MHintani_mc1")).set({.x = to.x(), .y = to.y()});
    Clip& hand = pointer.add(play_.host().getClass("Hand_mc"));
    hand.set({.x = from.x(), .y = from.y()});
    pointer.show();
    constexpr int resting = 400, moving = 1000;  // milliseconds; `resting` lets the eye find the item
    hand.after(resting, [=, this, &hand] {
        hand.tween({.x = to.x(), .y = to.y()}, moving, [=, this] {
            if (times > 1)
                moveHand(from, to, times - 1);
            else
                clearPointers();
        });
    });
}

void Hinter::showText(const Name& text) {
    clear();
    play_.sounds.play("Marrowsnd");
    Clip& box = play_.scene()["mcHintContainer"];
    const Scene* scene = play_.rules().scene(play_.scene().label());
    box.goTo(Name(scene && !scene->wide ? "puzzle" : "room"));
    box["txt"].setTextKey(text.in("hint."));
    box["but"].on(Touch::press, "close", [this, text] {
        play_.sounds.play("Mclosebtn");
        play_.scene()["mcHintContainer"].hide();
        const auto step = play_.pictures().withHelp();
        if (step && step->help()->text.text() == text.text()) step->helpWasRead();
    });
    box.show();
}

void Hinter::clear() {
    clearPointers();
    play_.scene()["mcHintContainer"].hide();
    play_.display.hideMessage();
}

void Hinter::clearPointers() {
    sought_.reset();
    play_.cancel(std::exchange(later_, 0));
    for (const char* pointer : pointers) {
        play_.scene()[pointer].hide();
        play_.scene()[pointer].clear();
    }
    play_.bag.unmark();
}

bool Hinter::showing() const {
    const auto shown = [this](const char* clip) { return play_.scene()[clip].shown(); };
    return shown("mcHintContainer") || std::any_of(std::begin(pointers), std::end(pointers), shown);
}
