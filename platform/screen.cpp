#include "platform/screen.h"

#include <QPainter>
#include <algorithm>

#include "platform/lettering.h"
#include "platform/library.h"

static QTransform linearPart(const QTransform& place) {
    return QTransform(place.m11(), place.m12(), place.m21(), place.m22(), 0, 0);
}

static bool sameLinear(const QTransform& a, const QTransform& b) {
    const auto near = [](double x, double y) { return std::abs(x - y) < 1e-4; };
    return near(a.m11(), b.m11()) && near(a.m12(), b.m12()) && near(a.m21(), b.m21()) &&
           near(a.m22(), b.m22());
}

/// Pictures stand on whole pixels, so that they are copied as they are.
static QPoint cornerOf(const auto& item) { return {qRound(item.place.dx()), qRound(item.place.dy())}; }

bool Screen::Item::operator==(const Item& other) const {
    const bool sameSource = !source.owner_before(other.source) && !other.source.owner_before(source);
    return part == other.part && sameSource && alpha == other.alpha && window == other.window &&
           text == other.text && area == other.area && sameLinear(place, other.place) &&
           QPointF(place.dx() - other.place.dx(), place.dy() - other.place.dy()).manhattanLength() < 0.01 &&
           (group == other.group || (group && other.group && *group == *other.group));
}

void Screen::resize(QSize pixels) {
    if (image_.size() != pixels) beginAnew(pixels);
}

/// What was painted has another size, or is in another language.
void Screen::beginAnew(QSize pixels) {
    image_ = QImage(pixels, QImage::Format_RGB32);
    image_.fill(Qt::black);
    items_.clear();
    rasters_.clear();
    groups_.clear();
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
                     std::vector<Item>& items) {
    if (!clip.shown() || clip.alpha() <= 0 || (clip.part() && clip.part()->kind == Part::area)) return;
    const size_t first = items.size();
    const auto inside = std::ptrdiff_t(lively_.size());
    const auto next = clip.nextLook();
    if (next) nextLook_ = std::min(nextLook_.value_or(*next), *next);
    const bool asOne = collectParts(clip, around, alpha, window, items);
    if (!next && !(asOne && std::ptrdiff_t(lively_.size()) > inside)) return;
    lively_.erase(lively_.begin() + inside, lively_.end());
    lively_.push_back({&clip, around, alpha, window, first, items.size() - first});
}

bool Screen::collectParts(Clip& clip, const QTransform& around, double alpha, QRect window,
                          std::vector<Item>& items) {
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
            items.push_back({&clip, clip.symbolAround(), part, place, alpha, window, text, nullptr, area});
        return false;
    }
    const bool asOne = clip.glow().isValid() || (ownAlpha < 1 && clip.children().size() > 1);
    if (asOne)
        collectGroup(clip, place, alpha, window, items);
    else
        for (const ClipPointer& child : clip.children()) collect(*child, place, alpha, window, items);
    return asOne;
}

/// What stands in a group is placed from the group's own corner, so that a group that only wanders keeps its
/// picture.
void Screen::collectGroup(Clip& clip, const QTransform& place, double alpha, QRect window,
                          std::vector<Item>& items) {
    const QPoint corner(qRound(place.dx()), qRound(place.dy()));
    const QTransform inside = place * QTransform::fromTranslate(-corner.x(), -corner.y());
    auto group = std::make_shared<Group>();
    group->glow = clip.glow();
    const QRect far(-4096, -4096, 8192, 8192);
    for (const ClipPointer& child : clip.children()) collect(*child, inside, 1, far, group->items);
    QRect area;
    for (const Item& item : group->items) area |= item.area;
    if (area.isEmpty()) return;
    if (group->glow.isValid()) area.adjust(-40, -40, 40, 40);
    area = area.translated(corner) & window;
    if (area.isEmpty()) return;
    const QTransform wandered = QTransform::fromTranslate(corner.x(), corner.y());
    items.push_back({&clip, clip.symbolAround(), clip.part(), wandered, alpha, window, {}, group, area});
}

