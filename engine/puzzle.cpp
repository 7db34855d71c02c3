#include "engine/puzzle.h"

#include <cmath>
#include <numbers>

void Puzzle::refuse(const std::vector<Clip*>& parts) const {
    constexpr int time = 300;  // milliseconds
    constexpr double far = 9, swings = 3;
    place_.playRefusal();
    for (Clip* part : parts)
        part->move(
            time, QEasingCurve::Linear,
            [part, home = part->x()](double passed) {
                const double swing = std::sin(passed * swings * 2 * std::numbers::pi);
                part->set({.x = home + far * (1 - passed) * swing});
                return true;
            },
            [lock = lockInput()] {});
}
