#include "platform/screen.h"

#include <QPainter>
#include <algorithm>

#include "platform/bands.h"
#include "platform/library.h"

void Screen::resize(QSize pixels) {
    if (image_.size() != pixels) beginAnew(pixels);
}

/// Starts again with an empty image, for another size or language.
void Screen::beginAnew(QSize pixels) {
    image_ = QImage(pixels, QImage::Format_RGB32);
    image_.fill(Qt::black);
    sights_.clear();
    stands_.clear();
    paintings_.beginAnew(toScreen().m11());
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
    Clip& clip, const QTransform& around, double alpha, QRect window, std::vector<Sight>& sights) {
    if (!clip.shown() || clip.alpha() <= 0 || (clip.part() && clip.part()->kind == Part::area)) return;
    const size_t first = sights.size();
    const auto inside = std::ptrdiff_t(lively_.size());
    const auto next = clip.nextLook();
    if (next) nextLook_ = std::min(nextLook_.value_or(*next), *next);
    const bool playsHere = clip.playing() && !inFilm_;
    if (playsHere) film_ = &clip;
    const bool inFilm = std::exchange(inFilm_, inFilm_ || playsHere);
    const bool byClock = std::exchange(byClock_, byClock_ || next);
    const bool asOne = collectParts(clip, around, alpha, window, sights);
    inFilm_ = inFilm, byClock_ = byClock;
    if (!next && !(asOne && std::ptrdiff_t(lively_.size()) > inside)) return;
    lively_.erase(lively_.begin() + inside, lively_.end());
    lively_.push_back({&clip, around, alpha, window, first, sights.size() - first, inFilm_});
}

bool Screen::collectParts(
    Clip& clip, const QTransform& around, double alpha, QRect window, std::vector<Sight>& sights) {
    const Part* part = clip.part();
    const double ownAlpha = clip.alphaNow();
    if (ownAlpha <= 0.004) return false;
    const QTransform place = clip.place() * around;
    if (const auto ownWindow = clip.window()) window &= place.mapRect(*ownWindow).toAlignedRect();
    if (window.isEmpty()) return false;
    alpha *= ownAlpha;

    if (part && (part->kind == Part::drawing || part->kind == Part::text)) {
        const QString text = part->kind == Part::text ? clip.text() : QString();
        if (part->kind == Part::text && text.isEmpty()) return false;
        const QRectF box = part->kind == Part::text ? part->style.box : part->reach;
        const QRect area = place.mapRect(box).toAlignedRect().adjusted(-1, -1, 1, 1) & window;
        if (area.isEmpty()) return false;
        sights.push_back({&clip, clip.symbolAround(), part, place, alpha, window, text, nullptr, area});
        compareWithLast(sights.back());
        return false;
    }
    const bool asOne = clip.glow().isValid() || (ownAlpha < 1 && clip.children().size() > 1);
    if (asOne)
        collectGroup(clip, place, alpha, window, sights);
    else
        for (const ClipPointer& child : clip.children()) collect(*child, place, alpha, window, sights);
    return asOne;
}

/// Places the parts of a group relative to its corner, so that a group that only moves keeps its painting.
void Screen::collectGroup(
    Clip& clip, const QTransform& place, double alpha, QRect window, std::vector<Sight>& sights) {
    const QPoint corner(qRound(place.dx()), qRound(place.dy()));
    const QTransform inside = place * QTransform::fromTranslate(-corner.x(), -corner.y());
    auto group = std::make_shared<Sight::Group>();
    group->glow = clip.glow();
    const QRect far(-4096, -4096, 8192, 8192);
    for (const ClipPointer& child : clip.children()) collect(*child, inside, 1, far, group->sights);
    QRect area;
    for (const Sight& sight : group->sights) area |= sight.area;
    if (area.isEmpty()) return;
    if (group->glow.isValid()) area.adjust(-40, -40, 40, 40);
    area = area.translated(corner) & window;
    if (area.isEmpty()) return;
    const QTransform wandered = QTransform::fromTranslate(corner.x(), corner.y());
    sights.push_back({&clip, clip.symbolAround(), clip.part(), wandered, alpha, window, {}, group, area});
    compareWithLast(sights.back());
}

/// Turning or growing things are painted softly, for speed, and sharply once they rest. In a film, many
/// things rest at once, and often only for a moment. So there another thread makes the sharp copies, and only
/// of things that rest for longer.
void Screen::compareWithLast(Sight& sight) {
    constexpr int patience = 15;  // pictures of the screen
    const auto known = last_.find(sight.clip);
    const Stand* last = known != last_.end() && known->second.part == sight.part ? &known->second : nullptr;
    sight.moves = last && (last->place != sight.place || last->alpha != sight.alpha);
    const bool turns = last ? !sameLinear(last->turned, sight.place) : inFilm_;
    Stand now{sight.part, sight.place, sight.alpha, last && !turns ? last->turned : sight.place};
    if (last && !turns) {  // turned too little to see: keeps its painting
        const QTransform& stood = last->turned;
        sight.place.setMatrix(
            stood.m11(), stood.m12(), 0, stood.m21(), stood.m22(), 0, sight.place.dx(), sight.place.dy(), 1);
    }
    const bool isUpright = sight.group || sameLinear(sight.place, toScreen());
    if (turns && !isUpright) {
        now.soft = true;
        now.inFilm = inFilm_;
    } else if (last && last->soft && !isUpright) {
        now.inFilm = last->inFilm;
        now.still = last->still + 1;
        now.soft = now.inFilm && (now.still < patience || !paintings_.prepareSharp(sight));
    }
    sight.soft = now.soft;
    if (now.soft && !(turns && byClock_)) unsettled_ = true;
    stands_[sight.clip] = now;
}

