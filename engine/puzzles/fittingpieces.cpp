#include "engine/puzzles/fittingpieces.h"

static constexpr int flightTime = 500, restTime = 100;  ///< milliseconds; `flightTime` is half a flight

FittingPieces::FittingPieces(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    for (size_t i = 0; i < config_.pieces; ++i)
        part("g", i).on(Touch::press, "puzzle", whileAlive([this, i] { fly(i); }));
    if (!config_.tries) return;
    board()["clickcount"].on(Touch::press, "puzzle", whileAlive([this] { miss(); }));
    board()["popupwrong.playbtn"].on(Touch::click, "puzzle", whileAlive([this] { deal(); }));
}

void FittingPieces::lay(bool placed) {
    for (size_t i = 0; i < config_.pieces; ++i) {
        part("g", i).restore();
        part("g", i).setInput(Input::all);
        part("g", i).show(!placed);
        part("t", i).goTo(placed ? 2 : 1);
        part("t", i).glow({});
    }
    if (!config_.cover.isEmpty()) board()[config_.cover].show(placed);
    board()[config_.reward].glow(placed ? QColor(brassGlow) : QColor());
    if (!config_.tries) return;
    board()["popupwrong"].hide();
    if (placed) return;
    tries_ = config_.tries;
    board()["textprint"].setText(QString::number(tries_));
}

bool FittingPieces::lies(size_t piece) const {
    return part("g", piece).shown() && part("g", piece).input() != Input::none;
}

bool FittingPieces::solved() const {
    for (size_t i = 0; i < config_.pieces; ++i)
        if (lies(i)) return false;
    return true;
}

Clip* FittingPieces::next() {
    if (config_.tries && !tries_) return &board()["popupwrong.playbtn"];
    for (size_t i = 0; i < config_.pieces; ++i)
        if (lies(i)) return &part("g", i);
    return nullptr;
}

/// The player needn't wait for a piece to arrive. Only the last piece locks input.
void FittingPieces::fly(size_t index) {
    play(config_.sound);
    Clip& piece = part("g", index);
    const Clip& middle = board()["cent78"];
    piece.toFront();
    piece.setInput(Input::none);
    const Action arrived =
        whileAlive([this, index, last = solved() ? lockInput() : nullptr] { arrive(index, last); });
    const Action goHome = whileAlive([this, index, arrived] {
        const Clip& place = part("t", index);
        part("g", index)
            .tween({.x = place.x(),
                       .y = place.y(),
                       .scaleX = place.scaleX(),
                       .scaleY = place.scaleY(),
                       .rotation = place.rotation()},
                flightTime, arrived, QEasingCurve::InOutQuad);
    });
    piece.tween({.x = middle.x(), .y = middle.y(), .scaleX = 1, .scaleY = 1}, flightTime,
        config_.tries ? arrived : goHome);
}

void FittingPieces::arrive(size_t index, const InputLock& last) {
    part("g", index).hide();
    part("t", index).goTo(2);
    part("t", index).glow(brassGlow);
    if (!last) return;
    part("t", index).after(restTime, whileAlive([this, last] {
        lay(true);
        checkSolved();
    }));
}

/// A second tap on a piece that was just found isn't a miss.
void FittingPieces::miss() {
    for (size_t i = 0; i < config_.pieces; ++i)
        if (part("g", i).shown() && !lies(i)) return;
    board()["textprint"].setText(QString::number(--tries_));
    if (!tries_) return board()["popupwrong"].show();
    refuse({&board()["textprint"]});
}
