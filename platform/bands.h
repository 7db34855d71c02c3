#pragma once
#include <QImage>
#include <functional>

class QPainter;

/// Paints an area of an image in bands of a few lines. Idle threads help with a large area, so `paint` must
/// be thread-safe.
void paintInBands(
    QImage& image, const QRect& area, const std::function<void(QPainter& painter, const QRect& band)>& paint);

/// Runs `paint` on an idle thread of the pool, and waits for it. On any other thread, QPainter would split
/// every single fill of a drawing among all threads, which takes three times as long.
void paintInOnePiece(const std::function<void()>& paint);
