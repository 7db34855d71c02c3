#include "engine/bag.h"

#include "engine/glow.h"
#include "engine/play.h"

static constexpr int slots = 34;
static constexpr double spacing = 78;

// The strip is drawn along x and rotated by a quarter turn, so that it runs down the screen. This angle turns
// the items in it upright again.
static constexpr double upright = -90;

static constexpr int flightHome = 300;  ///< milliseconds

QRectF Bag::reach(QPointF at, bool anyCorner) {
    const double size = anyCorner ? spacing : 24;
    return {at.x() - size / 2, at.y() - size / 2, size, size};
}

Clip& Bag::container() const { return play_.scene()["mcContent.mcContainer"]; }
Clip& Bag::cell(int slot) const {
    return container()[Name("inventoryUI.MinvUI.cell" + QString::number(slot + 1))];
}
QPointF Bag::home(int slot) const { return {7 + spacing * (slot + 1), 55}; }
double Bag::pitch() const { return spacing * container().scaleX(); }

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
    play_.scene().on(Touch::release, "bag", [this](const Finger& finger) { release(finger); });
    play_.scene().on(Touch::leave, "bag", [this] { letGo(); });
    scrollbar_.build(pitch());
    show();
}

void Bag::show() {
    std::vector<Item> items = play_.state().items();
    if (roomForNew_) items.insert(items.begin(), Item{0});
    items.resize(slots, Item{0});
    for (int slot = 0; slot < slots; ++slot) showItem(slot, items[size_t(slot)]);
    scrollbar_.fit(play_.state().items().size());
}

void Bag::showItem(int slot, Item item) {
    Clip& clip = *slots_[size_t(slot)];
    clip.show(item.id && item != lent_);
    // Empty cells only fill the window, so that nobody scrolls through them.
    const bool inWindow = slot * pitch() < scrollbar_.windowHeight() - 1;
    cell(slot).show(inWindow || slot < int(play_.state().items().size()));
    cell(slot)["mc"].show(item != lent_ && play_.rules().lookedAt(item));
    if (std::exchange(shown_[size_t(slot)], item.id) == item.id) return;
    clip["picture"].clear();
    if (item.id) clip["picture"].add(play_.host().library().create(Name("item" + QString::number(item.id))));
}

void Bag::showName(int slot, Item item) {
    Clip& box = cell(slot)["txt_mc"];
    box.goTo(item.id ? "open" : "closed");
    if (item.id) box["txt_mc1.txtmc.txtObject1"].setTextKey(Name("item." + QString::number(item.id)));
}

int Bag::slotOf(Item item) const {
    for (int slot = 0; slot < slots; ++slot)
        if (shown_[size_t(slot)] == item.id) return slot;
    return -1;
}

// ---------------------------------------------------------------- the finger

void Bag::press(int slot, const Finger& finger) {
    letGo();
    play_.hinter.clear();
    const Item item{shown_[size_t(slot)]};
    showName(slot, item);
    cell(slot)["Btninv"].glow(brassGlow);
    if (const LookedAt* row = play_.rules().lookedAt(item))
        look(slot, *row);
    else
        drag(slot, finger);
}

/// The name stays for a moment after the press: nobody can read it while a finger covers it.
void Bag::look(int slot, const LookedAt& row) {
    cell(slot).after(500, [this, slot] {
        showName(slot, {0});
        cell(slot)["Btninv"].glow({});
    });
    open(row);
}

void Bag::open(const LookedAt& row) {
    if (play_.overlay.label() == row.view.text() || !play_.guide.mayLeave()) return;
    if (!row.room.isEmpty()) play_.goTo(row.room);
    play_.overlay.open(row.view);
}

/// The item follows the finger, above everything else.
void Bag::drag(int slot, const Finger& finger) {
    dragged_ = Dragged{slot, {shown_[size_t(slot)]}};
    const ClipPointer clip = slots_[size_t(slot)];
    const QPointF at = clip->transformOnCanvas().map(QPointF());
    const double size = container().scaleX();
    play_.scene().add(clip);
    clip->set({.x = at.x(), .y = at.y(), .scaleX = size, .scaleY = size, .rotation = 0});
    clip->startDrag(finger);
    watch_ = play_.everyFrame([this] { watchZones(); });
}