/// Pictures that came, went, changed, or now stand in front of what was in front of them.
QRegion Screen::difference(std::span<const Item> before, std::span<const Item> now) {
    QRegion region;
    for (const Item& item : now) {
        const auto same = std::ranges::find(before, item);
        if (same == before.end()) {
            region += item.area;
            continue;
        }
        for (const Item& other : std::span(before.begin(), same)) region += other.area;
        before = {same + 1, before.end()};
    }
    for (const Item& gone : before) region += gone.area;
    return region;
}

QRegion Screen::lookAtAll() {
    const QTransform toScreen = QTransform::fromScale(double(image_.width()) / Stage::size.width(),
                                                      double(image_.height()) / Stage::size.height());
    const std::vector<Item> before = std::exchange(items_, {});
    items_.reserve(before.size() + 16);
    lively_.clear();
    collect(stage_.root(), toScreen, 1, image_.rect(), items_);
    return difference(before, items_);
}

QRegion Screen::lookAtLively() {
    QRegion region;
    std::vector<Item> items;
    auto rest = items_.begin();
    for (const Lively& one : std::exchange(lively_, {})) {
        const auto first = items_.begin() + std::ptrdiff_t(one.first);
        const auto end = first + std::ptrdiff_t(one.count);
        std::move(rest, first, std::back_inserter(items));
        rest = end;
        const size_t place = items.size();
        collect(*one.clip, one.around, one.alpha, one.window, items);
        region += difference({first, end}, std::span(items).subspan(place));
    }
    std::move(rest, items_.end(), std::back_inserter(items));
    items_ = std::move(items);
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
    ++paints_;
    const quint64 changes = stage_.library().changes();
    const bool onlyTimePassed = std::exchange(painted_, changes) == changes;
    QRegion region = onlyTimePassed ? lookAtLively() : lookAtAll();
    if (std::exchange(whole_, false)) region = image_.rect();
    for (const Item& item : items_)
        if (turned_.contains(item.clip)) region += item.area;
    turned_.clear();
    QRegion painted;
    for (const QRect& piece : apart(region)) {
        if (isLarge(piece.size()))
            paintOnBackdrop(piece);
        else
            paint(image_, items_, piece);
        painted += piece;
    }
    unsettled_ = !turned_.empty() && !(onlyTimePassed && nextLook_);  // what turns by the clock turns on
    last_.clear();
    for (const Item& item : items_) last_[item.clip] = {item.part, item.place, item.alpha};
    forgetOld();
    return painted;
}

/// What is large and moves, and what stands in front of it, is painted over a copy of all the rest.
void Screen::paintOnBackdrop(const QRect& piece) {
    std::vector<Item> place, over;
    QRegion covered;
    for (const Item& item : items_) {
        const bool isOver = (moves(item) && isLarge(item.area.size())) || covered.intersects(item.area);
        (isOver ? over : place).push_back(item);
        if (isOver) covered += item.area;
    }
    paint(image_, over, piece, backdropOf(place));
}

/// The one of this place, with what has changed painted anew.
const QImage& Screen::backdropOf(const std::vector<Item>& place) {
    const QRegion whole = image_.rect();
    QRegion changed;
    auto known = std::ranges::find_if(backdrops_, [&](const Backdrop& backdrop) {
        changed = difference(backdrop.items, place);
        return !backdrop.image.isNull() && !(whole - changed).isEmpty();
    });
    if (known == backdrops_.end()) {
        *--known = {{}, QImage(image_.size(), image_.format())};
        changed = whole;
    }
    std::rotate(backdrops_.begin(), known, known + 1);
    auto& [items, image] = backdrops_.front();
    for (const QRect& piece : apart(changed)) paint(image, place, piece);
    items = place;
    for (Item& item : items)
        if (turned_.contains(item.clip)) item.part = nullptr;  // is painted sharp the next time
    return image;
}