/// The areas of pictures that appeared, disappeared, changed, or moved in front of another.
QRegion Screen::difference(std::span<const Sight> before, std::span<const Sight> now) {
    QRegion region;
    for (const Sight& sight : now) {
        const auto same = std::ranges::find(before, sight);
        if (same == before.end()) {
            region += sight.area;
            continue;
        }
        for (const Sight& other : std::span(before.begin(), same)) region += other.area;
        before = {same + 1, before.end()};
    }
    for (const Sight& gone : before) region += gone.area;
    return region;
}

QRegion Screen::lookAtAll() {
    const std::vector<Sight> before = std::exchange(sights_, {});
    sights_.reserve(before.size() + 16);
    lively_.clear();
    last_ = std::exchange(stands_, {});
    film_ = nullptr;
    unsettled_ = false;
    collect(stage_.root(), toScreen(), 1, image_.rect(), sights_);
    return difference(before, sights_);
}

QRegion Screen::lookAtLively() {
    last_ = stands_;
    QRegion region;
    std::vector<Sight> sights;
    auto rest = sights_.begin();
    for (const Lively& one : std::exchange(lively_, {})) {
        const auto first = sights_.begin() + std::ptrdiff_t(one.first);
        const auto end = first + std::ptrdiff_t(one.count);
        std::move(rest, first, std::back_inserter(sights));
        rest = end;
        const size_t place = sights.size();
        inFilm_ = one.inFilm;
        collect(*one.clip, one.around, one.alpha, one.window, sights);
        region += difference({first, end}, std::span(sights).subspan(place));
    }
    inFilm_ = false;
    std::move(rest, sights_.end(), std::back_inserter(sights));
    sights_ = std::move(sights);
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
    if (std::exchange(language_, language) != language) beginAnew(image_.size());
    nextLook_.reset();
    const quint64 changes = stage_.library().changes();
    const bool onlyTimePassed = std::exchange(painted_, changes) == changes && !unsettled_;
    QRegion region = onlyTimePassed ? lookAtLively() : lookAtAll();
    if (std::exchange(whole_, false)) region = image_.rect();
    QRegion painted;
    for (const QRect& piece : apart(region)) {
        if (isLarge(piece.size()))
            paintOnBackdrop(piece);
        else
            paint(image_, sights_, piece);
        painted += piece;
    }
    paintings_.forgetOld(sights_);
    for (Backdrop& backdrop : backdrops_)
        if (std::ranges::any_of(backdrop.sights, &Sight::isGone)) backdrop = {};
    foresight_.look(film_, toScreen(), image_.rect());
    painted_ = stage_.library().changes();  // the foresight changes only invisible clips
    return painted;
}

/// Paints large moving things, and all that is in front of them, over a copy of the rest.
void Screen::paintOnBackdrop(const QRect& piece) {
    std::vector<Sight> place, over;
    place.reserve(sights_.size());
    QRegion covered;
    for (const Sight& sight : sights_) {
        const bool isOver = (sight.moves && isLarge(sight.area.size())) || covered.intersects(sight.area);
        (isOver ? over : place).push_back(sight);
        if (isOver) covered += sight.area;
    }
    paint(image_, over, piece, backdropOf(std::move(place)));
}

/// Returns the backdrop of this place, after repainting what has changed.
const QImage& Screen::backdropOf(std::vector<Sight> place) {
    const QRegion whole = image_.rect();
    QRegion changed;
    auto known = std::ranges::find_if(backdrops_, [&](const Backdrop& backdrop) {
        changed = difference(backdrop.sights, place);
        return !backdrop.image.isNull() && !(whole - changed).isEmpty();
    });
    if (known == backdrops_.end()) {
        *--known = {{}, QImage(image_.size(), image_.format())};
        changed = whole;
    }
    std::rotate(backdrops_.begin(), known, known + 1);
    auto& [sights, image] = backdrops_.front();
    if (changed.isEmpty()) return image;
    for (const QRect& piece : apart(changed)) paint(image, place, piece);
    sights = std::move(place);
    return image;
}

/// Finds out from front to back what is visible of each picture, then paints them from back to front.
void Screen::paint(QImage& image, const std::vector<Sight>& sights, const QRect& area, const QImage& behind) {
    QRegion region = area;
    std::vector<std::pair<Copy, QRegion>> seen;
    for (size_t i = sights.size(); i-- > 0 && !region.isEmpty();) {
        if (!region.intersects(sights[i].area)) continue;
        seen.emplace_back(paintings_.copyOf(sights[i]), region & sights[i].area);
        region -= hiddenBy(sights[i]);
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

/// The area that a room or close-up without holes hides. Smaller things don't count: copying what is behind
/// them in one piece is faster than leaving out what they hide.
QRegion Screen::hiddenBy(const Sight& sight) {
    if (!isLarge(sight.area.size())) return {};
    QRegion hidden;
    for (const QRect& piece : paintings_.solidPartOf(sight))
        if (isLarge(piece.size())) hidden += piece;
    return hidden;
}
