#pragma once
#include "platform/paintingcache.h"

/// Prepares a film's pictures, so that the film never waits for them. What it will show within the
/// next second is read and painted on other threads.
class Prefetcher {
public:
    Prefetcher(Library& library, PaintingCache& cache) : library_(library), cache_(cache) {}

    /// Call this each time the screen has been painted. `film` is null if nothing plays.
    void update(const Clip* film, const QTransform& toScreen, const QRect& screen);

private:
    bool isRead(const Symbol& picture, int frame);
    void paint(Clip& clip, const QTransform& around, const QRect& screen);

    Library& library_;
    PaintingCache& cache_;
    ClipPointer ahead_;  ///< a copy of the film, up to a second ahead
};
