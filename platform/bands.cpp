#include "platform/bands.h"

#include <QPainter>
#include <QSemaphore>
#include <QThread>
#include <QThreadPool>
#include <atomic>

namespace {

struct Progress {
    std::atomic<int> next = 0;
    QSemaphore painted;
};

}  // namespace

void paintInBands(QImage& image, const QRect& area,
    const std::function<void(QPainter& painter, const QRect& band)>& paint) {
    // Lines per band. Few lines shorten the wait for the slowest band. With four times as many, QPainter
    // itself would split each turned or scaled picture among threads.
    constexpr int lines = 24;
    constexpr int large = 200 * 200;
    uchar* const bits = image.bits();
    const auto paintBand = [&](int band) {
        const QRect rows = area & QRect(area.left(), area.top() + band * lines, area.width(), lines);
        QImage part(bits + rows.top() * image.bytesPerLine(), image.width(), rows.height(),
            image.bytesPerLine(), image.format());
        QPainter painter(&part);
        painter.translate(0, -rows.top());
        paint(painter, rows);
    };
    const int bands = (area.height() + lines - 1) / lines;
    // Shared, because a thread may still start after this function has returned.
    const auto progress = std::make_shared<Progress>();
    const auto work = [progress, bands, &paintBand] {
        for (int band = progress->next++; band < bands; band = progress->next++) {
            paintBand(band);
            progress->painted.release();
        }
    };
    if (area.width() * area.height() > large)
        for (int helper = 1; helper < bands && QThreadPool::globalInstance()->tryStart(work);) ++helper;
    work();
    progress->painted.acquire(bands);
}

void paintInOnePiece(const std::function<void()>& paint) {
    QThreadPool& pool = *QThreadPool::globalInstance();
    QSemaphore painted;
    const auto work = [&] {
        paint();
        painted.release();
    };
    if (pool.contains(QThread::currentThread()) || !pool.tryStart(work)) work();
    painted.acquire();
}
