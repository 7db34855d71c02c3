#include "platform/screen.h"

#include <QPainter>
#include <algorithm>

#include "platform/library.h"

void Screen::resize(QSize pixels) {
    if (image_.size() != pixels) beginAnew(pixels);
}

/// What was painted has another size, or is in another language.
void Screen::beginAnew(QSize pixels) {
    image_ = QImage(pixels, QImage::Format_RGB32);
    image_.fill(Qt::black);
    sights_.clear();
    paintings_.clear();
    backdrops_ = {};
    painted_ = nothingYet;
    whole_ = true;
}

QPointF Screen::toCanvas(QPointF pixel) const {
    return {pixel.x() * Stage::size.width() / image_.width(),
            pixel.y() * Stage::size.height() / image_.height()};
}

bool Screen::needsPainting() const {
    if (whole_ || painted_ != stage_.library().changes()) return true;
    return unsettled_ || (nextLook_ && stage_.library().clock().now() >= *nextLook_);
}

// ---------------------------------------------------------------- what is to be seen

void Screen::collect(Clip& clip, const QTransform& around, double alpha, QRect window,
                     std::vector<Sight>& sights) {
    if (!clip.shown() || clip.alpha() <= 0 || (clip.part() && clip.part()->kind == Part::area)) return;
    const size_t first = sights.size();
    const auto inside = std::ptrdiff_t(lively_.size());
    const auto next = clip.nextLook();
    if (next) nextLook_ = std::min(nextLook_.value_or(*next), *next);
    const bool asOne = collectParts(clip, around, alpha, window, sights);
    if (!next && !(asOne && std::ptrdiff_t(lively_.size()) > inside)) return;
    lively_.erase(lively_.begin() + inside, lively_.end());
    lively_.push_back({&clip, around, alpha, window, first, sights.size() - first});
}

bool Screen::collectParts(Clip& clip, const QTransform& around, double alpha, QRect window,
                          std::vector<Sight>& sights) {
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
        if (!area.isEmpty())
            sights.push_back({&clip, clip.symbolAround(), part, place, alpha, window, text, nullptr, area});
        return false;
    }
    const bool asOne = clip.glow().isValid() || (ownAlpha < 1 && clip.children().size() > 1);
    if (asOne)
        collectGroup(clip, place, alpha, window, sights);
    else
        for (const ClipPointer& child : clip.children()) collect(*child, place, alpha, window, sights);
    return asOne;
}

/// What stands in a group is placed from the group's own corner, so that a group that only wanders keeps its
/// picture.
void Screen::collectGroup(Clip& clip, const QTransform& place, double alpha, QRect window,
                          std::vector<Sight>& sights) {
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
}

/// Pictures that came, went, changed, or now stand in front of what was in front of them.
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
    const QTransform toScreen = QTransform::fromScale(double(image_.width()) / Stage::size.width(),
                                                      double(image_.height()) / Stage::size.height());
    const std::vector<Sight> before = std::exchange(sights_, {});
    sights_.reserve(before.size() + 16);
    lively_.clear();
    collect(stage_.root(), toScreen, 1, image_.rect(), sights_);
    return difference(before, sights_);
}

QRegion Screen::lookAtLively() {
    QRegion region;
    std::vector<Sight> sights;
    auto rest = sights_.begin();
    for (const Lively& one : std::exchange(lively_, {})) {
        const auto first = sights_.begin() + std::ptrdiff_t(one.first);
        const auto end = first + std::ptrdiff_t(one.count);
        std::move(rest, first, std::back_inserter(sights));
        rest = end;
        const size_t place = sights.size();
        collect(*one.clip, one.around, one.alpha, one.window, sights);
        region += difference({first, end}, std::span(sights).subspan(place));
    }
    std::move(rest, sights_.end(), std::back_inserter(sights));
    sights_ = std::move(sights);
    return region;
}

// ---------------------------------------------------------------- painting

/// What touches is painted as one: many small pieces cost more than what lies between them.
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
    const bool onlyTimePassed = std::exchange(painted_, changes) == changes;
    QRegion region = onlyTimePassed ? lookAtLively() : lookAtAll();
    if (std::exchange(whole_, false)) region = image_.rect();
    for (const Sight& sight : sights_)
        if (turned_.contains(sight.clip)) region += sight.area;
    turned_.clear();
    QRegion painted;
    for (const QRect& piece : apart(region)) {
        if (isLarge(piece.size()))
            paintOnBackdrop(piece);
        else
            paint(image_, sights_, piece);
        painted += piece;
    }
    unsettled_ = !turned_.empty() && !(onlyTimePassed && nextLook_);  // what turns by the clock turns on
    last_.clear();
    for (const Sight& sight : sights_) last_[sight.clip] = {sight.part, sight.place, sight.alpha};
    paintings_.forgetOld(sights_, std::max(1, image_.width() * image_.height() / (1280 * 720)));
    for (Backdrop& backdrop : backdrops_)
        if (std::ranges::any_of(backdrop.sights, &Sight::isGone)) backdrop = {};
    return painted;
}