/// An item that is dragged over the buttons, or beyond the picture's edge, flies back by itself.
void Bag::watchZones() {
    const QRectF middle = reach(positionOf(dragged_->item));
    for (const char* zone : {"hit1", "hit2", "hit3", "hit4"})
        if (play_.display.hud()[zone].boxOnCanvas().intersects(middle)) return flyBack(endDrag());
}

void Bag::release(const Finger& finger) {
    if (!dragged_) return pulled(finger);
    const Item item = dragged_->item;
    const QPointF at = positionOf(item);
    const int slot = endDrag();
    slots_[size_t(slot)]->setInput(Input::none);  // what lies under the item answers
    if (isOver(at))
        meet(item, itemAt(at));
    else if (!play_.pictures().drop(item, at) && !play_.roomPicture.bring(item, at)) {
        play_.pictures().rejectItem(at);
        if (!meet(item, play_.pictures().itemAt(at))) return flyBack(slot);
    }
    putBack(slot);
    show();
}

/// An item that can be looked at opens as soon as it is pressed. If the player then drags it out of the
/// strip, the open view says what is needed there.
void Bag::pulled(const Finger& finger) {
    const auto item = itemAt(finger.from);
    const LookedAt* row = item ? play_.rules().lookedAt(*item) : nullptr;
    if (row && play_.overlay.label() == row->view.text() && isOver(finger.from) && !isOver(finger.at))
        play_.pictures().rejectItem();
}

bool Bag::isOver(QPointF at) const { return play_.scene()["mcContent.window"].boxOnCanvas().contains(at); }

std::optional<Item> Bag::itemAt(QPointF at) const {
    for (int slot = 0; slot < slots; ++slot)
        if (shown_[size_t(slot)] && cell(slot).boxOnCanvas().contains(at)) return Item{shown_[size_t(slot)]};
    return {};
}

/// If two items belong together, opens the view in which they are used, or says why it can't be opened yet.
bool Bag::meet(Item item, std::optional<Item> other) {
    const LookedAt* row = other ? play_.rules().lookedAtWith(*other, item) : nullptr;
    if (!row) return false;
    const bool held = play_.state().holds(row->item);
    if (held && play_.rules().lookedAt(row->item) == row) {
        open(*row);
        if (!play_.pictures().asksFor(item)) play_.pictures().rejectItem();  // not needed there now
        return true;
    }
    // The row may belong to a third item, which the player may not have found yet.
    const bool known = held || row->item == *other;
    if (known && !row->early.isEmpty()) play_.display.say(row->early);
    return false;
}

void Bag::letGo() {
    if (dragged_) putBack(endDrag());
    if (flying_) putBack(*flying_);
}

int Bag::endDrag() {
    const int slot = std::exchange(dragged_, {})->slot;
    play_.cancel(watch_);
    slots_[size_t(slot)]->stopDrag();
    showName(slot, {0});
    cell(slot)["Btninv"].glow({});
    return slot;
}

/// Sends an item back to the strip, because it can't be used where it is.
void Bag::flyBack(int slot) {
    play_.sounds.play("Mrefused");
    flying_ = slot;
    Clip& clip = *slots_[size_t(slot)];
    clip.setInput(Input::none);
    const QPointF to = container().transformOnCanvas().map(home(slot));
    clip.tween({.x = to.x(), .y = to.y()}, flightHome, [this, slot] {
        if (flying_ == slot) putBack(slot);
    });
}

void Bag::putBack(int slot) {
    flying_.reset();
    const ClipPointer clip = slots_[size_t(slot)];
    clip->setInput(Input::self);
    container().add(clip);
    clip->set({.x = home(slot).x(), .y = home(slot).y(), .scaleX = 1, .scaleY = 1, .rotation = upright});
}

