#pragma once
#include <QImage>
#include <functional>

class QPainter;

/// Paints an area of an image in bands of a few lines. Threads that have nothing else to do help with a large
/// one, so what is painted must not change meanwhile.
void paintInBands(
    QImage& image, const QRect& area, const std::function<void(QPainter& painter, const QRect& band)>& paint);

/// Has an idle thread of the pool paint alone, and waits for it. On any other thread, the painter would share
/// every single fill of a drawing among them all, which takes three times as long.
void paintInOnePiece(const std::function<void()>& paint);
