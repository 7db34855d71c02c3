#include "platform/paintings.h"

#include <QPainter>
#include <algorithm>

#include "platform/lettering.h"
#include "platform/library.h"

QTransform linearPart(const QTransform& place) {
    return QTransform(place.m11(), place.m12(), place.m21(), place.m22(), 0, 0);
}

bool sameLinear(const QTransform& a, const QTransform& b) {
    const auto near = [](double x, double y) { return std::abs(x - y) < 1e-4; };
    return near(a.m11(), b.m11()) && near(a.m12(), b.m12()) && near(a.m21(), b.m21()) &&
           near(a.m22(), b.m22());
}

bool Sight::operator==(const Sight& other) const {
    const bool sameSource = !source.owner_before(other.source) && !other.source.owner_before(source);
    return part == other.part && sameSource && alpha == other.alpha && window == other.window &&
           text == other.text && area == other.area && sameLinear(place, other.place) &&
           QPointF(place.dx() - other.place.dx(), place.dy() - other.place.dy()).manhattanLength() < 0.01 &&
           (group == other.group || (group && other.group && *group == *other.group));
}

// ---------------------------------------------------------------- one painting

/// A small picture is painted faster in one piece.
void Painting::findPieces() {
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
void Painting::draw(QPainter& painter, QPoint at, const QRegion& seen) const {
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

static QImage paintText(const Sight& sight, const QTransform& linear, QPoint& offset) {
    const TextStyle& style = sight.part->style;
    const QRect area = linear.mapRect(style.box).toAlignedRect().adjusted(-2, -2, 2, 2);
    offset = area.topLeft();
    QImage image(area.size(), QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    QPainter painter(&image);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::TextAntialiasing);
    painter.translate(-offset);
    painter.setTransform(linear, true);
    Lettering(style, sight.text, sight.clip->library().texts().language())
        .paint(painter, sight.clip->mirrored());
    return image;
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

// ---------------------------------------------------------------- all of them

Paintings::Subject::Subject(const Sight& sight, const QTransform& linear)
    : part(sight.part), text(sight.text) {
    const auto fine = [](double value) { return qRound(value * 10000); };
    m11 = fine(linear.m11()), m12 = fine(linear.m12());
    m21 = fine(linear.m21()), m22 = fine(linear.m22());
}

const Painting& Paintings::of(const Sight& sight) {
    return sight.group ? ofGroup(sight) : of(sight, linearPart(sight.place));
}

const Painting& Paintings::of(const Sight& sight, const QTransform& linear) {
    Painting& painting = single_[Subject(sight, linear)];
    painting.used = pictures_;
    if (!painting.source.expired()) return painting;
    const Part& part = *sight.part;
    painting = {.used = pictures_, .source = sight.clip->symbolAround()};
    painting.image = part.kind == Part::text
                         ? paintText(sight, linear, painting.offset)
                         : sight.clip->artwork()->paint(part.id, part.reach, linear, painting.offset);
    painting.findPieces();
    return painting;
}

const Painting& Paintings::ofGroup(const Sight& sight) {
    auto& [known, painting] = groups_[sight.clip];
    painting.used = pictures_;
    painting.source = sight.clip->weak_from_this();
    if (known && *known == *sight.group) return painting;
    known = sight.group;
    QRect area;
    for (const Sight& inside : known->sights) area |= inside.area;
    painting.offset = area.topLeft();
    painting.image = QImage(area.size(), QImage::Format_ARGB32_Premultiplied);
    painting.image.fill(Qt::transparent);
    QPainter painter(&painting.image);
    painter.translate(-area.topLeft());
    for (const Sight& inside : known->sights) {
        painter.setOpacity(inside.alpha);
        of(inside).draw(painter, inside.corner(), inside.area);
    }
    painter.end();
    if (known->glow.isValid()) addGlow(painting.image, painting.offset, known->glow);
    painting.soft = painting.image.rect();
    return painting;
}

void Paintings::clear() {
    single_.clear();
    groups_.clear();
}

void Paintings::forgetOld(std::span<const Sight> seen, int screens) {
    if (++pictures_ % 16 != 0) return;
    std::erase_if(single_, [](const auto& entry) { return entry.second.source.expired(); });
    std::erase_if(groups_, [](const auto& entry) { return entry.second.painting.source.expired(); });

    for (const Sight& sight : seen) {
        const auto single = single_.find(Subject(sight, linearPart(sight.place)));
        if (single != single_.end()) single->second.used = pictures_;
        const auto group = groups_.find(sight.clip);
        if (group != groups_.end()) group->second.painting.used = pictures_;
    }
    const quint64 oldest = pictures_ - std::min<quint64>(pictures_, 256 / quint64(screens));
    std::erase_if(single_, [=](const auto& entry) { return entry.second.used < oldest; });
    std::erase_if(groups_, [=](const auto& entry) { return entry.second.painting.used < oldest; });
}
