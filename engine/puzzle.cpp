#include "engine/puzzle.h"

#include <cmath>
#include <numbers>

Puzzle::Puzzle(PuzzleHost& host) : host_(host) {
    inputQueue_.listen(board(), [this](const Finger& finger) {
        showEarly(finger.from);
        return InputQueue::Stroke{
            finger.from, finger.at, [this, at = finger.from] { return !solved() && stillWants(at); }};
    });
}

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

void beckon(Clip& part) {
    constexpr int time = 900, swells = 2;  // milliseconds
    constexpr double larger = 0.2;
    part.restore();
    part.move(time, QEasingCurve::Linear, [&part, x = part.scaleX(), y = part.scaleY()](double passed) {
        const double size = 1 + larger * std::abs(std::sin(passed * swells * std::numbers::pi));
        part.set({.scaleX = x * size, .scaleY = y * size});
        return true;
    });
}

void Puzzle::blink(const std::vector<Clip*>& parts, int milliseconds) {
    inputQueue_.forget();
    constexpr int phases = 6;  // bright and faint, in turn
    host_.playRefusal();
    for (Clip* part : parts)
        part->move(milliseconds, QEasingCurve::Linear, [part](double passed) {
            part->set({.alpha = int(passed * phases) % 2 ? 0.2 : 1});
            return true;
        });
}

void Puzzle::refuse(const std::vector<Clip*>& parts) {
    inputQueue_.forget();
    host_.playRefusal();
    for (Clip* part : parts) shake(*part, part->lockInput());
}