// ---------------------------------------------------------------- a new item

void Bag::pickUp(Clip& clip, Item item, QPointF finger, Action taken) {
    if (roomForNew_) return;
    letGo();
    sparkle(finger);
    play_.hinter.clear();
    play_.sounds.play("Minventory");
    present(item, clip.boxOnCanvas().center());
    clip.hide();
    roomForNew_ = true;
    scrollbar_.toTop();
    show();

    const auto landed = [this, item, taken = std::move(taken)] {
        roomForNew_ = false;
        play_.state().take(item);
        show();
        taken();
    };
    constexpr int admired = 1800;
    const auto fly = std::make_shared<Action>([this, landed, lock = play_.lockInput()]() mutable {
        flyIn([landed, lock = std::move(lock)]() mutable {
            lock.reset();
            landed();
        });
    });
    afterLook_ = fly;
    look_ = play_.after(admired, [fly] { (*fly)(); });
}

void Bag::seen() {
    const auto fly = afterLook_.lock();
    if (!fly) return;
    play_.cancel(look_);
    (*fly)();
}

void Bag::sparkle(QPointF at) {
    constexpr int shining = 150;  // milliseconds
    const ClipPointer spark = play_.host().getClass("hitspark");
    play_.scene().add(spark).set({.x = at.x(), .y = at.y()});
    spark->setInput(Input::none);
    spark->after(shining, [spark = spark.get()] { spark->remove(); });
}

/// Shows a new item in the middle of the screen, with its name, and darkens everything else.
void Bag::present(Item item, QPointF from) {
    Clip& flying = play_.scene()["_tween12"];
    const QString id = QString::number(item.id);
    flying["oc"].clear();
    flying["oc"].add(play_.host().library().create(Name("item" + id)));
    flying["invboxm"].clear();
    flying["invboxm"].add(play_.host().getClass("invtweenbox"))["txtObject1"].setTextKey(Name("item." + id));
    flying["invboxm"].show();
    flying.set({.x = from.x(), .y = from.y(), .scaleX = 1, .scaleY = 1});
    flying.show();
    const QPointF middle = play_.scene()["p_mc"].transformOnCanvas().map(QPointF());
    flying.tween({.x = middle.x(), .y = middle.y()}, 500);
    play_.sounds.play("Mobjnappear");

    Clip& dark = play_.scene()["tp"];
    dark.set({.alpha = 0});
    dark.show();
    dark.tween({.alpha = 1}, 300);
}

void Bag::flyIn(Action landed) {
    play_.sounds.play("Mitemcollect");
    Clip& flying = play_.scene()["_tween12"];
    flying["invboxm"].hide();
    play_.scene()["tp"].tween({.alpha = 0}, 300);
    const QPointF to = play_.scene()["pobjMc"].transformOnCanvas().map(QPointF());
    flying.tween(
        {.x = to.x(), .y = to.y(), .scaleX = 0.3, .scaleY = 0.3}, 400, [this, landed = std::move(landed)] {
            play_.scene()["_tween12"].hide();
            play_.scene()["tp"].hide();
            play_.scene()["tp"].set({.alpha = 1});
            landed();
        });
}

// ---------------------------------------------------------------- hints

QPointF Bag::positionOf(Item item) const {
    const int slot = slotOf(item);
    return slot < 0 ? QPointF() : slots_[size_t(slot)]->transformOnCanvas().map(QPointF());
}

int Bag::outOfSight(Item item) const {
    const QRectF window = play_.scene()["mcContent.window"].boxOnCanvas();
    const double y = positionOf(item).y();
    return y < window.top() ? -1 : y > window.bottom() ? 1 : 0;
}

void Bag::mark(Item item) {
    unmark();
    if (const int slot = slotOf(item); slot >= 0) cell(slot).playFrom(2);
}

void Bag::unmark() {
    for (int slot = 0; slot < slots; ++slot) cell(slot).goTo(1);
}
