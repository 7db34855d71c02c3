#pragma once
#include "engine/case.h"

namespace level1 {

// What the case remembers: variables, each with its key in the saved game. A variable that ends in "Steps" counts the
// steps done of one thing. The conditions below it name what has happened at a certain step. Any other variable is a
// statement, and is 1 once it is true. Further values are explained beside them.

// How the night began
inline constexpr Variable crashSteps{"puzzle17"};
inline const Condition crashFilmSeen = crashSteps >= 4;
inline constexpr Variable arrivalAndSafeSteps{"puzzle16"};   ///< 1: the arrival film is over; 2 and 3: steps of the safe behind the engine
inline const Condition arrivalFilmSeen = arrivalAndSafeSteps >= 1, spareSpannerTaken = arrivalAndSafeSteps >= 3;

// On the road
inline constexpr Variable barrierTapeSteps{"puzzle1"};   ///< becomes 2 when the film of the arrival is over
inline const Condition barrierTapeOff = barrierTapeSteps >= 2;
inline constexpr Variable carDoorSteps{"puzzle2"};
inline const Condition carDoorOpen = carDoorSteps >= 1, airPurifierTaken = carDoorSteps >= 3;
inline constexpr Variable carTinTaken{"puzzle3"}, spoonTaken{"puzzle5"}, rollerBrushTaken{"puzzle6"};
inline constexpr Variable doctorsBagOpen{"puzzle4"}, xrayGlassTaken{"puzzle4a"}, solutionTaken{"puzzle4b"}, colourScaleTaken{"puzzle4c"};
inline constexpr Variable signSteps{"puzzle7"};
inline const Condition signClean = signSteps >= 1, signLit = signSteps >= 2;
inline constexpr Variable workshopDoorSteps{"puzzle8"};
inline const Condition doorHatchOpen = workshopDoorSteps >= 1, xrayGlassOnDoor = workshopDoorSteps >= 2, workshopDoorOpen = workshopDoorSteps >= 3;
inline constexpr Variable dialsExplained{"ipuzzle6"};   ///< the guide has explained the two dials of the workshop door

// In the workshop
inline constexpr Variable wrenchTaken{"puzzle9"}, generatorOpen{"puzzle10"}, wipingClothTaken{"puzzle11"};
inline constexpr Variable oilHasSpread{"ipuzzle5"}, puddleSteps{"puzzle12"};
inline const Condition puddleWiped = puddleSteps >= 1, keyTaken = puddleSteps >= 2;
inline constexpr Variable toolBoxTaken{"puzzle13"}, strongboxSteps{"puzzle14"};
inline const Condition strongboxOpen = strongboxSteps >= 1, shortStickTaken = strongboxSteps >= 2;
inline constexpr Variable fuseCabinetSteps{"puzzle15"};
inline const Condition liveWireAside = fuseCabinetSteps >= 1, fuseCabinetOpen = fuseCabinetSteps >= 2,
    fusePanelFoldedDown = fuseCabinetSteps >= 3, boardsBroken = fuseCabinetSteps >= 4, negativeTaken = fuseCabinetSteps >= 5;
inline constexpr Variable pistonsInOrder{"puzzle51"};   ///< the puzzle of the engine on the workshop's wall is solved

// Items from the bag
inline constexpr Variable carTinSteps{"ipuzzle1"}, telescopeStickSteps{"ipuzzle3"};
inline constexpr Variable purifierSteps{"ipuzzle2"};
inline const Condition purifierOpen = purifierSteps >= 2, powderIdentified = purifierSteps >= 5;
inline constexpr Variable pictureOrderSeen{"puzzle10a"};   ///< both halves of the row of pictures that opens the tool box were seen
inline constexpr Variable toolBoxSteps{"ipuzzle4"};
inline const Condition toolBoxUnlocked = toolBoxSteps >= 2;
inline constexpr Variable toolsInPlace{"puzzle6a"};

// Help pictures that were bought
inline constexpr Variable dialsHelpBought{"slide1"}, tilesHelpBought{"slide2"};

// Conversations that were heard
inline constexpr Variable heardAboutCrash{"panel1"}, heardAboutPurifier{"panel2"}, heardAboutLock{"panel3"};
inline constexpr Variable heardAboutFuseBox{"panel4"}, heardAboutNegative{"panel5"};

// Objectives: 1 when reached, 2 when ticked
inline constexpr Variable causeOfSleepFound{"tasvar1"}, ottosSecretFound{"tasvar2"};

// What the inspector can carry.
inline constexpr Item AirPurifier{1}, CarTin{2}, XrayGlass{4}, Solution{5}, ColourScale{6}, Spoon{8}, RollerBrush{9},
    Spanner{10}, Wrench{11}, WipingCloth{12}, Key{13}, ToolBox{14}, ShortStick{15}, Negative{16}, LongStick{17}, Hammer{18};

// The case's tables: rooms.cpp, views.cpp, and story.cpp with scenes and stories
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level1
