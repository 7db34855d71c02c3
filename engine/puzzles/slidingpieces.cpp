#include "engine/puzzles/slidingpieces.h"

#include <algorithm>

#include "engine/puzzles/search.h"

static constexpr int lookTime = 200;  ///< milliseconds

SlidingPieces::SlidingPieces(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    for (size_t i = 0; i < config_.start.size(); ++i) {
        clip(i).on(Touch::press, "puzzle", whileAlive([this, i] { tap(i); }));
        clip(i).on(Touch::release, "puzzle", whileAlive([this, i] { drop(i); }));
    }
}

void SlidingPieces::deal() {
    stands_ = config_.start;
    chosen_.reset();
    lay();
}

/// The pieces that no place asks for lie in the other places.
void SlidingPieces::showSolved() {
    std::vector<int> others = config_.start;
    for (const int piece : config_.goal) others.erase(std::ranges::find(others, piece));
    stands_ = config_.goal;
    stands_.insert(stands_.end(), others.begin(), others.end());
    chosen_.reset();
    lay();
}

// ---------------------------------------------------------------- the positions

bool SlidingPieces::isRight(size_t place) const {
    return place < config_.goal.size() && stands_[place] == config_.goal[place];
}

bool SlidingPieces::solved() const {
    return std::equal(config_.goal.begin(), config_.goal.end(), stands_.begin());
}

bool SlidingPieces::areJoined(size_t one, size_t other) const {
    const std::pair there(int(one) + 1, int(other) + 1), back(there.second, there.first);
    const auto joins = [&](const auto& pair) { return pair == there || pair == back; };
    const auto& joined = config_.joined;
    return one != other && (joined.empty() || std::any_of(joined.begin(), joined.end(), joins));
}

bool SlidingPieces::canSlide(size_t from, size_t to) const {
    return areJoined(from, to) && (isGap(to) || !config_.gap);
}

/// Fills one place after the other. Each piece takes the shortest way that leaves earlier places alone.
Clip* SlidingPieces::next() {
    if (config_.gap || solved()) return nullptr;
    size_t place = 0;
    while (isRight(place)) ++place;
    const auto found = std::find(stands_.begin() + long(place), stands_.end(), config_.goal[place]);
    const auto piece = size_t(found - stands_.begin());
    const auto to = firstMove<size_t, size_t>(
        piece, [place](size_t at) { return at == place; },
        [this, place](size_t at) {
            std::map<size_t, size_t> steps;
            for (size_t i = place; i < stands_.size(); ++i)
                if (areJoined(at, i)) steps[i] = i;
            return steps;
        });
    if (!to) return nullptr;
    if (!chosen_ || chosen_ == to) return &clip(piece);
    return &clip(chosen_ == piece ? *to : *chosen_);
}

/// Shows everything at rest; cancels any movement under way.
void SlidingPieces::lay() {
    if (board().hasLabel("set")) solved() ? board().goTo("set") : board().goTo(1);
    for (size_t i = 0; i < stands_.size(); ++i) {
        Clip& there = clip(i);
        const bool reachable = chosen_ && isGap(i) && canSlide(*chosen_, i) && there.frames() > config_.gap;
        there.restore();
        there.goTo(reachable ? config_.gap + 1 : stands_[i]);
        there.glow(isRight(i) ? config_.rightGlow : QColor());
        if (chosen_ == i) lift(there);
        if (!config_.mirror.isEmpty()) part(config_.mirror, i).goTo(stands_[i]);
    }
}

// ---------------------------------------------------------------- what a finger does

/// Dragging the chosen piece to a place does the same as a second tap there.
void SlidingPieces::drop(size_t place) {
    if (chosen_ && chosen_ != place) tap(place);
}

void SlidingPieces::tap(size_t place) {
    const auto before = std::exchange(chosen_, {});
    if (before && canSlide(*before, place))
        return config_.gap ? slide(*before, place) : exchange(*before, place);
    if (!before && !isGap(place)) chosen_ = place;
    lay();
    if (chosen_ || before == place) return play(config_.chosen);
    refuse(before ? std::vector{&clip(*before), &clip(place)} : std::vector{&clip(place)});
}

/// Both pieces light up first, so that the eye can follow them.
void SlidingPieces::exchange(size_t chosen, size_t other) {
    play(config_.chosen);
    clip(other).glow(brassGlow);
    clip(other).after(
        lookTime, whileAlive([this, chosen, other, lock = lockInput()] { slide(chosen, other); }));
}

void SlidingPieces::slide(size_t from, size_t to) {
    lay();
    play(config_.slides);
    std::swap(stands_[from], stands_[to]);
    Clip& piece = clip(from);
    Clip& other = clip(to);
    piece.toFront();
    other.tween({.x = piece.x(), .y = piece.y()}, config_.time, {}, QEasingCurve::InOutQuad);
    const auto arrived = whileAlive([this, lock = lockInput()] {
        lay();
        checkSolved();
    });
    piece.tween({.x = other.x(), .y = other.y()}, config_.time, arrived, QEasingCurve::InOutQuad);
}
