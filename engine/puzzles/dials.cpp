#include "engine/puzzles/dials.h"

static constexpr int firstPosition = 2, positions = 12;
static constexpr int restTime = 100, handTime = 160;  ///< milliseconds

Dials::Dials(PuzzlePlace& place, Numbers numbers) : Puzzle(place), numbers_(std::move(numbers)) {
    for (size_t i = 0; i < numbers_.start.size(); ++i)
        part("n", i).on(Touch::click, "puzzle", whileHere([this, i] { tap(i); }));
}

void Dials::deal() {
    board().cancel(rest_);
    dim();
    for (size_t i = 0; i < numbers_.start.size(); ++i) {
        part("n", i).goTo(numbers_.start[i]);
        part("n", i)["hand"].restore();
    }
}

bool Dials::solved() const {
    for (size_t i = 0; i < numbers_.goal.size(); ++i)
        if (part("n", i).frame() != numbers_.goal[i]) return false;
    return true;
}

void Dials::tap(size_t tapped) {
    play(numbers_.sound);
    dim();
    part("n", tapped).glow(brassGlow);
    for (size_t i = 0; i < numbers_.start.size(); ++i) turn(i, numbers_.turns[tapped][i]);
    board().cancel(rest_);  // who taps on turns past the goal
    rest_ = board().after(restTime, whileHere([this] {
                              dim();
                              checkSolved();
                          }));
}

/// The dial stands at its new position at once; its hand still has the way to go, and the way of taps before
/// this.
void Dials::turn(size_t dial, int by) {
    if (!by) return;
    Clip& clip = part("n", dial);
    clip.goTo(firstPosition + (clip.frame() - firstPosition + by + positions) % positions);
    Clip& hand = clip["hand"];
    hand.set({.rotation = hand.rotation() - by * 360. / positions});
    hand.tween({.rotation = 0}, handTime, {}, QEasingCurve::OutBack);
}

void Dials::dim() {
    for (size_t i = 0; i < numbers_.start.size(); ++i) part("n", i).glow({});
}