/// What is large and moves, and what stands in front of it, is painted over a copy of all the rest.
void Screen::paintOnBackdrop(const QRect& piece) {
    std::vector<Sight> place, over;
    QRegion covered;
    for (const Sight& sight : sights_) {
        const bool isOver = (moves(sight) && isLarge(sight.area.size())) || covered.intersects(sight.area);
        (isOver ? over : place).push_back(sight);
        if (isOver) covered += sight.area;
    }
    paint(image_, over, piece, backdropOf(place));
}

/// The one of this place, with what has changed painted anew.
const QImage& Screen::backdropOf(const std::vector<Sight>& place) {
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
    for (const QRect& piece : apart(changed)) paint(image, place, piece);
    sights = place;
    for (Sight& sight : sights)
        if (turned_.contains(sight.clip)) sight.part = nullptr;  // is painted sharp the next time
    return image;
}

/// From the front to the back it finds out what is seen of each picture, then paints them the other way.
void Screen::paint(QImage& image, const std::vector<Sight>& sights, QRegion region, const QImage& behind) {
    std::vector<std::pair<const Sight*, QRegion>> seen;
    for (size_t i = sights.size(); i-- > 0 && !region.isEmpty();) {
        if (!region.intersects(sights[i].area)) continue;
        seen.emplace_back(&sights[i], region & sights[i].area);
        region -= hiddenBy(sights[i]);
    }
    QPainter painter(&image);
    for (const QRect& piece : region)
        if (behind.isNull())
            painter.fillRect(piece, Qt::black);
        else
            painter.drawImage(piece.topLeft(), behind, piece);
    for (size_t i = seen.size(); i-- > 0;) draw(painter, *seen[i].first, seen[i].second);
}

bool Screen::isLarge(QSize size) const {
    return size.width() * 2 > image_.width() && size.height() * 2 > image_.height();
}

/// What lies behind a room or a close-up without holes is not seen. Smaller things hide too little: what is
/// behind them is copied faster in one piece.
QRegion Screen::hiddenBy(const Sight& sight) {
    if (sight.group || sight.alpha < 1 || !isLarge(sight.area.size()) || turns(sight)) return {};
    const Painting& painting = paintings_.of(sight);
    QRegion hidden;
    for (const QRect& piece : painting.solid)
        if (isLarge(piece.size())) hidden += piece.translated(sight.corner() + painting.offset);
    return hidden & sight.area;
}

/// None if it wasn't there: another clip may have come to the same address.
const Screen::Stand* Screen::lastOf(const Sight& sight) const {
    const auto last = last_.find(sight.clip);
    return last != last_.end() && last->second.part == sight.part ? &last->second : nullptr;
}

/// Whether it turned or grew since the last picture: then a sharp copy would be made for one frame only.
bool Screen::turns(const Sight& sight) const {
    const Stand* last = lastOf(sight);
    return last && !sameLinear(last->place, sight.place);
}

bool Screen::moves(const Sight& sight) const {
    const Stand* last = lastOf(sight);
    return last && (last->place != sight.place || last->alpha != sight.alpha);
}

/// What turns or grows is painted from one upright copy: in its natural size, or doubled until it is large
/// enough.
double Screen::sizeWhileTurning(const QTransform& place) const {
    double size = double(image_.width()) / Stage::size.width();
    while (size * size < std::abs(place.determinant()) * 0.9) size *= 2;
    return size;
}

void Screen::draw(QPainter& painter, const Sight& sight, const QRegion& seen) {
    painter.setOpacity(sight.alpha);
    if (sight.group || !turns(sight)) return paintings_.of(sight).draw(painter, sight.corner(), seen);
    const double size = sizeWhileTurning(sight.place);
    const QTransform upright = QTransform::fromScale(size, size);
    const Painting& painting = paintings_.of(sight, upright);
    painter.save();
    painter.setClipRegion(seen);
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    painter.setTransform(upright.inverted() * sight.place, true);
    painter.drawImage(painting.offset, painting.image);
    painter.restore();
    turned_.insert(sight.clip);
}
