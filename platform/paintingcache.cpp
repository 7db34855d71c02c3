#include "platform/paintingcache.h"

#include <QPainter>
#include <algorithm>

#include "platform/bands.h"
#include "platform/lettering.h"
#include "platform/library.h"

/// The transform without its translation.
static QTransform linearPart(const QTransform& transform) {
    return QTransform(transform.m11(), transform.m12(), transform.m21(), transform.m22(), 0, 0);
}

/// Paintings are pixel-aligned, so that they can be copied unchanged.
static QPoint cornerOf(const Drawable& drawable) {
    return {qRound(drawable.transform.dx()), qRound(drawable.transform.dy())};
}

bool sameLinear(const QTransform& a, const QTransform& b) {
    const auto near = [](double x, double y) { return std::abs(x - y) < 1e-4; };
    return near(a.m11(), b.m11()) && near(a.m12(), b.m12()) && near(a.m21(), b.m21()) &&
           near(a.m22(), b.m22());
}

bool Drawable::operator==(const Drawable& other) const {
    const bool sameSource = !source.owner_before(other.source) && !other.source.owner_before(source);
    return part == other.part && sameSource && alpha == other.alpha && visibleRect == other.visibleRect &&
           text == other.text && area == other.area && soft == other.soft &&
           sameLinear(transform, other.transform) &&
           QPointF(transform.dx() - other.transform.dx(), transform.dy() - other.transform.dy())
                   .manhattanLength() < 0.01 &&
           (group == other.group || (group && other.group && *group == *other.group));
}

// ---------------------------------------------------------------- one painting

/// Bounding box of the visible pixels. Used for small images, which are copied faster in one piece.
static QRect visibleBox(const QImage& image) {
    const auto isSeen = [](QRgb pixel) { return qAlpha(pixel) > 0; };
    QRect box;
    for (int y = 0; y < image.height(); ++y) {
        const auto *first = reinterpret_cast<const QRgb*>(image.constScanLine(y)),
                   *end = first + image.width();
        const auto* left = std::find_if(first, end, isSeen);
        if (left == end) continue;
        const auto right = std::find_if(std::reverse_iterator(end), std::reverse_iterator(left), isSeen);
        box |= QRect(QPoint(int(left - first), y), QPoint(int(right.base() - first) - 1, y));
    }
    return box;
}

void Painting::findPieces() {
    constexpr int side = 64, small = 400 * 400;
    constexpr uint unseen = 2;
    if (image.width() * image.height() < small) {
        soft = visibleBox(image);
        return;
    }
    for (int top = 0; top < image.height(); top += side)
        for (int left = 0; left < image.width(); left += side) {
            const QRect square = QRect(left, top, side, side) & image.rect();
            int holes = 0, seen = 0;  // counted without branches, so that the loop is vectorised
            for (int y = square.top(); y <= square.bottom(); ++y) {
                const auto* line = reinterpret_cast<const QRgb*>(image.constScanLine(y));
                for (int x = square.left(); x <= square.right(); ++x) {
                    holes += line[x] < 0xff000000;
                    seen += line[x] >> 24 > unseen;
                }
            }
            if (holes == 0)
                solid += square;
            else if (seen > 0)
                soft += square;
        }
}

void Copy::draw(QPainter& painter, const QRegion& seen) const {
    painter.setOpacity(alpha);
    if (turned)
        drawTurned(painter, seen);
    else
        drawPieces(painter, seen);
}

/// Sets no clip region: that would slow the painter.
void Copy::drawPieces(QPainter& painter, const QRegion& seen) const {
    const auto& [image, offset, solid, soft] = *painting;
    const QPoint corner = at + offset;
    const auto drawPieces = [&](const QRegion& pieces, const QImage& from) {
        for (const QRect& piece : pieces)
            for (const QRect& part : seen)
                if (const QRect both = piece.translated(corner) & part; !both.isEmpty())
                    painter.drawImage(both.topLeft(), from, both.translated(-corner));
    };
    drawPieces(soft, image);
    if (solid.isEmpty()) return;
    drawPieces(solid,
        QImage(image.constBits(), image.width(), image.height(), image.bytesPerLine(), QImage::Format_RGB32));
}

/// Also copies one transparent pixel round the picture: without it, straight edges would be jagged.
void Copy::drawTurned(QPainter& painter, const QRegion& seen) const {
    const QTransform around = painter.transform();
    const QRect pieces = (painting->solid | painting->soft).boundingRect(),
                box = pieces.adjusted(-1, -1, 1, 1) & painting->image.rect(),
                area = turned->mapRect(QRectF(box.translated(painting->offset))).toAlignedRect();
    painter.setRenderHint(QPainter::SmoothPixmapTransform);
    for (const QRect& piece : seen& area) {
        painter.setClipRect(piece);
        painter.setTransform(*turned, true);
        painter.drawImage(painting->offset + box.topLeft(), painting->image, box);
        painter.setTransform(around);
    }
    painter.setClipping(false);
}

