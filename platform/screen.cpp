#include "platform/screen.h"

#include <QPainter>
#include <algorithm>

#include "platform/bands.h"
#include "platform/library.h"

void Screen::resize(QSize pixels) {
    if (image_.size() != pixels) reset(pixels);
}

/// Starts again with an empty image, for another size or language.
void Screen::reset(QSize pixels) {
    image_ = QImage(pixels, QImage::Format_RGB32);
    image_.fill(Qt::black);
    drawables_.clear();
    appearances_.clear();
    cache_.reset(toScreen().m11());
    backdrops_ = {};
    painted_ = nothingYet;
    whole_ = true;
}

QTransform Screen::toScreen() const {
    return QTransform::fromScale(
        double(image_.width()) / Stage::size.width(), double(image_.height()) / Stage::size.height());
}

bool Screen::needsPainting() const {
    if (whole_ || painted_ != stage_.library().changes()) return true;
    return unsettled_ || (nextLook_ && stage_.library().clock().now() >= *nextLook_);
}

// ---------------------------------------------------------------- what is visible

void Screen::collect(
    Clip& clip, const QTransform& around, double alpha, QRect visibleRect, std::vector<Drawable>& drawables) {
    if (!clip.shown() || clip.alpha() <= 0 || (clip.part() && clip.part()->kind == Part::area)) return;
    const size_t first = drawables.size();
    const auto inside = std::ptrdiff_t(animated_.size());
    const auto next = clip.nextLook();
    if (next) nextLook_ = std::min(nextLook_.value_or(*next), *next);
    const bool playsHere = clip.playing() && !inFilm_;
    if (playsHere) film_ = &clip;
    const bool inFilm = std::exchange(inFilm_, inFilm_ || playsHere);
    const bool byClock = std::exchange(byClock_, byClock_ || next);
    const bool asOne = collectParts(clip, around, alpha, visibleRect, drawables);
    inFilm_ = inFilm, byClock_ = byClock;
    if (!next && !(asOne && std::ptrdiff_t(animated_.size()) > inside)) return;
    animated_.erase(animated_.begin() + inside, animated_.end());
    animated_.push_back({&clip, around, alpha, visibleRect, first, drawables.size() - first, inFilm_});
}

bool Screen::collectParts(
    Clip& clip, const QTransform& around, double alpha, QRect visibleRect, std::vector<Drawable>& drawables) {
    const Part* part = clip.part();
    const double ownAlpha = clip.alphaNow();
    if (ownAlpha <= 0.004) return false;
    const QTransform transform = clip.transform() * around;
    if (const auto ownRect = clip.visibleRect()) visibleRect &= transform.mapRect(*ownRect).toAlignedRect();
    if (visibleRect.isEmpty()) return false;
    alpha *= ownAlpha;

    if (part && (part->kind == Part::drawing || part->kind == Part::text)) {
        const QString text = part->kind == Part::text ? clip.text() : QString();
        if (part->kind == Part::text && text.isEmpty()) return false;
        const QRect area =
            transform.mapRect(part->reach).toAlignedRect().adjusted(-1, -1, 1, 1) & visibleRect;
        if (area.isEmpty()) return false;
        drawables.push_back(
            {&clip, clip.symbolAround(), part, transform, alpha, visibleRect, text, nullptr, area});
        compareWithLast(drawables.back());
        return false;
    }
    const bool asOne = clip.glow().isValid() || (ownAlpha < 1 && clip.children().size() > 1);
    if (asOne)
        collectGroup(clip, transform, alpha, visibleRect, drawables);
    else
        for (const ClipPointer& child : clip.children())
            collect(*child, transform, alpha, visibleRect, drawables);
    return asOne;
}

/// Places the parts of a group relative to its corner, so that a group that only moves keeps its painting.
void Screen::collectGroup(Clip& clip, const QTransform& transform, double alpha, QRect visibleRect,
    std::vector<Drawable>& drawables) {
    const QPoint corner(qRound(transform.dx()), qRound(transform.dy()));
    const QTransform inside = transform * QTransform::fromTranslate(-corner.x(), -corner.y());
    auto group = std::make_shared<Drawable::Group>();
    group->glow = clip.glow();
    const QRect far(-4096, -4096, 8192, 8192);
    for (const ClipPointer& child : clip.children()) collect(*child, inside, 1, far, group->drawables);
    QRect area;
    for (const Drawable& drawable : group->drawables) area |= drawable.area;
    if (area.isEmpty()) return;
    if (group->glow.isValid()) area.adjust(-40, -40, 40, 40);
    area = area.translated(corner) & visibleRect;
    if (area.isEmpty()) return;
    const QTransform wandered = QTransform::fromTranslate(corner.x(), corner.y());
    drawables.push_back(
        {&clip, clip.symbolAround(), clip.part(), wandered, alpha, visibleRect, {}, group, area});
    compareWithLast(drawables.back());
}

