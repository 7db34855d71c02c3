#include "engine/bag.h"

#include <cmath>

#include "engine/play.h"

static constexpr int slots = 34;
static constexpr double spacing = 78, windowHeight = 580;
static const QRectF marker(-12, -12, 24, 24);  ///< of a thing: what must touch the spot it is dropped on

// The strip lies along x and stands turned by a quarter, so that it runs down the screen.
static constexpr double upright = -90;

Clip& Bag::container() const { return play_.scene()["mcContent.mcContainer"]; }
Clip& Bag::cell(int slot) const {
    return container()[Name("inventoryUI.MinvUI.cell" + QString::number(slot + 1))];
}
QPointF Bag::home(int slot) const { return {7 + spacing * (slot + 1), 55}; }

void Bag::build() {
    Library& library = play_.host().library();
    container()["inventoryUI"].clear();
    container()["inventoryUI"].add(play_.host().getClass("MinvUI"));
    for (const ClipPointer& old : slots_) old->remove();
    slots_.clear();
    shown_.assign(slots, 0);
    for (int slot = 0; slot < slots; ++slot) {
        const auto clip =
            std::make_shared<Clip>(library, library.symbol("inventoryslot"), 'i' + QString::number(slot + 1));
        clip->set({.x = home(slot).x(), .y = home(slot).y(), .rotation = upright});
        clip->setInput(Input::self);
        clip->hide();
        clip->on(Touch::press, "bag", [this, slot](const Finger& finger) { press(slot, finger); });
        clip->on(Touch::out, "bag", [this, slot] { showName(slot, {0}); });
        container().add(clip);
        slots_.push_back(clip);
        cell(slot)["mc"].hide();
    }
    play_.scene().on(Touch::release, "bag", [this] { release(); });
    play_.scene().on(Touch::leave, "bag", [this] { letGo(); });
    buildScrollbar();
    show();
}

void Bag::show() {
    std::vector<Item> items = play_.state().items();
    if (roomForNew_) items.insert(items.begin(), Item{0});
    items.resize(slots, Item{0});
    for (int slot = 0; slot < slots; ++slot) showThing(slot, items[size_t(slot)]);
    if (scrolled_ > scrollRange()) scrollTo(scrolled_, 500);  // it has become shorter
}

void Bag::showThing(int slot, Item item) {
    Clip& clip = *slots_[size_t(slot)];
    clip.show(item.id && item != lent_);
    // Nobody scrolls through empty cells: beyond the things there is one window of them, no more.
    cell(slot).show(slot < 7 || slot <= int(play_.state().items().size()));
    if (std::exchange(shown_[size_t(slot)], item.id) == item.id) return;
    const auto& lookedAt = play_.table().lookedAt;
    cell(slot)["mc"].show(
        std::any_of(lookedAt.begin(), lookedAt.end(), [&](const auto& row) { return row.first == item; }));
    clip["picture"].clear();
    if (item.id) clip["picture"].add(play_.host().library().create(Name("item" + QString::number(item.id))));
}

void Bag::showName(int slot, Item item) {
    Clip& box = cell(slot)["txt_mc"];
    box.goTo(item.id ? "open" : "closed");
    if (item.id) box["txt_mc1.txtObject"].setTextKey(Name("item." + QString::number(item.id)));
}

int Bag::slotOf(Item item) const {
    for (int slot = 0; slot < slots; ++slot)
        if (shown_[size_t(slot)] == item.id) return slot;
    return -1;
}

// ---------------------------------------------------------------- the finger

void Bag::press(int slot, const Finger& finger) {
    play_.hinter.clear();
    const Item item{shown_[size_t(slot)]};
    for (const auto& [looked, view] : play_.table().lookedAt)
        if (looked == item) {
            if (play_.overlay.label() == view.text() || !play_.guide.mayLeave()) return;
            return play_.overlay.open(view);
        }
    showName(slot, item);
    drag(slot, finger);
}

/// The thing itself follows the finger, above everything.
void Bag::drag(int slot, const Finger& finger) {
    if (dragged_) letGo();
    dragged_ = Dragged{slot, {shown_[size_t(slot)]}};
    cell(slot)["Btninv"].glow(QColor(0xf2ca7f));
    const ClipPointer clip = slots_[size_t(slot)];
    const QPointF at = clip->placeOnCanvas().map(QPointF());
    play_.scene().add(clip);
    clip->set({.x = at.x(), .y = at.y(), .rotation = 0});
    clip->startDrag(finger);
    watch_ = play_.everyFrame([this] { watchZones(); });
}

/// Beyond the picture's edge, and over the buttons, a thing returns by itself.
void Bag::watchZones() {
    const ClipPointer& clip = slots_[size_t(dragged_->slot)];
    const QRectF middle = clip->placeOnCanvas().mapRect(marker);
    for (const char* zone : {"hit1", "hit2", "hit3", "hit4"})
        if (play_.display.hud()[zone].boxOnCanvas().intersects(middle)) return letGo();
}

void Bag::release() {
    if (!dragged_) return;
    const Item item = dragged_->item;
    const QRectF middle = slots_[size_t(dragged_->slot)]->placeOnCanvas().mapRect(marker);
    letGo();
    StepPlayer* target = play_.overlay.isOpen() ? play_.overlay.whoWants(item, middle)
                                                : play_.roomPicture.whoWants(item, middle);
    if (!target) return;
    target->use();
    show();
}

