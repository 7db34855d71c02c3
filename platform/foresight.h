#pragma once
#include "platform/paintings.h"

/// A film doesn't wait for its pictures: what it shows in a second is read now, one file after the other, and
/// painted, both on other threads.
class Foresight {
public:
    Foresight(Library& library, Paintings& paintings) : library_(library), paintings_(paintings) {}

    /// After each picture of the film. None: nothing plays.
    void look(const Clip* film, const QTransform& toScreen, const QRect& screen);

private:
    bool isRead(const Symbol& picture, int frame);
    void paint(Clip& clip, const QTransform& around, const QRect& screen);

    Library& library_;
    Paintings& paintings_;
    ClipPointer ahead_;  ///< the film as it will be
};