/// Turning or growing things are painted softly, for speed, and sharply once they rest. In a film, many
/// things rest at once, and often only for a moment. So in films, another thread makes the sharp copies, and
/// only of things that rest for longer.
void Screen::compareWithLast(Drawable& drawable) {
    constexpr int framesUntilSharp = 15;
    const auto known = last_.find(drawable.clip);
    const Appearance* last =
        known != last_.end() && known->second.part == drawable.part ? &known->second : nullptr;
    drawable.moves = last && (last->transform != drawable.transform || last->alpha != drawable.alpha);
    const bool turns = last ? !sameLinear(last->turned, drawable.transform) : inFilm_;
    Appearance now{drawable.part, drawable.transform, drawable.alpha,
        last && !turns ? last->turned : drawable.transform};
    if (last && !turns) {  // turned too little to see: keeps its painting
        const QTransform& stood = last->turned;
        drawable.transform.setMatrix(stood.m11(), stood.m12(), 0, stood.m21(), stood.m22(), 0,
            drawable.transform.dx(), drawable.transform.dy(), 1);
    }
    const bool isUpright = drawable.group || sameLinear(drawable.transform, toScreen());
    if (turns && !isUpright) {
        now.soft = true;
        now.inFilm = inFilm_;
    } else if (last && last->soft && !isUpright) {
        now.inFilm = last->inFilm;
        now.still = last->still + 1;
        now.soft = now.inFilm && (now.still < framesUntilSharp || !cache_.prepareSharp(drawable));
    }
    drawable.soft = now.soft;
    if (now.soft && !(turns && byClock_)) unsettled_ = true;
    appearances_[drawable.clip] = now;
}

/// The areas of drawables that appeared, disappeared, changed, or moved in front of another.
QRegion Screen::difference(std::span<const Drawable> before, std::span<const Drawable> now) {
    QRegion region;
    for (const Drawable& drawable : now) {
        const auto same = std::ranges::find(before, drawable);
        if (same == before.end()) {
            region += drawable.area;
            continue;
        }
        for (const Drawable& other : std::span(before.begin(), same)) region += other.area;
        before = {same + 1, before.end()};
    }
    for (const Drawable& gone : before) region += gone.area;
    return region;
}

QRegion Screen::updateAll() {
    const std::vector<Drawable> before = std::exchange(drawables_, {});
    drawables_.reserve(before.size() + 16);
    animated_.clear();
    last_ = std::exchange(appearances_, {});
    film_ = nullptr;
    unsettled_ = false;
    collect(stage_.root(), toScreen(), 1, image_.rect(), drawables_);
    return difference(before, drawables_);
}

QRegion Screen::updateAnimated() {
    last_ = appearances_;
    QRegion region;
    std::vector<Drawable> drawables;
    auto rest = drawables_.begin();
    for (const AnimatedClip& one : std::exchange(animated_, {})) {
        const auto first = drawables_.begin() + std::ptrdiff_t(one.first);
        const auto end = first + std::ptrdiff_t(one.count);
        std::move(rest, first, std::back_inserter(drawables));
        rest = end;
        const size_t begin = drawables.size();
        inFilm_ = one.inFilm;
        collect(*one.clip, one.around, one.alpha, one.visibleRect, drawables);
        region += difference({first, end}, std::span(drawables).subspan(begin));
    }
    inFilm_ = false;
    std::move(rest, drawables_.end(), std::back_inserter(drawables));
    drawables_ = std::move(drawables);
    return region;
}

// ---------------------------------------------------------------- painting

/// Joins areas that touch: painting many small pieces costs more than painting the gaps between them.
static std::vector<QRect> apart(const QRegion& region) {
    std::vector<QRect> pieces;
    for (QRect piece : region) {
        const auto touches = [&piece](const QRect& other) {
            const bool touching = piece.adjusted(-1, -1, 1, 1).intersects(other);
            if (touching) piece |= other;
            return touching;
        };
        while (std::erase_if(pieces, touches) > 0) {
        }
        pieces.push_back(piece);
    }
    return pieces;
}

