#pragma once
#include "engine/puzzle.h"

/// Cards that belong together in pairs. Two taps choose two cards. After a moment to look at them, a pair
/// stays matched. The next tap ends that moment early and chooses a card, which may be one of the same two. A
/// second tap on the first card releases it.
///
/// In the picture: `s1` belongs to `n1`, `s2` to `n2`, … A card has one frame for face up and one for
/// matched. Cards that begin face down have a frame for that before the other two.
class Pairs : public Puzzle {
public:
    struct Config {
        size_t pairs;
        bool faceDown = false;
        Name sound = "";
    };
    Pairs(PuzzleHost& host, Config config);

    void deal() override;
    bool solved() const override;
    Clip* next() override;

private:
    size_t cards() const { return 2 * config_.pairs; }  ///< the cards of the row `s` come first
    size_t pairOf(size_t card) const { return card % config_.pairs; }
    Clip& clip(size_t card) const { return part(card < config_.pairs ? "s" : "n", pairOf(card)); }
    bool isPair(const std::vector<size_t>& two) const { return pairOf(two[0]) == pairOf(two[1]); }
    bool isChosen(size_t card) const;
    void tap(size_t card, bool again);
    void compare();
    void show(size_t card);

    const Config config_;
    std::vector<size_t> chosen_;
    std::vector<bool> matched_;  ///< for each pair
    int looking_ = 0;            ///< the timer that ends the look at two cards
};
