#pragma once
#include "engine/case.h"

namespace level1 {

// What the case remembers: names, each with its key in the saved game. A name that ends in "Steps" counts the steps done
// of one thing. Any other name is a statement, and is 1 once it is true. Further values are explained beside them.

// How the night began
inline constexpr Variable crashSteps{"puzzle17"};
inline constexpr Variable arrivalAndSafeSteps{"puzzle16"};   ///< 1: the film of the arrival is over; 2 and 3: steps of the safe

// On the road
inline constexpr Variable barrierTapeSteps{"puzzle1"};   ///< 2: the tape no longer bars the road
inline constexpr Variable carDoorSteps{"puzzle2"}, boxTaken{"puzzle3"};
inline constexpr Variable doctorsBagOpen{"puzzle4"}, xrayGlassTaken{"puzzle4a"}, solutionTaken{"puzzle4b"}, colourScaleTaken{"puzzle4c"};
inline constexpr Variable spoonTaken{"puzzle5"}, rollerBrushTaken{"puzzle6"}, signSteps{"puzzle7"};
inline constexpr Variable workshopDoorSteps{"puzzle8"};
inline constexpr Variable dialsExplained{"ipuzzle6"};   ///< the guide has explained the two dials of the workshop door

// In the workshop
inline constexpr Variable wrenchTaken{"puzzle9"}, generatorOpen{"puzzle10"}, wipingClothTaken{"puzzle11"};
inline constexpr Variable puddleSteps{"puzzle12"}, oilHasSpread{"ipuzzle5"};
inline constexpr Variable toolBoxTaken{"puzzle13"}, strongboxSteps{"puzzle14"}, fuseCabinetSteps{"puzzle15"};
inline constexpr Variable pistonsInOrder{"puzzle51"};   ///< the engine on the wall is solved

// Things from the bag
inline constexpr Variable carTinSteps{"ipuzzle1"}, purifierSteps{"ipuzzle2"}, telescopeStickSteps{"ipuzzle3"};
inline constexpr Variable toolBoxSteps{"ipuzzle4"}, toolsInPlace{"puzzle6a"};
inline constexpr Variable ottosOrderSeen{"puzzle10a"};   ///< both halves of the order that opens the tool box were seen

// Help pictures that were bought
inline constexpr Variable dialsHelpBought{"slide1"}, tilesHelpBought{"slide2"};

// Conversations that were heard
inline constexpr Variable heardAboutCrash{"panel1"}, heardAboutPurifier{"panel2"}, heardAboutLock{"panel3"};
inline constexpr Variable heardAboutFuseBox{"panel4"}, heardAboutNegative{"panel5"};

// Objectives: 1 when reached, 2 when ticked
inline constexpr Variable causeOfSleepFound{"tasvar1"}, ottosSecretFound{"tasvar2"};

// What the inspector can carry.
inline constexpr Item AirPurifier{1}, Box{2}, XrayGlass{4}, Solution{5}, ColourScale{6}, Spoon{8}, RollerBrush{9},
    Spanner{10}, Wrench{11}, WipingCloth{12}, Key{13}, ToolBox{14}, ShortStick{15}, Evidence{16}, LongStick{17}, Hammer{18};

// The case's tables: rooms.cpp, views.cpp, and story.cpp with scenes and stories
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level1
