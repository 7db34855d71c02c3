#pragma once
#include "engine/case.h"

namespace level8 {

// What the case remembers: names, each with its key in the saved game. A name that ends in "Steps" counts the steps done
// of one thing. Any other name is a statement, and is 1 once it is true. Further values are explained beside them.

// Films
inline constexpr Variable highWaterSteps{"zm1"}, nineOClockSteps{"zm2"};

// In the cellar
inline constexpr Variable doorsBoxSteps{"puzzle1"};
inline constexpr Variable sumComplete{"puzzle2"};
inline constexpr Variable leftLeafSteps{"puzzle2a"}, rightLeafSteps{"puzzle2b"};
inline constexpr Variable toolLockerSteps{"puzzle3"};
inline constexpr Variable lampCrateSteps{"puzzle4"};
inline constexpr Variable valveLockSteps{"puzzle5"};
inline constexpr Variable valveSteps{"puzzle6"};
inline constexpr Variable drainSteps{"puzzle7"}, pumpWired{"puzzle51"};
inline constexpr Variable prisonerCardTaken{"puzzle8"}, prisonerCardSeen{"ipuzzle5"};

// In the cells
inline constexpr Variable mothsCellFound{"puzzle9"};
inline constexpr Variable buttonTaken{"puzzle10"};
inline constexpr Variable visitorsBookSteps{"puzzle11a"}, lastVisitorSeen{"puzzle11"};
inline constexpr Variable grillLockSteps{"puzzle12"}, grillUp{"puzzle12a"};
inline constexpr Variable drumSteps{"puzzle13"};
inline constexpr Variable cellDoorSteps{"puzzle14"};
inline constexpr Variable cupsSteps{"puzzle25"}, gameOfCupsWon{"puzzle52"};
inline constexpr Variable blueCabinetSteps{"puzzle15"};
inline constexpr Variable cluePaperLit{"ipuzzle4"};

// In the guards' room
inline constexpr Variable knifeTaken{"puzzle16"};
inline constexpr Variable vesselSteps{"puzzle17"};
inline constexpr Variable loafSteps{"puzzle18"}, coinSeen{"ipuzzle1"};
inline constexpr Variable lunchTinSteps{"puzzle19"}, towerPieceTaken{"puzzle19a"};
inline constexpr Variable batonTaken{"puzzle20"}, nightStickTaken{"puzzle20a"};
inline constexpr Variable fanSteps{"puzzle21"};
inline constexpr Variable lockerSignsSeen{"ipuzzle2a"}, lockerSteps{"puzzle22"}, metalPieceTaken{"puzzle22a"}, gumPacketTaken{"puzzle22b"};
inline constexpr Variable aluminiumBoxSteps{"ipuzzle2"};
inline constexpr Variable gumPacketSteps{"ipuzzle3"};
inline constexpr Variable floorHoleSteps{"puzzle24"};
inline constexpr Variable towerPieceLaid{"puzzle23a"}, bowPieceLaid{"puzzle23b"}, sternPieceLaid{"puzzle23c"}, lampPieceLaid{"puzzle23d"};
inline constexpr Variable nightBookSteps{"puzzle23"};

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

// What the inspector can carry. Four things are pieces of the night book's cover: from left to right a tower, a boat's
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
