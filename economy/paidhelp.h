#pragma once
#include <array>

#include "records/saved.h"

/// Help that a running case sells for coins.
enum class PaidHelp { hint, overviewHint, puzzleSkip, caseSkip, walkthrough, puzzleVideo };

/// Where in a case somebody asks for help: the same help may cost more on the hard puzzles of later cases.
struct HelpPlace {
    int level = 1;
    QString scene = {};        ///< the label of the case's picture
    bool fillsScreen = false;  ///< a puzzle stands in place of the room and its buttons
};

int priceOf(PaidHelp help, const HelpPlace& place);

/// What one kind of help differs in from the others.
struct Offer {
    PaidHelp help;
    const char* layer;  ///< of the pop-up on the shell's timeline
    const char* popup;
    const char* body;
    const char* sign;                            ///< its picture there
    const char* question;                        ///< text key
    const Saved<List>* paid = nullptr;           ///< where it is noted; none: it costs each time
    const Saved<bool>* withoutAsking = nullptr;  ///< the player's wish to be charged without a word
    const char* chargedEvent = "";               ///< logged then
    const char* videoPlace = "";                 ///< where a video for coins was watched, for the statistics
    bool isVideo = false;          ///< it opens outside the game, and nobody waits for an answer
    bool emptyPurseEarns = false;  ///< who has nothing at all is shown at once how to earn
    bool earnsHere = true;         ///< its pop-up offers a video for coins,
    bool asksAgain = false;        ///< and asks again when that has paid enough; the others close
    bool priceFloats = false;      ///< out of the purse
};

const std::array<Offer, 6>& offers();
inline const Offer& offerOf(PaidHelp help) { return offers()[size_t(help)]; }
