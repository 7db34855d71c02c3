#include "economy/paidhelp.h"

#include <QStringList>

int priceOf(PaidHelp help, const HelpPlace& place) {
    constexpr int firstHardLevel = 6;
    static const QStringList puzzles{"zoom51", "zoom52", "zoom53", "zoom54"};
    const bool hard = place.level >= firstHardLevel;
    switch (help) {
        case PaidHelp::hint:
            return hard && place.fillsScreen ? 10 : 5;
        case PaidHelp::overviewHint:
            return 10;
        case PaidHelp::puzzleSkip:
            return hard && puzzles.contains(place.scene) ? 25 : 10;
        case PaidHelp::caseSkip:
            return 25;
        case PaidHelp::walkthrough:
            return 50;
        case PaidHelp::puzzleVideo:
            return hard ? 20 : 10;
    }
    return 0;
}

const std::array<Offer, 6>& offers() {
    static const std::array<Offer, 6> all{{
        {.help = PaidHelp::hint,
            .layer = "Hmc1",
            .popup = "mcHintPuzzleContainer_mc",
            .body = "mcHintPuzzle",
            .sign = "hint",
            .question = "spend.hint",
            .paid = &saved::ZSarrShownHint,
            .withoutAsking = &saved::dontshow_hintvar2,
            .chargedEvent = "video_hint",
            .videoPlace = "NoCoinPop_Hint",
            .emptyPurseEarns = true,
            .priceFloats = true},
        {.help = PaidHelp::overviewHint,
            .layer = "Hmc2",
            .popup = "mcHintPuzzleContainer_mc1",
            .body = "mcHintPuzzle1",
            .sign = "overview",
            .question = "spend.overview",
            .paid = &saved::ZnewSarrShownHint,
            .withoutAsking = &saved::dontshow_hintvar1,
            .chargedEvent = "special_hint",
            .videoPlace = "NoCoinPop_SpecialHint",
            .priceFloats = true},
        {.help = PaidHelp::puzzleSkip,
            .layer = "Smc1",
            .popup = "mcSkipPuzzleContainer_mc",
            .body = "mcSkipPuzzle",
            .sign = "skip",
            .question = "spend.skip",
            .paid = &saved::SSKarrShownHint,
            .withoutAsking = &saved::dontshow_skipvar,
            .videoPlace = "NoCoinPop_Skip",
            .emptyPurseEarns = true,
            .asksAgain = true},
        {.help = PaidHelp::caseSkip,
            .layer = "Lskip",
            .popup = "levelskip_mc",
            .body = "mcSkiplevel",
            .sign = "level",
            .question = "spend.level",
            .earnsHere = false},
        {.help = PaidHelp::walkthrough,
            .layer = "Wmc1",
            .popup = "mcWalkthrough_mc",
            .body = "mcWalkthrough",
            .sign = "walk",
            .question = "spend.walk",
            .paid = &saved::arrWalkthroughEnabled,
            .withoutAsking = &saved::dontshow_videovar,
            .isVideo = true},
        {.help = PaidHelp::puzzleVideo,
            .layer = "Vmc1",
            .popup = "mcVideoPuzzleContainer_mc",
            .body = "mcVideoPuzzle",
            .sign = "video",
            .question = "spend.video",
            .paid = &saved::arrpuzzvideoEnabled,
            .withoutAsking = &saved::dontshow_puzzlevideovar,
            .isVideo = true,
            .asksAgain = true},
    }};
    return all;
}