static QImage paintText(const Drawable& drawable, const QTransform& linear, QPoint& offset) {
    const QRect area = linear.mapRect(drawable.part->reach).toAlignedRect();
    offset = area.topLeft();
    QImage image(area.size(), QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::TextAntialiasing);
    painter.translate(-offset);
    painter.setTransform(linear, true);
    Lettering(drawable.part->style, drawable.text, drawable.clip->library().texts().language())
        .paint(painter, drawable.clip->mirrored());
    return image;
}

/// Adds a soft light round the picture: its silhouette, blurred by scaling it down and up again.
static void addGlow(QImage& image, QPoint& offset, const QColor& colour) {
    constexpr int reach = 32;
    QImage silhouette(image.size() + QSize(2 * reach, 2 * reach), QImage::Format_ARGB32_Premultiplied);
    silhouette.fill(Qt::transparent);
    {
        QPainter painter(&silhouette);
        painter.drawImage(reach, reach, image);
        painter.setCompositionMode(QPainter::CompositionMode_SourceIn);
        painter.fillRect(silhouette.rect(), colour);
    }
    const QSize full = silhouette.size();
    QImage blurred = silhouette;
    for (const int part : {8, 4, 2, 1})  // scaling up in steps avoids blocky edges
        blurred = blurred.scaled(full / part, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    QImage result(full, QImage::Format_ARGB32_Premultiplied);
    result.fill(Qt::transparent);
    QPainter painter(&result);
    for (int i = 0; i < 3; ++i) painter.drawImage(0, 0, blurred);
    painter.drawImage(reach, reach, image);
    painter.end();
    image = result;
    offset -= QPoint(reach, reach);
}

// ---------------------------------------------------------------- the cache

PaintingCache::CacheKey::CacheKey(const Part* shown, const QTransform& transform, QString words)
    : part(shown), text(std::move(words)) {
    const auto fine = [](double value) { return qRound(value * 10000); };
    m11 = fine(transform.m11()), m12 = fine(transform.m12());
    m21 = fine(transform.m21()), m22 = fine(transform.m22());
}

void PaintingCache::reset(double scale) {
    scale_ = scale;
    ahead_.clear();
    single_.clear();
    groups_.clear();
}

/// The scale of the upright copy from which a turning or growing part is painted. The copy is about as large
/// as the part, or smaller if the part is much larger than the screen. While such a part moves, nobody
/// notices that it isn't sharp.
QTransform PaintingCache::uprightFor(const Part& part, const QTransform& transform) const {
    const double most =
        1.5 * 1280 * 720 * scale_ * scale_ / std::max(part.reach.width() * part.reach.height(), 1.0);
    const double wanted = std::min(std::abs(transform.determinant()) * 0.8, most);
    double size = scale_ / 4;
    while (size * size < wanted) size *= M_SQRT2;
    return QTransform::fromScale(size, size);
}

/// While a part grows or shrinks, its last copy is used until another thread has painted the next.
QTransform PaintingCache::readyUpright(const Drawable& drawable) {
    const QTransform wanted = uprightFor(*drawable.part, drawable.transform);
    if (drawable.part->kind == Part::text || isPainted(*drawable.part, wanted)) return wanted;
    for (const double size : {M_SQRT1_2, M_SQRT2}) {
        const QTransform last = wanted * QTransform::fromScale(size, size);
        if (!isPainted(*drawable.part, last)) continue;
        paintAhead(*drawable.clip, wanted);
        return last;
    }
    return wanted;
}

const PaintingCache::CacheEntry* PaintingCache::known(const Part& part, const QTransform& transform) const {
    const auto found = single_.find(CacheKey(&part, transform));
    return found != single_.end() && !found->second.source.expired() ? &found->second : nullptr;
}

bool PaintingCache::isPainted(const Part& part, const QTransform& transform) const {
    const CacheEntry* cached = known(part, transform);
    return cached && (!cached->task || cached->task->isDone());
}

/// Returns the drawing's entry in the cache, and makes one if there is none. The entry's task paints the
/// drawing on another thread, or on this one if the result is needed sooner.
PaintingCache::CacheEntry& PaintingCache::keep(
    const std::shared_ptr<const Symbol>& picture, const Part& part, const QTransform& transform) {
    CacheEntry& cached = single_[CacheKey(&part, transform)];
    cached.used = framesPainted_;
    if (!cached.source.expired()) return cached;
    cached.source = picture;
    const auto paint = [picture, &part, linear = linearPart(transform)] {
        Painting painting;
        painting.image = picture->artwork->paint(part.id, part.reach, linear, painting.offset);
        painting.findPieces();
        return painting;
    };
    cached.task = std::make_shared<Task<Painting>>(paint);
    return cached;
}

const Painting& PaintingCache::painted(const Drawable& drawable, const QTransform& transform) {
    if (drawable.part->kind != Part::text) {
        CacheEntry& cached = keep(drawable.clip->symbolAround(), *drawable.part, transform);
        if (const auto task = std::exchange(cached.task, nullptr)) cached.painting = task->take();
        return cached.painting;
    }
    CacheEntry& cached = single_[CacheKey(drawable.part, transform, drawable.text)];
    cached.used = framesPainted_;
    if (!cached.source.expired()) return cached.painting;
    cached.source = drawable.clip->symbolAround();
    cached.painting = {};
    cached.painting.image = paintText(drawable, linearPart(transform), cached.painting.offset);
    cached.painting.findPieces();
    return cached.painting;
}

const Painting& PaintingCache::ofGroup(const Drawable& drawable) {
    auto& [known, cached] = groups_[drawable.clip];
    cached.used = framesPainted_;
    cached.source = drawable.clip->weak_from_this();
    Painting& painting = cached.painting;
    if (known && *known == *drawable.group) return painting;
    known = drawable.group;
    QRect area;
    for (const Drawable& inside : known->drawables) area |= inside.area;
    painting.offset = area.topLeft();
    painting.image = QImage(area.size(), QImage::Format_ARGB32_Premultiplied);
    std::vector<Copy> copies;
    for (const Drawable& inside : known->drawables) copies.push_back(copyOf(inside));
    paintInBands(painting.image, painting.image.rect(), [&](QPainter& painter, const QRect& band) {
        painter.setCompositionMode(QPainter::CompositionMode_Source);
        painter.fillRect(band, Qt::transparent);  // by all threads: the first write to new memory is slow
        painter.setCompositionMode(QPainter::CompositionMode_SourceOver);
        painter.translate(-area.topLeft());
        const QRect seen = band.translated(area.topLeft());
        for (size_t i = 0; i < copies.size(); ++i) copies[i].draw(painter, known->drawables[i].area & seen);
    });
    if (known->glow.isValid()) addGlow(painting.image, painting.offset, known->glow);
    painting.soft = painting.image.rect();
    return painting;
}

Copy PaintingCache::copyOf(const Drawable& drawable) {
    if (drawable.group) return {&ofGroup(drawable), cornerOf(drawable), drawable.alpha};
    if (!drawable.soft) return {&painted(drawable, drawable.transform), cornerOf(drawable), drawable.alpha};
    const QTransform upright = readyUpright(drawable);
    return {&painted(drawable, upright), {}, drawable.alpha, upright.inverted() * drawable.transform};
}

QRegion PaintingCache::solidPartOf(const Drawable& drawable) {
    if (drawable.group || drawable.alpha < 1 || drawable.soft) return {};
    const Painting& painting = painted(drawable, drawable.transform);
    return painting.solid.translated(cornerOf(drawable) + painting.offset) & drawable.area;
}

void PaintingCache::paintAhead(const Clip& clip, const QTransform& transform) {
    const bool isNew = !known(*clip.part(), transform);
    const CacheEntry& cached = keep(clip.symbolAround(), *clip.part(), transform);
    if (isNew) ahead_.start([task = cached.task] { task->run(); });
}

bool PaintingCache::prepareSharp(const Drawable& drawable) {
    if (drawable.part->kind == Part::text) return true;
    paintAhead(*drawable.clip, drawable.transform);
    return isPainted(*drawable.part, drawable.transform);
}

void PaintingCache::prefetch(const Clip& clip, const QTransform& transform) {
    const bool isUpright = sameLinear(transform, QTransform::fromScale(scale_, scale_));
    paintAhead(clip, isUpright ? transform : uprightFor(*clip.part(), transform));
}

void PaintingCache::forgetOld(std::span<const Drawable> seen) {
    if (++framesPainted_ % 16 != 0) return;
    std::erase_if(single_, [](const auto& entry) { return entry.second.source.expired(); });
    std::erase_if(groups_, [](const auto& entry) { return entry.second.cached.source.expired(); });

    for (const Drawable& drawable : seen) {
        const QTransform transform =
            drawable.soft ? uprightFor(*drawable.part, drawable.transform) : drawable.transform;
        const auto single = single_.find(CacheKey(drawable.part, transform, drawable.text));
        if (single != single_.end())
            single->second.used = framesPainted_;
        else if (!drawable.group && drawable.part->kind != Part::text)
            paintAhead(*drawable.clip, transform);  // covered so far, but may become visible
        const auto group = groups_.find(drawable.clip);
        if (group != groups_.end()) group->second.cached.used = framesPainted_;
    }
    const quint64 screens = std::max(1, int(scale_ * scale_));
    const quint64 oldest = framesPainted_ - std::min<quint64>(framesPainted_, 256 / screens);
    std::erase_if(single_, [=](const auto& entry) { return entry.second.used < oldest; });
    std::erase_if(groups_, [=](const auto& entry) { return entry.second.cached.used < oldest; });
}
