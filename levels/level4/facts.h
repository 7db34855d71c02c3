#pragma once
#include "engine/case.h"

namespace level4 {

// What the case remembers: variables, each with its key in the saved game. A variable that ends in "Steps" counts the
// steps done of one thing. The conditions below it name what has happened at a certain step. Any other variable is a
// statement, and is 1 once it is true. Further values are explained beside them.

// Films
inline constexpr Variable knockFilmSeen{"puzzle18"}, punchFilmSeen{"puzzle55"};

// In the perfumery
inline constexpr Variable atTheCounterSteps{"puzzle20"};
inline const Condition minaAndOttoAppeared = atTheCounterSteps >= 1, minaAndOttoGone = atTheCounterSteps >= 2;
inline constexpr Variable minaAbducted{"puzzle21"};
inline constexpr Variable shoeBoxSteps{"puzzle1"};
inline const Condition shoeBoxOpen = shoeBoxSteps >= 1, shoeTaken = shoeBoxSteps >= 2;
inline constexpr Variable drawerSteps{"puzzle2"};
inline const Condition drawerOpen = drawerSteps >= 1, vanityBoxTaken = drawerSteps >= 2;
inline constexpr Variable cushionSteps{"puzzle3"};
inline const Condition cushionCutOpen = cushionSteps >= 1, buttonTaken = cushionSteps >= 2;
inline constexpr Variable flowerBoxSteps{"puzzle4"};
inline const Condition buttonFitted = flowerBoxSteps >= 1, flapOpen = flowerBoxSteps >= 2, flowerBoxOpen = flowerBoxSteps >= 3,
    doorHandleTaken = flowerBoxSteps >= 4;
inline constexpr Variable perfumeTaken{"puzzle5"}, mirrorSprayed{"puzzle6"}, hammerTaken{"puzzle7"};
inline constexpr Variable nailedDoorSteps{"puzzle8"};
inline const Condition planksRemoved = nailedDoorSteps >= 1, doorHandleFitted = nailedDoorSteps >= 2,
    doorLockLidOpen = nailedDoorSteps >= 3, nailedDoorOpen = nailedDoorSteps >= 4;

// In the works
inline constexpr Variable shovelTaken{"puzzle9"}, fuelCanTaken{"puzzle10"}, steelPlateTaken{"puzzle11"};
inline constexpr Variable toolBagSteps{"puzzle13"};
inline const Condition toolBagOpen = toolBagSteps >= 1, machineBookTaken = toolBagSteps >= 2;
inline constexpr Variable engineLampsLit{"puzzle51"}, engineSteps{"puzzle12"};
inline const Condition tankOpened = engineSteps >= 1, tankFull = engineSteps >= 2, engineReady = engineSteps >= 3,
    engineRunning = engineSteps >= 4;
inline constexpr Variable cuttingMachineShown{"watched"};   ///< the cutting machine's close-up has opened by itself
inline constexpr Variable cuttingMachineSteps{"puzzle14"};
inline const Condition steelPlateInVice = cuttingMachineSteps >= 2, leverHandleMade = cuttingMachineSteps >= 3,
    leverHandleTaken = cuttingMachineSteps >= 4;
inline constexpr Variable leverSocketSeen{"puzzle15a"};   ///< the lever box's empty socket was seen: it shows the handle's shape
inline constexpr Variable leverBoxSteps{"puzzle15"}, worksLampsLit{"lit"};
inline const Condition leverHandleFitted = leverBoxSteps >= 1, leverCoverOpen = leverBoxSteps >= 2,
    leverPulled = leverBoxSteps >= 3;
inline constexpr Variable grillLockSteps{"puzzle16"}, grillOpen{"ipuzzle5"};
inline const Condition grillLockLidOpen = grillLockSteps >= 1, grillUnlocked = grillLockSteps >= 2;
inline constexpr Variable sandSteps{"puzzle17"}, ropeTaken{"puzzle17a"};
inline const Condition sandDug = sandSteps >= 1, coverLaidBare = sandSteps >= 2, coverRemoved = sandSteps >= 3,
    faceMaskTaken = sandSteps >= 4;

// Items from the bag
inline constexpr Variable vanityBoxSteps{"ipuzzle1"};
inline const Condition vanityBoxOpen = vanityBoxSteps >= 1;
inline constexpr Variable machineBookSteps{"page"};   ///< starts at 0 whenever the book is opened
inline const Condition lastPageOpen = machineBookSteps >= 3;
inline constexpr Variable machineBookRead{"ipuzzle2a"};
inline constexpr Variable insoleLifted{"ipuzzle3"}, shoeFlowersSeen{"ipuzzle3a"};
inline constexpr Variable allFlowersSeen{"ipuzzle3b"};   ///< both flowers in the shoe and both on the mirror were seen

// Help pictures that were bought
inline constexpr Variable keysHelpBought{"slide1"}, glowHelpBought{"slide2"}, dialsHelpBought{"slide3"};
inline constexpr Variable ringsHelpBought{"slide4"};

// Conversations that were heard
inline constexpr Variable heardAboutFootman{"panel1"}, heardAboutShoe{"panel3"}, heardAboutBoat{"panel4"};

// Objectives: 1 when reached, 2 when ticked
inline constexpr Variable minasSecretFound{"tasvar1"}, worksSecretFound{"tasvar2"};
inline constexpr Variable minasSecretTicked{"puzzle19"};   ///< 1 once minasSecretFound is 2
inline const Condition worksSecretTicked = worksSecretFound >= 2;

// What the inspector can carry.
inline constexpr Item Shoe{1}, VanityBox{2}, Button{3}, DoorHandle{4}, Perfume{5}, Hammer{6}, Knife{7}, Shovel{8}, FuelCan{9},
    SteelPlate{10}, MachineBook{11}, LeverHandle{12}, FaceMask{13}, Rope{15};

// The case's tables: rooms.cpp, views.cpp, and story.cpp with scenes and stories
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level4
