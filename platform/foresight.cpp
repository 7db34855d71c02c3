#include "platform/foresight.h"

#include "platform/library.h"

void Foresight::look(const Clip* film, const QTransform& toScreen, const QRect& screen) {
    constexpr int second = Clock::framesPerSecond, step = 6;
    if (!film || film->frames() < second) return ahead_.reset();
    const bool isKnown =
        ahead_ && ahead_->symbol() == film->symbol() && ahead_->frame() <= film->frame() + second;
    const int seen = std::max(film->frame(), isKnown ? ahead_->frame() : 1);
    const int next = std::min(seen + step, film->symbol()->nextArrival(seen));
    if (next > std::min(film->frame() + second, film->frames()) || readOne(*film->symbol(), next)) return;
    if (!isKnown) ahead_ = film->twin();
    ahead_->goTo(next);
    for (const ClipPointer& child : ahead_->children())
        paint(*child, film->placeOnCanvas() * toScreen, screen);
}

/// Whether there was one to read.
bool Foresight::readOne(const Symbol& picture, int frame) {
    for (const Part& part : picture.parts) {
        if (!part.on.contain(frame)) continue;
        if (part.kind == Part::instance && library_.hasSymbol(part.id)) {
            const bool isNew = !library_.isRead(part.id, part.tones);
            const auto symbol = library_.symbol(Name(part.id), part.tones);
            if (isNew || (symbol && readOne(*symbol, 1))) return true;
        } else if (part.inside && readOne(*part.inside, part.inside->follows ? frame : 1)) {
            return true;
        }
    }
    return false;
}

void Foresight::paint(Clip& clip, const QTransform& around, const QRect& screen) {
    const QTransform place = clip.place() * around;
    const Part* part = clip.part();
    if (part && part->kind == Part::drawing && place.mapRect(part->reach).intersects(screen))
        paintings_.foresee(clip, place);
    for (const ClipPointer& child : clip.children()) paint(*child, place, screen);
}
