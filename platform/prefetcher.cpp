#include "platform/prefetcher.h"

#include "platform/library.h"

void Prefetcher::update(const Clip* film, const QTransform& toScreen, const QRect& screen) {
    constexpr int second = Clock::framesPerSecond, step = 6;
    if (!film || film->frames() < second) return ahead_.reset();
    const bool isKnown =
        ahead_ && ahead_->symbol() == film->symbol() && ahead_->frame() <= film->frame() + second;
    const int seen = std::max(film->frame(), isKnown ? ahead_->frame() : 1);
    const int next = std::min(seen + step, film->symbol()->nextArrival(seen));
    if (next > std::min(film->frame() + second, film->frames()) || !isRead(*film->symbol(), next)) return;
    if (!isKnown) ahead_ = film->newInstance();
    ahead_->goTo(next);
    for (const ClipPointer& child : ahead_->children())
        paint(*child, film->transformOnCanvas() * toScreen, screen);
}

/// True if all pictures that `picture` shows on that frame have been read. If not, another thread is
/// reading the next of them.
bool Prefetcher::isRead(const Symbol& picture, int frame) {
    for (const Part& part : picture.parts) {
        if (!part.on.contain(frame)) continue;
        if (part.kind == Part::instance && library_.hasSymbol(part.id)) {
            if (!library_.readAhead(part.id, part.tones)) return false;
            const auto symbol = library_.symbol(Name(part.id), part.tones);
            if (symbol && !isRead(*symbol, 1)) return false;
        } else if (part.inside && !isRead(*part.inside, part.inside->follows ? frame : 1)) {
            return false;
        }
    }
    return true;
}

void Prefetcher::paint(Clip& clip, const QTransform& around, const QRect& screen) {
    const QTransform transform = clip.transform() * around;
    const Part* part = clip.part();
    if (part && part->kind == Part::drawing && transform.mapRect(part->reach).intersects(screen))
        cache_.prefetch(clip, transform);
    for (const ClipPointer& child : clip.children()) paint(*child, transform, screen);
}
