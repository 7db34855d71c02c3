#pragma once
#include "engine/case.h"

namespace level3 {

// What the case remembers: variables, each with its key in the saved game. A variable that ends in "Steps" counts the
// steps done of one thing. The conditions below it name what has happened at a certain step. Any other variable is a
// statement, and is 1 once it is true. Further values are explained beside them.

// Ida's call
inline constexpr Variable callSteps{"puzzle31"};
inline const Condition callFilmSeen = callSteps >= 5;

// On the ground floor
inline constexpr Variable numberSlipTaken{"puzzle1"}, numberSlipRead{"ipuzzle1"};
inline constexpr Variable paintedCardTaken{"puzzle2"};
inline constexpr Variable cupboardOpen{"puzzle3a"}, teaCosyLifted{"puzzle3b"}, strongboxUnlocked{"puzzle3c"}, strongboxOpen{"puzzle3d"};
inline constexpr Variable connectingWireTaken{"puzzle3e"};
inline constexpr Variable nailPolishRemoverTaken{"puzzle4"}, ringBoxTaken{"puzzle5"}, spongeClothTaken{"puzzle6"};
inline constexpr Variable doorCameraSteps{"puzzle7"};
inline const Condition doorCameraWired = doorCameraSteps >= 1, doorCameraOn = doorCameraSteps >= 2,
    cameraPuzzleSolved = doorCameraSteps >= 3, memoryCardTaken = doorCameraSteps >= 4;
inline constexpr Variable paintedCardRefused{"puzzle8a"}, officeDoorOpen{"puzzle8b"};
inline constexpr Variable lightOn{"puzzle18"}, brassSpiderSeen{"puzzle17"};

// In Ida's office
inline constexpr Variable directorySteps{"puzzle9"};
inline const Condition directoryOpen = directorySteps >= 1;
inline const Condition signsKnown = directorySteps >= 2;   ///< the punched card on the directory shows which signs open the greeting box
inline constexpr Variable pendulumSteps{"puzzle10"}, greatClockReachedNine{"struck"};
inline const Condition pendulumFree = pendulumSteps >= 1;
inline const Condition hourKnown = pendulumSteps >= 2;   ///< the great clock has stopped at the hour that opens the small clock
inline constexpr Variable smallClockTaken{"puzzle11"}, printerSteps{"puzzle12"};
inline const Condition photoPrinted = printerSteps >= 1, photoCopyTaken = printerSteps >= 2;
inline constexpr Variable keyTaken{"puzzle13"}, cabinetSteps{"puzzle14"};
inline const Condition cabinetOpen = cabinetSteps >= 1, greetingBoxTaken = cabinetSteps >= 2;
inline constexpr Variable fileDrawerSteps{"puzzle15"};
inline const Condition fileDrawerOpen = fileDrawerSteps >= 1, punchedCardTaken = fileDrawerSteps >= 2;
inline constexpr Variable bedroomUnlocked{"puzzle16a"}, photoInHolder{"puzzle16b"};
inline constexpr Variable bedroomOpen{"puzzle51"};   ///< the six pairs are found, which opens the last lock; 2: the door has swung open
inline constexpr Variable tornPhotoWhole{"puzzle6a"}, tornPhotoTaken{"photo"};

// Items from the bag
inline constexpr Variable claspOpen{"ipuzzle2a"}, ringBoxOpen{"ipuzzle2b"}, spiderCardTaken{"ipuzzle2c"}, ringTaken{"ipuzzle2d"};
inline constexpr Variable varnishSoft{"ipuzzle3a"}, varnishWipedOff{"ipuzzle3b"}, cleanCardTaken{"ipuzzle3c"};
inline constexpr Variable smallClockSteps{"ipuzzle4"}, greetingBoxSteps{"ipuzzle5"};
inline const Condition secretKeyTaken = smallClockSteps >= 2;
inline const Condition ribbonOff = greetingBoxSteps >= 1, greetingBoxOpen = greetingBoxSteps >= 2,
    greetingCardTaken = greetingBoxSteps >= 3;
inline constexpr Variable greetingCardRead{"ipuzzle6"};

// Help pictures that were bought
inline constexpr Variable slipHelpBought{"slide1"}, tilesHelpBought{"slide2"}, nineHelpBought{"slide3"};
inline constexpr Variable beltHelpBought{"slide4"};

// Conversations that were heard
inline constexpr Variable heardAboutSilence{"panel1"}, heardAboutNightlyCall{"panel2"}, heardAboutSleepingIda{"panel4"};
inline constexpr Variable heardAboutSpider{"panel5"};

// Objectives: 1 when reached, 2 when ticked
inline constexpr Variable idaFound{"tasvar1"}, idasKnowledgeFound{"tasvar2"};

// What the inspector can carry.
inline constexpr Item NumberSlip{1}, PaintedCard{2}, ConnectingWire{3}, NailPolishRemover{4}, Ring{5}, SpongeCloth{6}, MemoryCard{7},
    RingBox{8}, SpiderCard{9}, CleanCard{10}, SmallClock{11}, PhotoCopy{12}, Key{13}, GreetingBox{14}, PunchedCard{15}, SecretKey{16},
    GreetingCard{17}, TornPhoto{18};

/// Answers to a tap on the sleeping Ida. They name the clues that the player has missed so far.
inline const Answers letHerSleep{
    says("asleep", !brassSpiderSeen),
    says("herRingBox", !ringBoxTaken),
    says("herBoxes", !spiderCardTaken || !ringTaken || (greetingBoxTaken && !greetingCardTaken)),
    says("herCabinet", !greetingBoxTaken),
    says("herCard", !greetingCardRead),
};

// The case's tables: rooms.cpp, views.cpp, and story.cpp with scenes and stories
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level3
