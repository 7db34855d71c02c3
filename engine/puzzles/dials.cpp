#include "engine/puzzles/dials.h"

#include <algorithm>
#include <cmath>

#include "engine/puzzles/search.h"

Dials::Dials(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    for (size_t i = 0; i < config_.start.size(); ++i)
        control(i).on(Touch::click, "puzzle", whileAlive([this, i] { tap(i); }));
    if (!config_.handle.isEmpty())
        board()[config_.handle].on(Touch::click, "puzzle", whileAlive([this] { pull(); }));
}

void Dials::deal() {
    board().cancel(resting_);
    for (size_t i = 0; i < config_.start.size(); ++i) {
        dial(i).goTo(config_.start[i]);
        if (Clip* hand = dial(i).find("hand")) hand->restore();
    }
    showRight();
    showWindows();
    if (!config_.handle.isEmpty()) board()[config_.handle].goTo(1);
}

/// Turns only dials that aren't right yet.
void Dials::showSolved() {
    for (size_t i = 0; i < config_.start.size(); ++i) {
        for (int position = config_.first; !isRight(i, dial(i).frame()); ++position) dial(i).goTo(position);
        if (Clip* hand = dial(i).find("hand")) hand->restore();
    }
    showRight();
    showWindows();
}

// ---------------------------------------------------------------- the positions

Dials::Positions Dials::positions() const {
    Positions positions;
    for (size_t i = 0; i < config_.start.size(); ++i) positions.push_back(dial(i).frame());
    return positions;
}

Dials::Positions Dials::turned(Positions positions, size_t tapped) const {
    for (size_t i = 0; i < positions.size(); ++i) {
        const int by = config_.turns.empty() ? i == tapped : config_.turns[tapped][i];
        const int all = dial(i).frames() - config_.first + 1;
        if (by) positions[i] = config_.first + (positions[i] - config_.first + by + all) % all;
    }
    return positions;
}

bool Dials::isRight(size_t dial, int position) const {
    const Right& right = config_.goal[dial];
    const int seen = config_.windows.empty() ? position : config_.windows[dial][size_t(position) - 1];
    return right.empty() || std::find(right.begin(), right.end(), seen) != right.end();
}

bool Dials::areRight(const Positions& positions) const {
    for (size_t i = 0; i < positions.size(); ++i)
        if (!isRight(i, positions[i])) return false;
    return true;
}

bool Dials::solved() const { return areRight(positions()); }

Clip* Dials::next() {
    const Positions now = positions();
    if (areRight(now)) return config_.handle.isEmpty() ? nullptr : &board()[config_.handle];
    if (config_.turns.empty())
        for (size_t i = 0; i < now.size(); ++i)
            if (!isRight(i, now[i])) return &control(i);
    const auto tap = firstMove<size_t, Positions>(
        now, [this](const Positions& end) { return areRight(end); },
        [this](const Positions& from) {
            std::map<size_t, Positions> taps;
            for (size_t i = 0; i < from.size(); ++i) taps[i] = turned(from, i);
            return taps;
        });
    return tap ? &control(*tap) : nullptr;
}

// ---------------------------------------------------------------- what a finger does

void Dials::tap(size_t tapped) {
    play(config_.sound);
    if (!config_.button.isEmpty()) press(control(tapped));
    const Positions to = turned(positions(), tapped);
    for (size_t i = 0; i < to.size(); ++i) turn(i, to[i]);
    showWindows();
    showRight();
    dial(tapped).glow(brassGlow);
    board().cancel(resting_);
    const InputLock lock = config_.catches && solved() ? lockInput() : nullptr;
    resting_ = board().after(config_.time, whileAlive([this, lock] {
        showRight();
        if (config_.handle.isEmpty()) checkSolved();
    }));
}

/// The dial has its new position at once. Its hand still has to turn there, and to finish the turns of
/// earlier taps.
void Dials::turn(size_t index, int to) {
    Clip& clip = dial(index);
    const int all = clip.frames() - config_.first + 1;
    const double by = std::remainder(to - clip.frame(), all);  // after the last position comes the first
    clip.goTo(to);
    Clip* hand = clip.find("hand");
    if (!hand || !by) return;
    hand->set({.rotation = hand->rotation() - by * 360 / all});
    hand->tween({.rotation = 0}, config_.time, {}, QEasingCurve::OutBack);
}

std::vector<int> Dials::inWindows() const {
    std::vector<int> pictures;
    for (size_t i = 0; i < config_.windows.size(); ++i)
        pictures.push_back(config_.windows[i][size_t(dial(i).frame()) - 1]);
    return pictures;
}

void Dials::showWindows() {
    const std::vector<int> pictures = inWindows();
    for (size_t i = 0; i < pictures.size(); ++i) part("a", i).goTo(pictures[i]);
}

void Dials::pull() {
    Clip& handle = board()[config_.handle];
    play(config_.handleSound);
    if (!solved()) return refuse({&handle});
    handle.goTo(2);
    checkSolved();
}

void Dials::showRight() {
    for (size_t i = 0; i < config_.start.size(); ++i)
        dial(i).glow(isRight(i, dial(i).frame()) ? config_.rightGlow : QColor());
}
