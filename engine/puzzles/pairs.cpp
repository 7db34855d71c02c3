#include "engine/puzzles/pairs.h"

#include <algorithm>

static constexpr int looking = 500, comparing = 1200;  ///< milliseconds to look at a pair, and at a mismatch

Pairs::Pairs(PuzzleHost& host, Config config) : Puzzle(host), config_(std::move(config)) {
    for (size_t i = 0; i < cards(); ++i)
        clip(i).on(Touch::press, "puzzle",
            Clip::Listener(whileAlive([this, i](const Finger& finger) { tap(i, finger.again); })));
}

void Pairs::deal() {
    board().cancel(looking_);
    chosen_.clear();
    matched_.assign(config_.pairs, false);
    for (size_t i = 0; i < cards(); ++i) {
        clip(i).restore();
        show(i);
    }
}

bool Pairs::isChosen(size_t card) const {
    return std::find(chosen_.begin(), chosen_.end(), card) != chosen_.end();
}

bool Pairs::solved() const { return std::find(matched_.begin(), matched_.end(), false) == matched_.end(); }

Clip* Pairs::next() {
    if (chosen_.size() == 1) return &clip((chosen_[0] + config_.pairs) % cards());
    const auto open = std::find(matched_.begin(), matched_.end(), false);
    return open == matched_.end() ? nullptr : &clip(size_t(open - matched_.begin()));
}

void Pairs::tap(size_t card, bool again) {
    if (chosen_.size() == 2) {
        if (again && isChosen(card)) return;  // a double tap
        board().cancel(looking_);
        compare();
    }
    play(config_.sound);
    if (matched_[pairOf(card)]) return;
    if (!std::erase(chosen_, card)) chosen_.push_back(card);
    show(card);
    if (chosen_.size() == 2)
        looking_ = board().after(isPair(chosen_) ? looking : comparing, whileAlive([this] { compare(); }));
}

void Pairs::compare() {
    const std::vector<size_t> two = std::exchange(chosen_, {});
    const bool match = isPair(two);
    if (match) matched_[pairOf(two[0])] = true;
    for (const size_t card : two) show(card);
    if (match) return checkSolved();
    if (config_.faceDown) return;  // face-down cards just turn back
    refuse({});                    // plays the sound, but shakes nothing yet
    for (const size_t card : two) {
        clip(card).restore();
        shake(clip(card), {});  // without a lock: the next press may be on this card
    }
}

void Pairs::show(size_t card) {
    const bool chosen = isChosen(card);
    const int faceUp = config_.faceDown ? 2 : 1;
    clip(card).goTo(matched_[pairOf(card)] ? faceUp + 1 : chosen ? faceUp : 1);
    clip(card).glow(chosen ? QColor(brassGlow) : QColor());
}
