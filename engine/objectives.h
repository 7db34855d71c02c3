#pragma once
#include "platform/clip.h"

class Play;

/// What the player is to find out: a card slides in to announce it and to tick it, and a list shows all of
/// it. The last tick ends the case.
class Objectives {
public:
    explicit Objectives(Play& play) : play_(play) {}

    void introduce();             ///< the list, and then the first card
    void tick(size_t objective);  ///< by a card
    bool cardIsOut() const { return card_; }
    bool allReached() const;  ///< the case is solved, and its end may begin

    void openList();  ///< the folder comes out of its button
    bool listOpen() const { return list_; }

private:
    void announce(size_t objective);
    bool remark(size_t objective);  ///< true: there was something to say first
    void wait();
    void showCard(size_t objective, bool ticked);
    void putCardAway();
    void showList();
    void closeList();

    Play& play_;
    bool card_ = false;
    bool list_ = false;
    bool listWasRead_ = false;
    std::optional<size_t> remarked_;  ///< the objective that was spoken of last
    int waiting_ = 0;                 ///< the timer of a card that is due
};
