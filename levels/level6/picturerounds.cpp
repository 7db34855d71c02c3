#include "levels/level6/picturerounds.h"

#include <algorithm>

#include "engine/puzzles/search.h"

namespace level6 {

static constexpr int moveTime = 400;  ///< milliseconds

PictureRounds::PictureRounds(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    for (size_t i = 0; i < config_.rounds.size(); ++i)
        part("a", i).on(Touch::press, "puzzle", whileAlive([this, i] { push(i); }));
}

void PictureRounds::deal() {
    pictures_ = config_.start;
    lay();
}

void PictureRounds::showSolved() {
    pictures_ = config_.goal;
    lay();
}

/// Shows everything at rest; cancels any movement under way.
void PictureRounds::lay() {
    for (size_t i = 0; i < pictures_.size(); ++i) {
        part("n", i).restore();
        part("n", i).goTo(pictures_[i]);
    }
}

PictureRounds::Pictures PictureRounds::sentRound(Pictures pictures, size_t button) const {
    const std::vector<int>& round = config_.rounds[button];
    for (size_t i = round.size() - 1; i > 0; --i)
        std::swap(pictures[size_t(round[i]) - 1], pictures[size_t(round[i - 1]) - 1]);
    return pictures;
}

/// Returns all places that a picture can reach from this one.
std::set<int> PictureRounds::mixedWith(int place) const {
    std::set<int> places{place};
    for (size_t known = 0; known != places.size();) {
        known = places.size();
        for (const std::vector<int>& round : config_.rounds)
            if (std::any_of(round.begin(), round.end(), [&](int each) { return places.contains(each); }))
                places.insert(round.begin(), round.end());
    }
    return places;
}

/// Solves one group of places at a time. Pictures never move from one group to another.
Clip* PictureRounds::next() {
    const auto wrong = std::mismatch(pictures_.begin(), pictures_.end(), config_.goal.begin()).first;
    if (wrong == pictures_.end()) return nullptr;
    const std::set<int> group = mixedWith(int(wrong - pictures_.begin()) + 1);
    const auto button = firstMove<size_t, Pictures>(
        pictures_,
        [&](const Pictures& pictures) {
            return std::all_of(group.begin(), group.end(),
                [&](int place) { return pictures[size_t(place) - 1] == config_.goal[size_t(place) - 1]; });
        },
        [&](const Pictures& from) {
            std::map<size_t, Pictures> moves;
            for (size_t i = 0; i < config_.rounds.size(); ++i)
                if (group.contains(config_.rounds[i].front())) moves[i] = sentRound(from, i);
            return moves;
        });
    return button ? &part("a", *button) : nullptr;
}

void PictureRounds::push(size_t button) {
    play(config_.pressed);
    press(part("a", button));
    play(config_.moves);
    const std::vector<int>& round = config_.rounds[button];
    pictures_ = sentRound(std::move(pictures_), button);
    const Action arrived = whileAlive([this, lock = lockInput()] {
        lay();
        checkSolved();
    });
    for (size_t i = 0; i < round.size(); ++i) {
        Clip& picture = part("n", size_t(round[i]) - 1);
        const Clip& to = part("n", size_t(round[(i + 1) % round.size()]) - 1);
        picture.toFront();
        picture.tween({.x = to.x(), .y = to.y()}, moveTime, i ? Action() : arrived);
    }
}

}  // namespace level6
