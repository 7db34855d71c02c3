#include "engine/puzzle.h"

#include <cmath>
#include <numbers>

#include "platform/stage.h"

Puzzle::Puzzle(PuzzlePlace& place) : place_(place) {
    board().on(Touch::early, "puzzle", Clip::Listener(whileHere([this](const Finger& finger) {
                   Strokes early = early_.lock();
                   if (!early) early = std::make_shared<Strokes::element_type>();  // it has just come to rest
                   early->push_back({finger.from, finger.at});
                   catchUp(early);
               })));
}

InputLock Puzzle::lockInput() {
    Strokes early = early_.lock();
    if (!early) early_ = early = std::make_shared<Strokes::element_type>();
    return std::make_shared<std::pair<InputLock, Strokes>>(
        solved() ? place_.lockInput() : board().lockInput(), early);
}

void Puzzle::checkSolved() {
    if (solved()) return place_.solved();
    if (const Strokes early = early_.lock()) catchUp(early);
}

static bool isLocked(const Clip* clip) { return clip && (clip->inputLocked() || isLocked(clip->parent())); }

/// One after the other, each when the lock of what was before it is let go.
void Puzzle::catchUp(const Strokes& early) {
    if (early->empty()) return;
    board().after(1, whileHere([this, early] {
                      if (early->empty() || solved() || isLocked(&board())) return;
                      const Stroke stroke = early->front();
                      early->pop_front();
                      catchUp(early);
                      Stage finger(board());
                      finger.press(stroke.from);
                      finger.release(stroke.to);
                  }));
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
    if (const Strokes early = early_.lock()) early->clear();
    place_.playRefusal();
    for (Clip* part : parts) shake(*part, part->lockInput());
}
