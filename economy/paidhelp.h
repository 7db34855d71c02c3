#pragma once
#include <array>

#include "records/saved.h"

/// Help that a running case sells for coins.
enum class PaidHelp { hint, overviewHint, puzzleSkip, caseSkip, walkthrough, puzzleVideo };

/// Where in a case the player asks for help. Some help costs more on the hard puzzles of later cases.
struct HelpPlace {
    int level = 1;
    QString scene = {};        ///< label of the current scene: "main2", "zoom51"
    bool fillsScreen = false;  ///< a puzzle has replaced the room and its buttons
};

int priceOf(PaidHelp help, const HelpPlace& place);

/// What differs between the kinds of help.
struct Offer {
    PaidHelp help;
    const char* layer;  ///< the shell's layer for the pop-up
    const char* popup;
    const char* body;
    const char* sign;                            ///< label of the picture on the pop-up
    const char* question;                        ///< text key of the question
    const Saved<List>* paid = nullptr;           ///< list of paid help; null: every use costs
    const Saved<bool>* withoutAsking = nullptr;  ///< setting: pay without asking; null: always ask
    const char* chargedEvent = "";               ///< event to log when paid without asking
    const char* videoPlace = "";                 ///< for the statistics: where a video for coins was watched
    bool isVideo = false;          ///< opens a video page outside the game; the case waits for no answer
    bool emptyPurseEarns = false;  ///< with no coins at all, opens the earn panel instead of the pop-up
    bool earnsHere = true;         ///< the pop-up itself offers a video for coins
    bool asksAgain = false;        ///< once a video for coins has paid enough, asks again instead of closing
    bool priceFloats = false;      ///< shows the price falling out of the purse
};

const std::array<Offer, 6>& offers();
inline const Offer& offerOf(PaidHelp help) { return offers()[size_t(help)]; }
