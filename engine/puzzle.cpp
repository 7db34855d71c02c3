#include "engine/puzzle.h"

#include <cmath>
#include <numbers>

void Puzzle::press(Clip& button, int milliseconds) const {
    button.goTo(2);
    button.after(milliseconds, [&button] { button.goTo(1); });
}

void Puzzle::lift(Clip& piece) const {
    constexpr int time = 100;  // milliseconds
    constexpr double larger = 1.15;
    piece.toFront();
    piece.glow(brassGlow);
    piece.tween({.scaleX = piece.scaleX() * larger, .scaleY = piece.scaleY() * larger}, time);
}

void shake(Clip& part, const InputLock& lock) {
    constexpr int time = 300;  // milliseconds
    constexpr double far = 9, swings = 3;
    part.move(
        time, QEasingCurve::Linear,
        [&part, home = part.x()](double passed) {
            const double swing = std::sin(passed * swings * 2 * std::numbers::pi);
            part.set({.x = home + far * (1 - passed) * swing});
            return true;
        },
        [lock] {});
}

void Puzzle::blink(const std::vector<Clip*>& parts, int milliseconds) const {
    constexpr int phases = 6;  // bright and faint, in turn
    place_.playRefusal();
    for (Clip* part : parts)
        part->move(milliseconds, QEasingCurve::Linear, [part](double passed) {
            part->set({.alpha = int(passed * phases) % 2 ? 0.2 : 1});
            return true;
        });
}

void Puzzle::refuse(const std::vector<Clip*>& parts) const {
    place_.playRefusal();
    for (Clip* part : parts) shake(*part, part->lockInput());
}
