#include "platform/stage.h"

#include <algorithm>

namespace {

struct Found {
    bool taken = false;
    Clip* clip = nullptr;
    bool locked = false;  ///< the clip's input is locked
};

bool takesFinger(const Clip& clip, QPointF at) {
    const Part* part = clip.part();
    if (!part) return false;
    switch (part->kind) {
        case Part::area:
            return part->box.contains(at);
        case Part::drawing:
            return part->box.adjusted(-6, -6, 6, 6).contains(at) && clip.drawingCovers(at);
        case Part::text:
            return clip.hasListener(Touch::press) && part->style.box.contains(at);
        default:
            return false;
    }
}

/// Finds the clip that takes a touch. `named` is the innermost named clip around `clip`, or the root.
Found find(Clip& clip, QPointF atParent, Clip* named) {
    if (!clip.shown() || clip.input() == Input::none) return {};
    bool possible = false;
    const QTransform back = clip.transform().inverted(&possible);
    if (!possible) return {};  // scaled to nothing
    const QPointF at = back.map(atParent);
    if (const auto visibleRect = clip.visibleRect(); visibleRect && !visibleRect->contains(at)) return {};
    if (!clip.name().isEmpty()) named = &clip;

    Found found{takesFinger(clip, at), named};
    for (auto child = clip.children().rbegin(); !found.taken && child != clip.children().rend(); ++child)
        found = find(**child, at, named);
    // While the clip's input is locked, its parts may be moving: its whole box takes the touch, too.
    if (clip.inputLocked() && (found.taken || clip.box().contains(at))) return {true, named, true};
    if (!found.taken) return {};
    if (clip.input() == Input::self && !found.locked) found.clip = named;
    return found;
}

Found findOn(Clip& root, QPointF at) {
    if (!QRectF(QPointF(), QSizeF(Stage::size)).contains(at)) return {};
    return find(root, root.parent() ? root.parent()->transformOnCanvas().inverted().map(at) : at, &root);
}

std::vector<ClipPointer> chainFrom(Clip* clip) {
    std::vector<ClipPointer> chain;
    for (; clip; clip = clip->parent()) chain.push_back(clip->shared_from_this());
    return chain;
}

}  // namespace

Stage::Stage(Library& library) : library_(library), root_(std::make_shared<Clip>(library)) {}

Stage::Stage(Clip& part) : library_(part.library()), root_(part.shared_from_this()) {}

Clip* Stage::under(QPointF at) const {
    const Found found = findOn(*root_, at);
    return found.locked ? nullptr : found.clip;
}

Stage::Chain Stage::chainAt(QPointF at) const { return chainFrom(under(at)); }

/// Searches outwards from the middle of the visible part, because the middle itself can be empty. A diagonal
/// stick, for example, leaves two corners of its box empty, and perhaps only such a corner is visible.
QPointF Stage::touchable(Clip& clip) {
    const QRectF box = clip.boxOnCanvas(), seen = clip.seenOnCanvas();
    const QPointF middle = (seen.isEmpty() ? box : seen).center();
    for (int radius = 0; clip.parent() && radius < 500; radius += 20)
        for (int angle = 0; angle < 360; angle += 45) {
            const QPointF at = middle + QLineF::fromPolar(radius, angle).p2();
            if (box.contains(at) && findOn(clip, at).taken) return at;
        }
    return middle;
}

static bool holds(const std::vector<ClipPointer>& chain, const ClipPointer& clip) {
    return std::find(chain.begin(), chain.end(), clip) != chain.end();
}

/// Leaves out clips that a listener has removed from the scene in the meantime.
void Stage::notify(const Chain& chain, Touch touch, QPointF at, const Chain& except) {
    if (chain.empty()) return;
    const ClipPointer target = chain.front();
    for (const ClipPointer& clip : chain)
        if (!holds(except, clip) && clip->isInside(*root_))
            clip->callListeners({touch, at, *target, from_, again_});
}

void Stage::hover(const Chain& chain, QPointF at) {
    const Chain before = std::exchange(over_, chain);
    notify(before, Touch::out, at, chain);
    notify(chain, Touch::over, at, before);
}

/// The clip that answers a press at that point; null if none does.
const Clip* Stage::answering(QPointF at) const {
    const Clip* clip = under(at);
    while (clip && !clip->hasListener(Touch::press) && !clip->hasListener(Touch::click))
        clip = clip->parent();
    return clip;
}

/// The clip's path with a dot at the end; empty for null.
static QString pathOf(const Clip* clip) { return clip ? clip->path() + '.' : QString(); }

bool Stage::invites(QPointF at) const {
    const Clip* clip = answering(at);
    return clip && !clip->secret();
}

/// Ignores the second of two quick taps if another clip has appeared in that place since the first: the
/// player can't have meant the new clip. Quick taps on two neighbouring clips both count. While the game is
/// paused, no tap counts as quick, because game time stands still.
void Stage::press(QPointF at) {
    constexpr int quick = 350, near = 40;  // milliseconds, and canvas units
    const qint64 now = library_.clock().now();
    again_ = !library_.clock().held() && now - pressedAt_ < quick && QLineF(at, from_).length() < near;
    const QString there = pathOf(answering(at));
    const bool wasThere = there.startsWith(heard_) || heard_.startsWith(there);
    if (again_ && !wasThere && there == pathOf(answering(from_))) return;
    pressedAt_ = now;
    heard_ = there;
    last_ = from_ = at;
    const Chain chain = chainAt(at);
    early_ = chain.empty() ? chainFrom(findOn(*root_, at).clip) : Chain();
    hover(chain, at);
    pressed_ = chain;
    notify(chain, Touch::press, at);
}

void Stage::moveTo(QPointF at) {
    last_ = at;
    if (const ClipPointer dragged = library_.dragged()) dragged->dragTo(at);
    hover(chainAt(at), at);
}

void Stage::release(QPointF at) {
    moveTo(at);  // the pressed clip hears `out` first if another one covers it now
    if (!early_.empty()) return notify(std::exchange(early_, {}), Touch::early, at);
    const Chain chain = chainAt(at);
    const Chain pressed = std::exchange(pressed_, {});
    notify(chain, Touch::release, at);
    Chain clicked;
    std::copy_if(chain.begin(), chain.end(), std::back_inserter(clicked),
        [&](const ClipPointer& clip) { return holds(pressed, clip); });
    notify(clicked, Touch::click, at);
    if (library_.dragged()) leave();  // released where the dragged clip's listeners weren't called
}

static void everyClip(Clip& clip, const std::function<void(Clip&)>& notify) {
    const auto children = clip.children();
    notify(clip);
    for (const ClipPointer& child : children) everyClip(*child, notify);
}

void Stage::leave() {
    pressed_.clear();
    early_.clear();
    hover({}, last_);
    const QPointF at = last_;
    everyClip(*root_, [&](Clip& clip) {
        if (clip.hasListener(Touch::leave)) clip.callListeners({Touch::leave, at, clip, from_, false});
    });
}
