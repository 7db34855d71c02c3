#include "platform/screen.h"

#include <QPainter>
#include <QTextOption>
#include <algorithm>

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
    return clip == other.clip && part == other.part && alpha == other.alpha && window == other.window &&
           text == other.text && area == other.area && sameLinear(place, other.place) &&
           QPointF(place.dx() - other.place.dx(), place.dy() - other.place.dy()).manhattanLength() < 0.01 &&
           (group == other.group || (group && other.group && *group == *other.group));
}

void Screen::resize(QSize pixels) {
    if (image_.size() == pixels) return;
    image_ = QImage(pixels, QImage::Format_RGB32);
    image_.fill(Qt::black);
    items_.clear();
    rasters_.clear();
    groups_.clear();
    repaint();
}

QPointF Screen::toCanvas(QPointF pixel) const {
    return {pixel.x() * Stage::size.width() / image_.width(),
            pixel.y() * Stage::size.height() / image_.height()};
}

bool Screen::needsPainting() const {
    constexpr int breath = 50;  // milliseconds: smoke and flicker need no more, and a phone's battery is glad
    if (painted_ != stage_.library().changes()) return true;
    return alive_ ? stage_.library().clock().now() >= paintedAt_ + breath : unsettled_;
}

// ---------------------------------------------------------------- what is to be seen

void Screen::collect(Clip& clip, const QTransform& parentPlace, double alpha, QRect window,
                     std::vector<Item>& items) {
    const double ownAlpha = clip.alphaNow();
    alive_ |= clip.shown() && clip.alpha() > 0 && clip.movesByClock();  // also what flickers out for a moment
    if (!clip.shown() || ownAlpha <= 0.004) return;
    const QTransform place = clip.place() * parentPlace;
    if (const auto ownWindow = clip.window()) window &= place.mapRect(*ownWindow).toAlignedRect();
    if (window.isEmpty()) return;
    alpha *= ownAlpha;

    const Part* part = clip.part();
    if (part && (part->kind == Part::drawing || part->kind == Part::text)) {
        const QString text = part->kind == Part::text ? clip.text() : QString();
        if (part->kind == Part::text && text.isEmpty()) return;
        const QRectF box = part->kind == Part::text ? part->style.box : part->reach;
        const QRect area = place.mapRect(box).toAlignedRect().adjusted(-1, -1, 1, 1) & window;
        if (!area.isEmpty()) items.push_back({&clip, part, place, alpha, window, text, nullptr, area});
        return;
    }
    if (clip.glow().isValid() || (ownAlpha < 1 && clip.children().size() > 1))
        return collectGroup(clip, place, alpha, window, items);
    for (const ClipPointer& child : clip.children()) collect(*child, place, alpha, window, items);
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
    items.push_back({&clip, clip.part(), wandered, alpha, window, {}, group, area});
}

/// Pictures that came, went, changed, or now stand in front of what was in front of them.
QRegion Screen::difference(const std::vector<Item>& items) const {
    QRegion region;
    std::unordered_map<const Clip*, size_t> before;
    for (size_t i = 0; i < items_.size(); ++i) before[items_[i].clip] = i;
    size_t highest = 0;
    for (const Item& item : items) {
        const auto known = before.find(item.clip);
        if (known == before.end()) {
            region += item.area;
            continue;
        }
        const Item& old = items_[known->second];
        if (!(old == item) || known->second < highest) region += QRegion(old.area) + item.area;
        highest = std::max(highest, known->second);
        before.erase(known);
    }
    for (const auto& [clip, index] : before) region += items_[index].area;
    return region;
}

// ---------------------------------------------------------------- painting

QRegion Screen::paint() {
    Q_ASSERT(!image_.isNull());
    const bool first = painted_ == nothingYet;
    painted_ = stage_.library().changes();
    paintedAt_ = stage_.library().clock().now();
    const bool settling = std::exchange(unsettled_, false);
    alive_ = false;
    ++paints_;

    const QTransform toScreen = QTransform::fromScale(double(image_.width()) / Stage::size.width(),
                                                      double(image_.height()) / Stage::size.height());
    std::vector<Item> items;
    collect(stage_.root(), toScreen, 1, image_.rect(), items);
    QRegion region = first ? QRegion(image_.rect()) : difference(items);
    if (settling)
        for (const Item& item : items)
            if (turned_.contains(item.clip)) region += item.area;
    turned_.clear();
    if (region.rectCount() > 8) region = region.boundingRect();

    if (!region.isEmpty()) {
        QPainter painter(&image_);
        painter.setClipRegion(region);
        const auto covering = lastToCover(items, region.boundingRect());
        if (!covering) painter.fillRect(region.boundingRect(), Qt::black);
        for (size_t i = covering.value_or(0); i < items.size(); ++i)
            if (region.intersects(items[i].area)) draw(painter, items[i]);
    }
    items_ = std::move(items);
    lastPlaces_.clear();
    for (const Item& item : items_) lastPlaces_[item.clip] = item.place;
    forgetOld();
    return region;
}

/// What lies behind a picture without holes is not seen.
std::optional<size_t> Screen::lastToCover(const std::vector<Item>& items, const QRect& bounds) {
    for (size_t i = items.size(); i-- > 0;) {
        const Item& item = items[i];
        if (item.group || !item.text.isEmpty() || item.alpha < 1 || !item.area.contains(bounds) ||
            turns(item))
            continue;
        const Raster& raster = rasterOf(item, linearPart(item.place));
        const QRect covered(cornerOf(item) + raster.offset, raster.image.size());
        if (raster.image.format() == QImage::Format_RGB32 && covered.contains(bounds)) return i;
    }
    return {};
}

