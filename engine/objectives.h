#pragma once
#include "platform/clip.h"

class Play;

/// What the player has to find out. A card slides in to announce an objective or to tick it, and a list shows
/// all of them. The last tick ends the case.
class Objectives {
public:
    explicit Objectives(Play& play) : play_(play) {}

    void introduce();             ///< opens the list; once that was read, shows the first card
    void tick(size_t objective);  ///< ticks the objective on a card
    bool cardIsOut() const { return card_; }
    bool allReached() const;  ///< true when the case is solved and its end may begin

    void openList();  ///< opens the list of objectives: a folder slides out of its button
    bool listOpen() const { return list_; }

private:
    void announce(size_t objective);
    bool remark(size_t objective);  ///< true: the detective makes a remark first, and the tick waits
    void wait();
    void showCard(size_t objective, bool ticked);
    void showNext();
    void putCardAway();
    void showList();
    void closeList();

    Play& play_;
    bool card_ = false;
    bool list_ = false;
    bool listWasRead_ = false;
    std::optional<size_t> remarked_;  ///< the objective whose remark was said last
    int waiting_ = 0;                 ///< the timer of a card that is due
};
