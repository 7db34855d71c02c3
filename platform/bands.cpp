#include "platform/bands.h"

#include <QPainter>
#include <QSemaphore>
#include <QThreadPool>
#include <atomic>

namespace {

/// Whoever comes to help calls the next one first: nobody has to wake them all.
class Bands : public std::enable_shared_from_this<Bands> {
public:
    Bands(int count, std::function<void(int band)> paint) : count_(count), paint_(std::move(paint)) {}

    void work(bool together) {
        if (together && next_ < count_)
            QThreadPool::globalInstance()->tryStart([self = shared_from_this()] { self->work(true); });
        for (int band = next_++; band < count_; band = next_++) {
            paint_(band);
            painted_.release();
        }
    }
    void wait() { painted_.acquire(count_); }

private:
    const int count_;
    const std::function<void(int band)> paint_;  ///< not after the last band: its painter has gone on
    std::atomic<int> next_ = 0;
    QSemaphore painted_;
};

}  // namespace

void paintInBands(QImage& image, const QRect& area,
                  const std::function<void(QPainter& painter, const QRect& band)>& paint) {
    constexpr int lines = 45;  // of more, the painter would share every single picture among threads
    constexpr int large = 400 * 400;
    uchar* const bits = image.bits();
    const auto paintBand = [&](int band) {
        const QRect rows = area & QRect(area.left(), area.top() + band * lines, area.width(), lines);
        QImage part(bits + rows.top() * image.bytesPerLine(), image.width(), rows.height(),
                    image.bytesPerLine(), image.format());
        QPainter painter(&part);
        painter.translate(0, -rows.top());
        paint(painter, rows);
    };
    const auto bands = std::make_shared<Bands>((area.height() + lines - 1) / lines, paintBand);
    bands->work(area.width() * area.height() > large);
    bands->wait();
}
