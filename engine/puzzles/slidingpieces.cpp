#include "engine/puzzles/slidingpieces.h"

#include <algorithm>

#include "engine/puzzles/search.h"

static constexpr int lookTime = 200;  ///< milliseconds

SlidingPieces::SlidingPieces(PuzzlePlace& place, Numbers numbers)
    : Puzzle(place), numbers_(std::move(numbers)) {
    for (size_t i = 0; i < numbers_.start.size(); ++i) {
        clip(i).on(Touch::press, "puzzle", whileHere([this, i] { tap(i); }));
        clip(i).on(Touch::release, "puzzle", whileHere([this, i] { drop(i); }));
    }
}

void SlidingPieces::deal() {
    if (board().hasLabel("set")) board().goTo(1);
    stands_ = numbers_.start;
    chosen_.reset();
    lay();
}

// ---------------------------------------------------------------- the positions

bool SlidingPieces::isRight(size_t place) const {
    return place < numbers_.goal.size() && stands_[place] == numbers_.goal[place];
}

bool SlidingPieces::solved() const {
    return std::equal(numbers_.goal.begin(), numbers_.goal.end(), stands_.begin());
}

bool SlidingPieces::areJoined(size_t one, size_t other) const {
    const std::pair there(int(one) + 1, int(other) + 1), back(there.second, there.first);
    const auto joins = [&](const auto& pair) { return pair == there || pair == back; };
    const auto& joined = numbers_.joined;
    return one != other && (joined.empty() || std::any_of(joined.begin(), joined.end(), joins));
}

bool SlidingPieces::canSlide(size_t from, size_t to) const {
    return areJoined(from, to) && (isGap(to) || !numbers_.gap);
}

/// Fills one place after the other. Each piece takes the shortest way that leaves earlier places alone.
Clip* SlidingPieces::next() {
    if (numbers_.gap || solved()) return nullptr;
    size_t place = 0;
    while (isRight(place)) ++place;
    const auto found = std::find(stands_.begin() + long(place), stands_.end(), numbers_.goal[place]);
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

/// Shows everything at rest; ends any movement under way.
void SlidingPieces::lay() {
    for (size_t i = 0; i < stands_.size(); ++i) {
        Clip& there = clip(i);
        const bool reachable = chosen_ && isGap(i) && canSlide(*chosen_, i) && there.frames() > numbers_.gap;
        there.restore();
        there.goTo(reachable ? numbers_.gap + 1 : stands_[i]);
        there.glow(isRight(i) ? numbers_.rightGlow : QColor());
        if (chosen_ == i) lift(there);
        if (!numbers_.mirror.isEmpty()) part(numbers_.mirror, i).goTo(stands_[i]);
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
        return numbers_.gap ? slide(*before, place) : exchange(*before, place);
    if (!before && !isGap(place)) chosen_ = place;
    lay();
    if (chosen_ || before == place) return play(numbers_.chosen);
    refuse(before ? std::vector{&clip(*before), &clip(place)} : std::vector{&clip(place)});
}

/// Both pieces light up first, so that the eye can follow them.
void SlidingPieces::exchange(size_t chosen, size_t other) {
    play(numbers_.chosen);
    clip(other).glow(brassGlow);
    clip(other).after(
        lookTime, whileHere([this, chosen, other, lock = lockInput()] { slide(chosen, other); }));
}

void SlidingPieces::slide(size_t from, size_t to) {
    lay();
    play(numbers_.slides);
    std::swap(stands_[from], stands_[to]);
    Clip& piece = clip(from);
    Clip& other = clip(to);
    piece.toFront();
    other.tween({.x = piece.x(), .y = piece.y()}, numbers_.time, {}, QEasingCurve::InOutQuad);
    const auto arrived = whileHere([this, lock = lockInput()] {
        lay();
        if (solved() && board().hasLabel("set")) board().goTo("set");
        checkSolved();
    });
    piece.tween({.x = other.x(), .y = other.y()}, numbers_.time, arrived, QEasingCurve::InOutQuad);
}
