#pragma once
#include <QImage>
#include <functional>

class QPainter;

/// Paints an area of an image in bands of a few lines. Idle threads help with a large area, so `paint` must
/// be thread-safe.
void paintInBands(
    QImage& image, const QRect& area, const std::function<void(QPainter& painter, const QRect& band)>& paint);

/// Runs `paint` on a thread of the pool if one is idle, and waits for it. On a thread outside the pool,
/// QPainter would split every single fill of a drawing among all threads, which takes three times as long.
void paintInOnePiece(const std::function<void()>& paint);