/// Whether it turned or grew since the last picture: then a sharp copy would be made for one frame only.
bool Screen::turns(const Item& item) const {
    const auto last = lastPlaces_.find(item.clip);
    return last != lastPlaces_.end() && !sameLinear(last->second, item.place);
}

/// What turns or grows is painted from one upright copy: in its natural size, or doubled until it is large
/// enough.
double Screen::sizeWhileTurning(const QTransform& place) const {
    double size = double(image_.width()) / Stage::size.width();
    while (size * size < std::abs(place.determinant()) * 0.9) size *= 2;
    return size;
}

void Screen::draw(QPainter& painter, const Item& item) {
    painter.setOpacity(item.alpha);
    const bool clipped = !item.window.contains(image_.rect());
    if (clipped) {
        painter.save();
        painter.setClipRect(item.window, Qt::IntersectClip);
    }
    const QPoint corner = cornerOf(item);
    if (item.group) {
        const Raster& raster = rasterOf(item.clip, item.group);
        painter.drawImage(corner + raster.offset, raster.image);
    } else if (turns(item)) {
        const double size = sizeWhileTurning(item.place);
        const QTransform upright = QTransform::fromScale(size, size);
        const Raster& raster = rasterOf(item, upright);
        painter.save();
        painter.setRenderHint(QPainter::SmoothPixmapTransform);
        painter.setTransform(upright.inverted() * item.place, true);
        painter.drawImage(raster.offset, raster.image);
        painter.restore();
        turned_.insert(item.clip);
        unsettled_ = true;
    } else {
        rasterOf(item, linearPart(item.place)).draw(painter, corner);
    }
    if (clipped) painter.restore();
}

// ---------------------------------------------------------------- rasterising

/// A text that a language lacks is English, also between Arabic ones.
static bool hasRightToLeftLetters(const QString& text) {
    return std::any_of(text.begin(), text.end(), [](QChar letter) {
        return letter.direction() == QChar::DirR || letter.direction() == QChar::DirAL;
    });
}

static QImage paintText(const QString& text, const TextStyle& style, const QTransform& linear,
                        QPoint& offset) {
    const QRect area = linear.mapRect(style.box).toAlignedRect().adjusted(-2, -2, 2, 2);
    offset = area.topLeft();
    QImage image(area.size(), QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::TextAntialiasing);
    painter.translate(-offset);
    painter.setTransform(linear, true);
    QTextOption option(style.alignment);
    option.setWrapMode(QTextOption::WordWrap);
    option.setTextDirection(hasRightToLeftLetters(text) ? Qt::RightToLeft : Qt::LeftToRight);
    QFont font(style.family);
    font.setWeight(QFont::Weight(style.weight));
    font.setHintingPreference(QFont::PreferNoHinting);
    for (int size = style.size; size >= 8; --size) {  // shrinks until it fits
        font.setPixelSize(size);
        painter.setFont(font);
        const QRectF needed = painter.boundingRect(style.box, text, option);
        if (needed.height() <= style.box.height() + 1 && needed.width() <= style.box.width() + 1) break;
    }
    painter.setPen(style.colour);
    painter.drawText(style.box, text, option);
    return image;
}

/// A picture without holes is copied to the screen, not blended. Of one that is mostly empty, as the shade
/// round a room is, only the pieces with something in them are painted.
void Screen::Raster::findPieces() {
    constexpr int side = 64, unseen = 2;
    bool solid = true;
    for (int top = 0; top < image.height(); top += side) {
        QRect row;  // grows over neighbouring squares
        for (int left = 0; left < image.width(); left += side) {
            const QRect square = QRect(left, top, side, side) & image.rect();
            bool empty = true;
            for (int y = square.top(); y <= square.bottom(); ++y) {
                const auto* line = reinterpret_cast<const QRgb*>(image.constScanLine(y));
                for (int x = square.left(); x <= square.right(); ++x) {
                    empty &= qAlpha(line[x]) <= unseen;
                    solid &= qAlpha(line[x]) == 255;
                }
            }
            if (!empty)
                row |= square;
            else if (!row.isEmpty())
                pieces.push_back(std::exchange(row, {}));
        }
        if (!row.isEmpty()) pieces.push_back(row);
    }
    if (!solid) return;
    image.reinterpretAsFormat(QImage::Format_RGB32);
    pieces = {image.rect()};
}

void Screen::Raster::draw(QPainter& painter, QPoint at) const {
    for (const QRect& piece : pieces) painter.drawImage(at + offset + piece.topLeft(), image, piece);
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
                       ? paintText(item.text, part.style, linear, raster.offset)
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
    for (const Item& item : group->items) draw(painter, item);
    painter.end();
    if (group->glow.isValid()) addGlow(raster.image, raster.offset, group->glow);
    return raster;
}

/// Keeps what is on the screen and what was lately, but nothing of a level that was left.
void Screen::forgetOld() {
    std::erase_if(rasters_, [](const auto& entry) { return entry.second.source.expired(); });
    std::erase_if(groups_, [](const auto& entry) { return entry.second.second.source.expired(); });
    if (paints_ % 64 != 0) return;

    for (const Item& item : items_) {
        const auto raster = rasters_.find(subjectOf(item, linearPart(item.place)));
        if (raster != rasters_.end()) raster->second.used = paints_;
        const auto group = groups_.find(item.clip);
        if (group != groups_.end()) group->second.second.used = paints_;
    }
    const quint64 oldest = paints_ - std::min<quint64>(paints_, 256);
    std::erase_if(rasters_, [=](const auto& entry) { return entry.second.used < oldest; });
    std::erase_if(groups_, [=](const auto& entry) { return entry.second.second.used < oldest; });
}
