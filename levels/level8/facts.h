#pragma once
#include "engine/case.h"

namespace level8 {

// What the case remembers: variables, each with its key in the saved game. A variable that ends in "Steps" counts the
// steps done of one thing. The conditions below it name what has happened at a certain step. Any other variable is a
// statement, and is 1 once it is true. Further values are explained beside them.

// Films
inline constexpr Variable highWaterSteps{"zm1"}, nineOClockSteps{"zm2"};
inline const Condition cellarReached = highWaterSteps >= 1, highWaterFilmSeen = highWaterSteps >= 6;
inline const Condition nineOClockFilmSeen = nineOClockSteps >= 4;

// In the cellar
inline constexpr Variable doorsBoxSteps{"puzzle1"};
inline const Condition doorsBoxOpen = doorsBoxSteps >= 1, doorsLeverPulled = doorsBoxSteps >= 2;
inline constexpr Variable equationPaperOnDoor{"puzzle2"};
inline constexpr Variable leftLeafSteps{"puzzle2a"}, rightLeafSteps{"puzzle2b"};
inline const Condition shuttersOpen = leftLeafSteps >= 1 && rightLeafSteps >= 1, gatesOpen = leftLeafSteps >= 2 && rightLeafSteps >= 2;
inline constexpr Variable toolLockerSteps{"puzzle3"};
inline const Condition toolLockerOpen = toolLockerSteps >= 1, hammerTaken = toolLockerSteps >= 2;
inline constexpr Variable lampCrateSteps{"puzzle4"};
inline const Condition lampCrateOpen = lampCrateSteps >= 1, equationPaperTaken = lampCrateSteps >= 2;
inline constexpr Variable valveLockSteps{"puzzle5"};
inline const Condition valveLockLidOpen = valveLockSteps >= 1, valveFreed = valveLockSteps >= 2;
inline constexpr Variable valveSteps{"puzzle6"};
inline const Condition valveQuarterTurned = valveSteps >= 1, valveOpen = valveSteps >= 4;
inline constexpr Variable pumpWired{"puzzle51"}, drainSteps{"puzzle7"};
inline const Condition drainOpen = drainSteps >= 1, waterGone = drainSteps >= 2;
inline constexpr Variable prisonerCardTaken{"puzzle8"}, prisonerCardSeen{"ipuzzle5"};

// In the cells
inline constexpr Variable mothsCellFound{"puzzle9"};
inline constexpr Variable buttonTaken{"puzzle10"};
inline constexpr Variable visitorsBookSteps{"puzzle11a"}, visitorsBookRead{"puzzle11"};
inline constexpr Variable grillUp{"puzzle12a"}, grillLockSteps{"puzzle12"};
inline const Condition grillLockLidOpen = grillLockSteps >= 1, grillUnlocked = grillLockSteps >= 2;
inline constexpr Variable drumSteps{"puzzle13"};
inline const Condition drumMoved = drumSteps >= 1, cellKeyTaken = drumSteps >= 2;
inline constexpr Variable cellDoorSteps{"puzzle14"};
inline const Condition cellDoorOpen = cellDoorSteps >= 1, cluePaperOffered = cellDoorSteps >= 2, cluePaperTaken = cellDoorSteps >= 3;
inline constexpr Variable gameOfCupsWon{"puzzle52"}, cupsSteps{"puzzle25"};
inline const Condition cupsUncovered = cupsSteps >= 1, peaFound = cupsSteps >= 2;
inline constexpr Variable blueCabinetSteps{"puzzle15"};
inline const Condition blueCabinetOpen = blueCabinetSteps >= 1, torchLightTaken = blueCabinetSteps >= 2;
inline constexpr Variable torchShoneOnCluePaper{"ipuzzle4"};

// In the guards' room
inline constexpr Variable knifeTaken{"puzzle16"};
inline constexpr Variable vesselSteps{"puzzle17"};
inline const Condition vesselOpen = vesselSteps >= 1, vesselTipped = vesselSteps >= 2, aluminiumBoxTaken = vesselSteps >= 3;
inline constexpr Variable coinSeen{"ipuzzle1"}, loafSteps{"puzzle18"};
inline const Condition loafHalved = loafSteps >= 1, coinTaken = loafSteps >= 2;
inline constexpr Variable towerPieceTaken{"puzzle19a"}, lunchTinSteps{"puzzle19"};
inline const Condition lunchTinTapeCut = lunchTinSteps >= 1, lunchTinOpen = lunchTinSteps >= 2;
inline constexpr Variable batonTaken{"puzzle20"}, nightStickTaken{"puzzle20a"};
inline constexpr Variable fanSteps{"puzzle21"};
inline const Condition fanPanelUnscrewed = fanSteps >= 1, fanStopped = fanSteps >= 2, bowPieceTaken = fanSteps >= 3;
inline constexpr Variable lockerSignsSeen{"ipuzzle2a"}, lockerSteps{"puzzle22"};
inline const Condition lockerDialUncovered = lockerSteps >= 1, lockerOpen = lockerSteps >= 2;
inline constexpr Variable metalPieceTaken{"puzzle22a"}, gumPacketTaken{"puzzle22b"};
inline constexpr Variable aluminiumBoxSteps{"ipuzzle2"};
inline const Condition rowersInOrder = aluminiumBoxSteps >= 3, lampPieceTaken = aluminiumBoxSteps >= 4;
inline constexpr Variable gumPacketSteps{"ipuzzle3"};
inline constexpr Variable floorHoleSteps{"puzzle24"};
inline const Condition floorboardLifted = floorHoleSteps >= 1, nightStickReady = floorHoleSteps >= 2,
    sternPieceFished = floorHoleSteps >= 3, sternPieceTaken = floorHoleSteps >= 4;
inline const Condition allPiecesFound = towerPieceTaken && bowPieceTaken && sternPieceTaken && lampPieceTaken;
inline constexpr Variable towerPieceOnNightBook{"puzzle23a"}, bowPieceOnNightBook{"puzzle23b"};
inline constexpr Variable sternPieceOnNightBook{"puzzle23c"}, lampPieceOnNightBook{"puzzle23d"};
inline constexpr Variable nightBookSteps{"puzzle23"};
inline const Condition nightBookCoverInOrder = nightBookSteps >= 2, nightBookRead = nightBookSteps >= 8;

// Close-ups that open by themselves, once
inline constexpr Variable drainShown{"puzzle6a"}, cellCardsShown{"puzzle9a"}, cupsShown{"puzzle14a"}, cellShownAgain{"puzzle25a"};

// Help pictures that were bought
inline constexpr Variable fourDigitsHelpBought{"slide1"}, sixDigitsHelpBought{"slide2"}, signsHelpBought{"slide3"}, rowHelpBought{"slide4"},
    valveHelpBought{"slide5"};

// Conversations that were heard
inline constexpr Variable heardAboutPrisonerCard{"panel8"}, heardAboutFourCards{"panel5"}, heardAboutThirdCell{"panel6"};
inline constexpr Variable heardAboutMerriman{"panel1"}, heardAboutCluePaper{"panel3"};
inline constexpr Variable heardAboutHidingPlaces{"panel4"}, heardAboutWrongMan{"panel7"};

// Objectives: 1 when reached, 2 when ticked
inline constexpr Variable waterStopped{"tasvar1"}, prisonerIdentified{"tasvar2"}, proofFound{"tasvar3"};
inline const Condition waterStopTicked = waterStopped >= 2, prisonerTicked = prisonerIdentified >= 2, proofTicked = proofFound >= 2;

// What the inspector can carry. Four items are pieces of the night book's cover: from left to right a tower, a boat's
// bow, its stern, and a lamp.
inline constexpr Item Hammer{1}, EquationPaper{2}, PrisonerCard{3}, Button{4}, CluePaper{5}, Key{6}, TorchLight{7}, Knife{8},
    AluminiumBox{9}, Coin{10}, TowerPiece{12}, Baton{13}, NightStick{14}, BowPiece{15}, MetalPiece{17}, GumPacket{18}, SternPiece{19},
    LampPiece{20}, ChewedGum{21};

// The case's tables: rooms.cpp, views.cpp, and story.cpp with scenes and stories
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level8
