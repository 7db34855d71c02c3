#include "platform/symbol.h"

#include <QBuffer>
#include <QImageReader>
#include <QPainter>
#include <QtMath>
#include <algorithm>

#include "platform/bands.h"
#include "platform/stage.h"

bool Frames::contain(int frame) const {
    return ranges_.empty() || std::any_of(ranges_.begin(), ranges_.end(), [frame](auto range) {
        return range.first <= frame && frame <= range.second;
    });
}

std::optional<int> Frames::nextBeginning(int after) const {
    std::optional<int> next;
    for (const auto& [first, last] : ranges_)
        if (first > after) next = std::min(first, next.value_or(first));
    return next;
}

std::vector<double> Motion::at(double part) const {
    const double eased = ease.valueForProgress(std::clamp(part, 0.0, 1.0));
    size_t next = 1;
    while (next + 1 < times.size() && times[next] < eased) ++next;
    const double span = times[next] - times[next - 1];
    const double between = span > 0 ? std::clamp((eased - times[next - 1]) / span, 0.0, 1.0) : 1;
    std::vector<double> result = values[next - 1];
    for (size_t i = 0; i < result.size(); ++i) result[i] += (values[next][i] - result[i]) * between;
    return result;
}

bool Motion::looksAlike(double part, double other) const {
    const double unseen = kind == opacity ? 0.1 : kind == scale ? 0.05 : 3;  // 3 pixels or degrees
    return std::ranges::equal(
        at(part), at(other), [unseen](double a, double b) { return std::abs(a - b) < unseen; });
}

int Symbol::frameOf(const QString& label) const {
    for (const Label& known : labels)
        if (known.name == label) return known.frame;
    return 0;
}

QString Symbol::labelAt(int frame) const {
    QString result;
    for (const Label& label : labels)
        if (label.frame <= frame) result = label.name;
    return result;
}

int Symbol::endOf(int frame) const {
    for (const Label& label : labels)
        if (label.frame > frame) return label.frame - 1;
    return frames;
}

int Symbol::nextArrival(int after) const {
    int next = frames + 1;
    for (const Part& part : parts) {
        next = std::min(next, part.on.nextBeginning(after).value_or(next));
        if (part.inside && part.inside->follows) next = std::min(next, part.inside->nextArrival(after));
    }
    return next;
}

Artwork::Artwork(QString path, const QByteArray& svg) : file(std::move(path)), renderer_(svg) {
    renderer_.setAspectRatioMode(Qt::IgnoreAspectRatio);
}

Artwork::Artwork(QImage photograph) : photograph_(std::move(photograph)) {}

QRectF Artwork::box(const QString& drawing) const {
    if (!photograph_.isNull()) return photograph_.rect();
    const QMutexLocker alone(&lock_);
    return renderer_.boundsOnElement(drawing);
}

QImage Artwork::paint(
    const QString& drawing, const QRectF& reach, const QTransform& linear, QPoint& offset) const {
    const QRect area = linear.mapRect(reach).toAlignedRect();
    offset = area.topLeft();
    if (area.isEmpty() || area.width() > 8192 || area.height() > 8192) return {};
    if (!photograph_.isNull())
        return photograph_.transformed(linear, Qt::SmoothTransformation)
            .convertToFormat(QImage::Format_ARGB32_Premultiplied);
    QImage image(area.size(), QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    const QMutexLocker alone(&lock_);  // locked here, not on a pool thread, which could deadlock
    paintInOnePiece([&] {
        QPainter painter(&image);
        painter.setRenderHint(QPainter::Antialiasing);
        painter.setRenderHint(QPainter::SmoothPixmapTransform);
        painter.translate(-offset);
        painter.setTransform(linear, true);
        renderer_.render(&painter, drawing, renderer_.boundsOnElement(drawing));
    });
    return image;
}

bool Artwork::covers(const QString& drawing, QPointF point) const {
    constexpr double scale = 0.25;
    auto silhouette = silhouettes_.find(drawing);
    if (silhouette == silhouettes_.end()) {
        QPoint offset;
        QImage image = paint(drawing, box(drawing), QTransform::fromScale(scale, scale), offset);
        silhouette = silhouettes_.insert(
            drawing, {image.convertToFormat(QImage::Format_Alpha8), QRectF(offset, QSizeF(image.size()))});
    }
    constexpr int solid = 90;  // alpha, 0 to 255: touches go through shadows and rays of light
    const QPoint pixel = (point * scale - silhouette->box.topLeft()).toPoint();
    return silhouette->image.valid(pixel) && qAlpha(silhouette->image.pixel(pixel)) > solid;
}

/// Checks the size in the header before anything large is unpacked.
std::shared_ptr<const Symbol> readPhotograph(const QByteArray& png) {
    // A PNG file can also hold compressed texts, which can expand a thousandfold.
    if (png.contains("zTXt") || png.contains("iTXt")) return nullptr;
    QBuffer file;
    file.setData(png);
    QImageReader reader(&file, "png");
    reader.setAutoDetectImageFormat(false);
    const QSize size = reader.size();
    if (size.isEmpty() || size.boundedTo(Stage::size) != size) return nullptr;
    const QImage photograph = reader.read();
    if (photograph.isNull()) return nullptr;

    auto symbol = std::make_shared<Symbol>();
    symbol->artwork = std::make_shared<Artwork>(photograph);
    symbol->viewBox = photograph.rect();
    symbol->mirrored = Mirrored::no;
    symbol->middle = symbol->viewBox.center().x();
    symbol->parts.push_back({.id = "photograph", .box = symbol->viewBox, .reach = symbol->viewBox});
    return symbol;
}
