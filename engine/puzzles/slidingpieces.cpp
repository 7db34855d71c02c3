#include "engine/puzzles/slidingpieces.h"

#include <algorithm>

static constexpr int slideTime = 500, liftTime = 100;  ///< milliseconds
static constexpr double lifted = 1.15;                 ///< how much larger a chosen piece looks

SlidingPieces::SlidingPieces(PuzzlePlace& place, Numbers numbers)
    : Puzzle(place), numbers_(std::move(numbers)) {
    for (size_t i = 0; i < numbers_.start.size(); ++i)
        part("a", i).on(Touch::press, "puzzle", whileHere([this, i] { tap(i); }));
}

void SlidingPieces::deal() {
    board().goTo(1);
    stands_ = numbers_.start;
    chosen_.reset();
    lay();
}

bool SlidingPieces::canReach(size_t from, size_t to) const {
    return stands_[to] == nothing &&
           std::any_of(numbers_.grooves.begin(), numbers_.grooves.end(), [&](const auto& groove) {
               const auto [one, other] = std::pair{size_t(groove.first) - 1, size_t(groove.second) - 1};
               return (one == from && other == to) || (one == to && other == from);
           });
}

/// Shows all at rest as it stands; a movement under way ends here.
void SlidingPieces::lay() {
    for (size_t i = 0; i < stands_.size(); ++i) {
        Clip& place = part("a", i);
        place.restore();
        place.goTo(chosen_ && canReach(*chosen_, i) ? marked : stands_[i]);
        place.glow(chosen_ == i ? QColor(brassGlow) : QColor());
        if (chosen_ == i)
            place.tween({.scaleX = place.scaleX() * lifted, .scaleY = place.scaleY() * lifted}, liftTime);
    }
}

void SlidingPieces::tap(size_t place) {
    const auto before = std::exchange(chosen_, {});
    if (before && canReach(*before, place)) return slide(*before, place);
    if (!before && stands_[place] != nothing) chosen_ = place;
    lay();
    if (chosen_ || before == place) return play(numbers_.chosen);
    refuse({&part("a", before.value_or(place))});
}

void SlidingPieces::slide(size_t from, size_t to) {
    lay();
    play(numbers_.slides);
    std::swap(stands_[from], stands_[to]);
    Clip& piece = part("a", from);
    Clip& gap = part("a", to);
    piece.toFront();
    gap.tween({.x = piece.x(), .y = piece.y()}, slideTime, {}, QEasingCurve::InOutQuad);
    piece.tween({.x = gap.x(), .y = gap.y()}, slideTime, whileHere([this, lock = lockInput()] {
                    lay();
                    if (solved()) board().goTo(2);
                    checkSolved();
                }),
                QEasingCurve::InOutQuad);
}