/// From the front to the back it finds out what is seen of each picture, then paints them the other way.
void Screen::paint(QImage& image, const std::vector<Item>& items, QRegion region, const QImage& behind) {
    std::vector<std::pair<const Item*, QRegion>> seen;
    for (size_t i = items.size(); i-- > 0 && !region.isEmpty();) {
        if (!region.intersects(items[i].area)) continue;
        seen.emplace_back(&items[i], region & items[i].area);
        region -= hiddenBy(items[i]);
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
QRegion Screen::hiddenBy(const Item& item) {
    if (item.group || item.alpha < 1 || !isLarge(item.area.size()) || turns(item)) return {};
    const Raster& raster = rasterOf(item, linearPart(item.place));
    QRegion hidden;
    for (const QRect& piece : raster.solid)
        if (isLarge(piece.size())) hidden += piece.translated(cornerOf(item) + raster.offset);
    return hidden & item.area;
}

/// None if it wasn't there: another clip may have come to the same address.
const Screen::Stand* Screen::lastOf(const Item& item) const {
    const auto last = last_.find(item.clip);
    return last != last_.end() && last->second.part == item.part ? &last->second : nullptr;
}

/// Whether it turned or grew since the last picture: then a sharp copy would be made for one frame only.
bool Screen::turns(const Item& item) const {
    const Stand* last = lastOf(item);
    return last && !sameLinear(last->place, item.place);
}

bool Screen::moves(const Item& item) const {
    const Stand* last = lastOf(item);
    return last && (last->place != item.place || last->alpha != item.alpha);
}

/// What turns or grows is painted from one upright copy: in its natural size, or doubled until it is large
/// enough.
double Screen::sizeWhileTurning(const QTransform& place) const {
    double size = double(image_.width()) / Stage::size.width();
    while (size * size < std::abs(place.determinant()) * 0.9) size *= 2;
    return size;
}

void Screen::draw(QPainter& painter, const Item& item, const QRegion& seen) {
    painter.setOpacity(item.alpha);
    if (item.group) {
        rasterOf(item.clip, item.group).draw(painter, cornerOf(item), seen);
    } else if (turns(item)) {
        const double size = sizeWhileTurning(item.place);
        const QTransform upright = QTransform::fromScale(size, size);
        const Raster& raster = rasterOf(item, upright);
        painter.save();
        painter.setClipRegion(seen);
        painter.setRenderHint(QPainter::SmoothPixmapTransform);
        painter.setTransform(upright.inverted() * item.place, true);
        painter.drawImage(raster.offset, raster.image);
        painter.restore();
        turned_.insert(item.clip);
    } else {
        rasterOf(item, linearPart(item.place)).draw(painter, cornerOf(item), seen);
    }
}

// ---------------------------------------------------------------- rasterising

QImage Screen::paintText(const Item& item, const QTransform& linear, QPoint& offset) {
    const TextStyle& style = item.part->style;
    const QRect area = linear.mapRect(style.box).toAlignedRect().adjusted(-2, -2, 2, 2);
    offset = area.topLeft();
    QImage image(area.size(), QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::TextAntialiasing);
    painter.translate(-offset);
    painter.setTransform(linear, true);
    Lettering(style, item.text, item.clip->library().texts().language())
        .paint(painter, item.clip->mirrored());
    return image;
}

/// A small picture is painted faster in one piece.
void Screen::Raster::findPieces() {
    constexpr int side = 64, unseen = 2, small = 400 * 400;
    if (image.width() * image.height() < small) {
        soft = image.rect();
        return;
    }
    for (int top = 0; top < image.height(); top += side)
        for (int left = 0; left < image.width(); left += side) {
            const QRect square = QRect(left, top, side, side) & image.rect();
            int least = 255, most = 0;
            for (int y = square.top(); y <= square.bottom(); ++y) {
                const auto* line = reinterpret_cast<const QRgb*>(image.constScanLine(y));
                for (int x = square.left(); x <= square.right(); ++x) {
                    least = std::min(least, qAlpha(line[x]));
                    most = std::max(most, qAlpha(line[x]));
                }
            }
            if (least == 255)
                solid += square;
            else if (most > unseen)
                soft += square;
        }
}

/// Without a clip, which would make the painter slow.
void Screen::Raster::draw(QPainter& painter, QPoint at, const QRegion& seen) const {
    const QPoint corner = at + offset;
    const auto paintPieces = [&](const QRegion& pieces, const QImage& from) {
        for (const QRect& piece : pieces)
            for (const QRect& part : seen)
                if (const QRect both = piece.translated(corner) & part; !both.isEmpty())
                    painter.drawImage(both.topLeft(), from, both.translated(-corner));
    };
    paintPieces(soft, image);
    if (solid.isEmpty()) return;
    paintPieces(solid, QImage(image.constBits(), image.width(), image.height(), image.bytesPerLine(),
                              QImage::Format_RGB32));
}

Screen::Subject Screen::subjectOf(const Item& item, const QTransform& linear) {
    const auto fine = [](double value) { return qRound(value * 10000); };
    return {item.part,          fine(linear.m11()), fine(linear.m12()),
            fine(linear.m21()), fine(linear.m22()), item.text};
}

const Screen::Raster& Screen::rasterOf(const Item& item, const QTransform& linear) {
    Raster& raster = rasters_[subjectOf(item, linear)];
    raster.used = paints_;
    if (!raster.source.expired()) return raster;
    const Part& part = *item.part;
    raster = {.used = paints_, .source = item.clip->symbolAround()};
    raster.image = part.kind == Part::text
                       ? paintText(item, linear, raster.offset)
                       : item.clip->artwork()->paint(part.id, part.reach, linear, raster.offset);
    raster.findPieces();
    return raster;
}

/// A soft light round the picture, from a small copy of its silhouette blown up again.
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
    for (const int part : {8, 4, 2, 1})  // blown up in steps it has no stairs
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

const Screen::Raster& Screen::rasterOf(const Clip* clip, const std::shared_ptr<const Group>& group) {
    auto& [known, raster] = groups_[clip];
    raster.used = paints_;
    raster.source = clip->weak_from_this();
    if (known && *known == *group) return raster;
    known = group;
    QRect area;
    for (const Item& item : group->items) area |= item.area;
    raster.offset = area.topLeft();
    raster.image = QImage(area.size(), QImage::Format_ARGB32_Premultiplied);
    raster.image.fill(Qt::transparent);
    QPainter painter(&raster.image);
    painter.translate(-area.topLeft());
    for (const Item& item : group->items) {
        last_.erase(item.clip);  // the group's picture is kept: even what turns is sharp in it
        draw(painter, item, item.area);
    }
    painter.end();
    if (group->glow.isValid()) addGlow(raster.image, raster.offset, group->glow);
    raster.soft = raster.image.rect();
    return raster;
}

/// Keeps what is on the screen and what was lately, but nothing of a level that was left.
void Screen::forgetOld() {
    if (paints_ % 16 != 0) return;
    std::erase_if(rasters_, [](const auto& entry) { return entry.second.source.expired(); });
    std::erase_if(groups_, [](const auto& entry) { return entry.second.second.source.expired(); });
    for (Backdrop& backdrop : backdrops_)
        if (std::ranges::any_of(backdrop.items,
                                [](const Item& item) { return !item.group && item.source.expired(); }))
            backdrop = {};

    for (const Item& item : items_) {
        const auto raster = rasters_.find(subjectOf(item, linearPart(item.place)));
        if (raster != rasters_.end()) raster->second.used = paints_;
        const auto group = groups_.find(item.clip);
        if (group != groups_.end()) group->second.second.used = paints_;
    }
    const qint64 larger = std::max(1, image_.width() * image_.height() / (1280 * 720));
    const quint64 oldest = paints_ - std::min<quint64>(paints_, 256 / larger);
    std::erase_if(rasters_, [=](const auto& entry) { return entry.second.used < oldest; });
    std::erase_if(groups_, [=](const auto& entry) { return entry.second.second.used < oldest; });
}