QRegion Screen::paint() {
    Q_ASSERT(!image_.isNull());
    const QString& language = stage_.library().texts().language();
    if (std::exchange(language_, language) != language) reset(image_.size());
    nextLook_.reset();
    const quint64 changes = stage_.library().changes();
    const bool onlyTimePassed = std::exchange(painted_, changes) == changes && !unsettled_;
    QRegion region = onlyTimePassed ? updateAnimated() : updateAll();
    if (std::exchange(whole_, false)) region = image_.rect();
    QRegion painted;
    for (const QRect& piece : apart(region)) {
        if (isLarge(piece.size()))
            paintOnBackdrop(piece);
        else
            paint(image_, drawables_, piece);
        painted += piece;
    }
    cache_.forgetOld(drawables_);
    for (Backdrop& backdrop : backdrops_)
        if (std::ranges::any_of(backdrop.drawables, &Drawable::isGone)) backdrop = {};
    prefetcher_.update(film_, toScreen(), image_.rect());
    painted_ = stage_.library().changes();  // ignores the prefetcher's changes, which are invisible
    return painted;
}

/// Paints large moving things, and all that is in front of them, over a copy of the rest.
void Screen::paintOnBackdrop(const QRect& piece) {
    std::vector<Drawable> behind, over;
    behind.reserve(drawables_.size());
    QRegion covered;
    for (const Drawable& drawable : drawables_) {
        const bool isOver =
            (drawable.moves && isLarge(drawable.area.size())) || covered.intersects(drawable.area);
        (isOver ? over : behind).push_back(drawable);
        if (isOver) covered += drawable.area;
    }
    paint(image_, over, piece, backdropOf(std::move(behind)));
}

/// Returns an image that shows the drawables `behind`, after repainting what has changed.
const QImage& Screen::backdropOf(std::vector<Drawable> behind) {
    const QRegion whole = image_.rect();
    QRegion changed;
    auto known = std::ranges::find_if(backdrops_, [&](const Backdrop& backdrop) {
        changed = difference(backdrop.drawables, behind);
        return !backdrop.image.isNull() && !(whole - changed).isEmpty();
    });
    if (known == backdrops_.end()) {
        *--known = {{}, QImage(image_.size(), image_.format())};
        changed = whole;
    }
    std::rotate(backdrops_.begin(), known, known + 1);
    auto& [drawables, image] = backdrops_.front();
    if (changed.isEmpty()) return image;
    for (const QRect& piece : apart(changed)) paint(image, behind, piece);
    drawables = std::move(behind);
    return image;
}

/// Finds out from front to back what is visible of each drawable, then paints them from back to front.
void Screen::paint(
    QImage& image, const std::vector<Drawable>& drawables, const QRect& area, const QImage& behind) {
    QRegion region = area;
    std::vector<std::pair<Copy, QRegion>> seen;
    for (size_t i = drawables.size(); i-- > 0 && !region.isEmpty();) {
        if (!region.intersects(drawables[i].area)) continue;
        seen.emplace_back(cache_.copyOf(drawables[i]), region & drawables[i].area);
        region -= hiddenBy(drawables[i]);
    }
    const auto paintBand = [&](QPainter& painter, const QRect& band) {
        for (const QRect& piece : region& band)
            if (behind.isNull())
                painter.fillRect(piece, Qt::black);
            else
                painter.drawImage(piece.topLeft(), behind, piece);
        for (size_t i = seen.size(); i-- > 0;) seen[i].first.draw(painter, seen[i].second & band);
    };
    if (!seen.empty()) return paintInBands(image, area, paintBand);
    QPainter painter(&image);  // copying a single image needs no other threads
    paintBand(painter, area);
}

bool Screen::isLarge(QSize size) const {
    return size.width() * 2 > image_.width() && size.height() * 2 > image_.height();
}

/// The area that a large opaque drawing hides, such as a room or a close-up. Smaller drawings don't count:
/// copying what is behind them in one piece is faster than leaving out what they hide.
QRegion Screen::hiddenBy(const Drawable& drawable) {
    if (!isLarge(drawable.area.size())) return {};
    QRegion hidden;
    for (const QRect& piece : cache_.solidPartOf(drawable))
        if (isLarge(piece.size())) hidden += piece;
    return hidden;
}
