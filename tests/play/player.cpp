#include "tests/play/player.h"

#include <algorithm>

// ---------------------------------------------------------------- seeing

/// Whether this is the slot of the strip that shows the item `item:<id>`. Its picture is the symbol
/// `item<id>`.
static bool showsItem(Clip& clip, const QString& name) {
    const Clip* picture = name.startsWith("item:") ? clip.find("picture") : nullptr;
    return picture && !picture->children().empty() &&
           picture->children().front()->symbol()->name == QString(name).remove(':');
}

static void collect(Clip& clip, const QString& name, std::vector<Clip*>& found) {
    if (!clip.shown() || clip.alphaNow() <= 0.01) return;
    if (clip.name() == name || showsItem(clip, name)) found.push_back(&clip);
    for (const ClipPointer& child : clip.children()) collect(*child, name, found);
}

std::vector<Clip*> Player::all(const QString& path) const {
    std::vector<Clip*> found{&stage_.root()};
    for (const QString& name : path.split('.')) {
        std::vector<Clip*> inside;
        for (Clip* clip : found)
            for (const ClipPointer& child : clip->children()) collect(*child, name, inside);
        std::sort(inside.begin(), inside.end());
        inside.erase(std::unique(inside.begin(), inside.end()), inside.end());
        found = std::move(inside);
    }
    const QRectF canvas{QPointF(), QSizeF(Stage::size)};
    std::erase_if(found, [&](Clip* clip) { return !clip->boxOnCanvas().intersects(canvas); });
    return found;
}

Clip& Player::see(const QString& path) const {
    const std::vector<Clip*> found = all(path);
    if (found.empty()) throw Refusal(path + " is not on the screen");
    if (found.size() > 1)
        throw Refusal(QString("%1 clips on the screen are called %2: %3, %4")
                .arg(found.size())
                .arg(path, found[0]->path(), found[1]->path()));
    return *found[0];
}

std::optional<QPointF> Player::touchable(Clip& clip) const {
    const QRectF box = clip.boxOnCanvas() & QRectF(QPointF(), QSizeF(Stage::size));
    constexpr int steps = 24;
    const double across = std::max(4.0, box.width() / steps), down = std::max(4.0, box.height() / steps);
    std::vector<QPointF> points;
    QPointF middle;
    for (double y = box.top() + down / 2; y < box.bottom(); y += down)
        for (double x = box.left() + across / 2; x < box.right(); x += across) {
            const Clip* under = stage_.under({x, y});
            if (!under || !under->isInside(clip)) continue;
            points.push_back({x, y});
            middle += points.back();
        }
    if (points.empty()) return {};
    middle /= double(points.size());
    return *std::min_element(points.begin(), points.end(), [&](QPointF a, QPointF b) {
        return (a - middle).manhattanLength() < (b - middle).manhattanLength();
    });
}

Clip* Player::reachable(const QString& path) const {
    for (Clip* clip : all(path))
        if (touchable(*clip)) return clip;
    return nullptr;
}

std::map<QString, QPointF> Player::buttons() const {
    std::map<QString, QPointF> found;
    const std::function<void(Clip&)> collectIn = [&](Clip& clip) {
        if (!clip.shown()) return;
        if (clip.hasListener(Touch::press) || clip.hasListener(Touch::click))
            if (const auto at = touchable(clip)) found[clip.path()] = *at;
        for (const ClipPointer& child : clip.children()) collectIn(*child);
    };
    collectIn(stage_.root());
    return found;
}

// ---------------------------------------------------------------- touching

QPointF Player::pressable(const QString& path) const {
    Clip& clip = see(path);
    if (const auto at = touchable(clip)) return *at;
    const Clip* over = stage_.under(clip.boxOnCanvas().center());
    const QString reason = over ? "covered by " + over->path() : QString("input is off there");
    throw Refusal(path + " can't be pressed: " + reason);
}

QPointF Player::seen(const QString& path) const {
    Clip& clip = see(path);
    return touchable(clip).value_or(clip.boxOnCanvas().center());
}

void Player::tap(const QString& path, const Action& atOnce) { tap(pressable(path), atOnce); }

/// A finger on the screen. It lifts when this object is destroyed, also by an exception.
class Player::Held {
public:
    Held(Player& player, QPointF at) : player_(player), at_(at) { player_.stage_.press(at); }
    ~Held() { player_.stage_.release(at_); }
    Held(const Held&) = delete;
    Held& operator=(const Held&) = delete;

    void slideTo(QPointF to) {
        constexpr int steps = 12;
        const QPointF from = at_;
        for (int i = 1; i <= steps; ++i) {
            player_.wait(1000 / Clock::framesPerSecond + 1);
            at_ = from + (to - from) * i / steps;
            player_.stage_.moveTo(at_);
        }
    }

private:
    Player& player_;
    QPointF at_;
};

void Player::tap(QPointF at, const Action& atOnce) {
    constexpr int touch = 60;  // milliseconds that a tap of a real finger takes
    {
        const Held finger(*this, at);
        if (atOnce) atOnce();
        wait(touch);
    }
    wait(1);
}

void Player::lead(qsizetype stops, const std::function<QPointF(qsizetype)>& stop) {
    {
        Held finger(*this, stop(0));
        for (qsizetype i = 1; i < stops; ++i) finger.slideTo(stop(i));
        wait(100);
    }
    wait(1);
}

void Player::drag(const std::vector<QPointF>& way) {
    lead(qsizetype(way.size()), [&](qsizetype i) { return way[size_t(i)]; });
}

