#include "engine/puzzles/fittingpieces.h"

static constexpr int flightTime = 500, restTime = 100;  ///< milliseconds; a flight has two halves

FittingPieces::FittingPieces(PuzzlePlace& place, Numbers numbers)
    : Puzzle(place), numbers_(std::move(numbers)) {
    for (size_t i = 0; i < numbers_.pieces; ++i)
        part("g", i).on(Touch::press, "puzzle", whileHere([this, i] { fly(i); }));
}

void FittingPieces::lay(bool placed) {
    for (size_t i = 0; i < numbers_.pieces; ++i) {
        part("g", i).restore();
        part("g", i).show(!placed);
        part("t", i).goTo(placed ? 2 : 1);
        part("t", i).glow({});
    }
    showReward(placed);
}

bool FittingPieces::solved() const {
    for (size_t i = 0; i < numbers_.pieces; ++i)
        if (part("g", i).shown()) return false;
    return true;
}

Clip* FittingPieces::next() {
    for (size_t i = 0; i < numbers_.pieces; ++i)
        if (part("g", i).shown()) return &part("g", i);
    return nullptr;
}

void FittingPieces::fly(size_t index) {
    play(numbers_.sound);
    Clip& piece = part("g", index);
    const Clip& middle = board()["cent78"];
    piece.toFront();
    const Action land = whileHere([this, index, lock = lockInput()] {
        const Clip& place = part("t", index);
        part("g", index)
            .tween({.x = place.x(),
                    .y = place.y(),
                    .scaleX = place.scaleX(),
                    .scaleY = place.scaleY(),
                    .rotation = place.rotation()},
                   flightTime, whileHere([this, index, lock] { arrive(index); }), QEasingCurve::InOutQuad);
    });
    piece.tween({.x = middle.x(), .y = middle.y(), .scaleX = 1, .scaleY = 1}, flightTime, land);
}

void FittingPieces::arrive(size_t index) {
    part("g", index).hide();
    part("t", index).goTo(2);
    part("t", index).glow(brassGlow);
    if (!solved()) return;
    part("t", index).after(restTime, whileHere([this, lock = lockInput()] {
                               lay(true);
                               checkSolved();
                           }));
}

void FittingPieces::showReward(bool free) {
    board()[numbers_.cover].show(free);
    board()[numbers_.reward].glow(free ? QColor(brassGlow) : QColor());
}