void Bag::letGo() {
    if (!dragged_) return;
    const int slot = std::exchange(dragged_, {})->slot;
    play_.cancel(watch_);
    const ClipPointer clip = slots_[size_t(slot)];
    clip->stopDrag();
    showName(slot, {0});
    cell(slot)["Btninv"].glow({});
    container().add(clip);
    clip->set({.x = home(slot).x(), .y = home(slot).y(), .rotation = upright});
}

// ---------------------------------------------------------------- a new thing

void Bag::pickUp(Clip& thing, Item item, Action taken) {
    if (roomForNew_) return;
    letGo();
    play_.hinter.clear();
    play_.sounds.play("Minventory");
    const QPointF from = thing.boxOnCanvas().center();
    thing.hide();
    roomForNew_ = true;
    scrollTo(0, 0);
    show();

    Clip& flying = play_.scene()["_tween12"];
    const QPointF middle = play_.scene()["p_mc"].placeOnCanvas().map(QPointF());
    const QPointF to = play_.scene()["pobjMc"].placeOnCanvas().map(QPointF());
    flying["oc"].clear();
    flying["oc"].add(play_.host().library().create(Name("item" + QString::number(item.id))));
    flying["invboxm"].clear();
    flying["invboxm"].add(play_.host().getClass("invtweenbox"))["txtObject1"].setTextKey(
        Name("item." + QString::number(item.id)));
    flying["invboxm"].show();
    flying.set({.x = from.x(), .y = from.y(), .scaleX = 1, .scaleY = 1});
    flying.show();
    flying.tween({.x = middle.x(), .y = middle.y()}, 500);
    play_.sounds.play("Mobjnappear");

    play_.after(1800, [this, item, taken = std::move(taken), lock = play_.lockInput(), to]() mutable {
        Clip& clip = play_.scene()["_tween12"];
        play_.sounds.play("Mitemcollect");
        clip["invboxm"].hide();
        clip.tween({.x = to.x(), .y = to.y(), .scaleX = 0.3, .scaleY = 0.3}, 400,
                   [this, item, taken = std::move(taken), lock = std::move(lock)]() mutable {
                       play_.scene()["_tween12"].hide();
                       roomForNew_ = false;
                       play_.state().take(item);
                       show();
                       play_.score();
                       lock.reset();
                       taken();
                   });
    });
}

// ---------------------------------------------------------------- scrolling

/// How far the strip can move up until its last cell stands in the window.
double Bag::scrollRange() const {
    const double length = spacing * double(std::max<size_t>(7, play_.state().items().size() + 1));
    return std::max(0.0, length - windowHeight);
}

void Bag::scrollTo(double pixels, int milliseconds) {
    const double range = scrollRange();
    scrolled_ = std::clamp(pixels, 0.0, range);
    const Look look{.y = top_ - std::round(scrolled_)};
    if (milliseconds)
        container().tween(
            look, milliseconds, [this] { play_.hinter.scrolled(); }, QEasingCurve::OutExpo);
    else
        container().set(look);
    Clip& bar = play_.scene()["_mcScrollbar"];
    bar["handle"].set(
        {.x = bar["track"].x(), .y = bar["track"].y() + (range > 0 ? handleWay() * scrolled_ / range : 0)});
}

double Bag::handleWay() const {
    Clip& bar = play_.scene()["_mcScrollbar"];
    return bar["track"].box().height() - bar["handle"].box().height();
}

void Bag::buildScrollbar() {
    top_ = container().y();
    Clip& bar = play_.scene()["_mcScrollbar"];
    const auto step = [this](int cells) {
        play_.sounds.play("Marrowsnd");
        scrollTo(scrolled_ + cells * spacing, 500);
    };
    bar["mcUpLeft"].on(Touch::press, "scroll", [step] { step(-3); });
    bar["mcDownRight"].on(Touch::press, "scroll", [step] { step(3); });
    bar["handle"].on(Touch::press, "scroll", [this](const Finger& finger) {
        finger.target.startDrag(finger);
        play_.cancel(gripped_);
        gripped_ = play_.everyFrame([this] { followHandle(); });
    });
    const auto letGoOfHandle = [this] {
        if (!gripped_) return;
        play_.cancel(std::exchange(gripped_, 0));
        play_.scene()["_mcScrollbar.handle"].stopDrag();
    };
    play_.scene().on(Touch::release, "scroll", letGoOfHandle);
    play_.scene().on(Touch::leave, "scroll", letGoOfHandle);
}

void Bag::followHandle() {
    Clip& bar = play_.scene()["_mcScrollbar"];
    scrollTo((bar["handle"].y() - bar["track"].y()) / handleWay() * scrollRange(), 0);
}

// ---------------------------------------------------------------- hints

QPointF Bag::place(Item item) const {
    const int slot = slotOf(item);
    return slot < 0 ? QPointF() : slots_[size_t(slot)]->placeOnCanvas().map(QPointF());
}

int Bag::outOfSight(Item item) const {
    const QRectF window = play_.scene()["mcContent.window"].boxOnCanvas();
    const double y = place(item).y();
    return y < window.top() ? -1 : y > window.bottom() ? 1 : 0;
}

void Bag::mark(Item item) {
    unmark();
    if (const int slot = slotOf(item); slot >= 0) cell(slot).playFrom(2);
}

void Bag::unmark() {
    for (int slot = 0; slot < slots; ++slot) cell(slot).goTo(1);
}