void Player::draw(const QStringList& paths) {
    lead(paths.size(), [&](qsizetype i) { return i ? seen(paths[i]) : pressable(paths[i]); });
}

void Player::dragItem(int id, const QString& path) {
    const QString slot = "item:" + QString::number(id);
    constexpr int pressesToTheEnd = 40;
    for (const char* arrow : {"mcUpLeft", "mcDownRight"})
        for (int i = 0; i < pressesToTheEnd && !reachable(slot) && reachable(arrow); ++i) {
            tap(arrow);
            settle();
        }
    const auto from = touchable(see(slot));
    if (!from) throw Refusal(slot + " can't be reached in the strip");
    drag(*from, seen(path));
}

// ---------------------------------------------------------------- waiting

void Player::waitUntil(const std::function<bool()>& holds, const QString& what) {
    constexpr int timeoutMilliseconds = 60000, look = 20;
    for (int waited = 0; !holds(); waited += look) {
        if (waited > timeoutMilliseconds) throw Refusal("waited a minute in vain for " + what);
        wait(look);
    }
}

void Player::settle() {
    wait(20);
    waitUntil([this] { return !waitsForMore(); }, "everything to come to rest");
}

// ---------------------------------------------------------------- following hints

/// Presses the button that leads on from what somebody says, or from a page of the guide.
bool Player::answerWhoeverSpeaks() {
    for (const char* name :
        {"imc.nxtbtn", "closetextbtn", "nextbtn", learns ? "tutorial.yesbtn" : "tutorial.nobtn",
            "tutorial.btnclose", "FinalTut.btclose", "taskclosebtn", "Claimreward"})
        if (const Clip* button = reachable(name)) {
            answered_ = button->path();
            return tap(name), true;
        }
    return false;
}

/// The frontmost clip in `around` that can be pressed and leads on. That is never a skip button, which would
/// end the film.
Clip* Player::wayOn(Clip& around) const {
    const auto& children = around.children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (!(*child)->shown() || (*child)->name() == "skipbtn") continue;
        if (Clip* found = wayOn(**child)) return found;
    }
    const bool listens = around.hasListener(Touch::press) || around.hasListener(Touch::click);
    return listens && touchable(around) ? &around : nullptr;
}

/// Turns a page of a film, which has no hint button. Anything to press there leads on, except `skipbtn`.
bool Player::turnPage() {
    Clip* scene = stage_.root().findWithin("gameMc");
    Clip* button = scene && !sees("hint_btn") ? wayOn(*scene) : nullptr;
    if (!button) return false;
    answered_ = button->path();
    return tap(*touchable(*button)), true;
}

void Player::follow(int hints) {
    constexpr int deeds = 1000;
    for (int deed = 0; deed < deeds; ++deed) {
        settle();
        if (sees("MfgameCong")) return;
        if (answerWhoeverSpeaks() || turnPage()) continue;
        if (hints-- == 0) return;
        obeyHint();
    }
    throw Refusal("it never ends; the last button was " + answered_);
}

void Player::pay(const Action& atOnce) {
    if (!sees("btnConfirm")) return;
    // The button can be pressed only after a moment in which to read the price.
    waitUntil([this] { return reachable("btnConfirm") != nullptr; }, "btnConfirm");
    tap("btnConfirm", atOnce);
}

/// Presses a point, and draws on from there without lifting, as long as `insight` names another point.
void Player::leadFrom(QPointF at) {
    constexpr int touch = 60, longest = 20;
    {
        Held finger(*this, at);
        wait(touch);
        for (int i = 0; i < longest; ++i) {
            const auto next = insight();
            if (!next || *next == at) break;
            finger.slideTo(at = *next);
        }
    }
    wait(1);
}

void Player::obeyHint() {
    const auto middle = [](const Clip& clip) { return clip.transformOnCanvas().map(QPointF()); };
    std::optional<QPointF> thing;
    const auto seeThing = [&] {
        if (sees("InvenHintpath_mc.Hand_mc")) thing = middle(see("InvenHintpath_mc.Hand_mc"));
    };
    tap("hint_btn", seeThing);
    pay(seeThing);
    if (reachable("mcHintContainer.but")) {  // the hint is a text
        tap("mcHintContainer.but");
        settle();
        for (const char* way : {"skipbutton", "skipbtn"})
            if (reachable(way)) return tap(way), settle(), pay();
        if (const auto next = insight ? insight() : std::nullopt) return leadFrom(*next);
        throw Refusal("the hint tells how to solve a puzzle, and there is no way past it");
    }
    if (thing) {  // the hint is a hand that moves from the thing to its place
        const QPointF to = middle(see("InvenHintpath_mc.MHintani_mc1"));
        settle();
        const Clip* item = stage_.under(*thing);
        drag(*thing, to);
        if (item && item->boxOnCanvas().contains(to))
            throw Refusal("the hint's hand leads to where the item can't be dropped");
        return;
    }
    if (!sees("MHintani_mc2")) {  // a film has begun in the room, and is seen first
        settle();
        if (answerWhoeverSpeaks()) return;
    }
    for (const char* pointer :
        {"BGHintpath_mc", "FreeZoomHintpath_mc", "DownHintpath_mc", "InvenHintpath_mc"})
        if (sees(pointer) && !see(pointer).children().empty())
            return tap(middle(*see(pointer).children().front()));
    throw Refusal("the hint shows nothing to do");
}
