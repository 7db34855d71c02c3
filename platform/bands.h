#pragma once
#include <QImage>
#include <functional>

class QPainter;

/// Paints an area of an image in bands of a few lines. Threads that have nothing else to do help with a large
/// one, so what is painted must not change meanwhile.
void paintInBands(QImage& image, const QRect& area,
                  const std::function<void(QPainter& painter, const QRect& band)>& paint);
