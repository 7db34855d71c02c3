#pragma once
#include "engine/case.h"

namespace level4 {

// What the case remembers: names, each with its key in the saved game. A name that ends in "Steps" counts the steps done
// of one thing. Any other name is a statement, and is 1 once it is true. Further values are explained beside them.

// Films
inline constexpr Variable knockFilmSeen{"puzzle18"}, punchFilmSeen{"puzzle55"};

// In the perfumery
inline constexpr Variable atTheCounterSteps{"puzzle20"};   ///< 1: Mina and Otto have come up; 2: they have left
inline constexpr Variable shoeObjectiveTicked{"puzzle19"}, minaGone{"puzzle21"};
inline constexpr Variable shoeBoxSteps{"puzzle1"}, drawerSteps{"puzzle2"}, cushionSteps{"puzzle3"}, flowerBoxSteps{"puzzle4"};
inline constexpr Variable perfumeTaken{"puzzle5"}, mirrorSprayed{"puzzle6"};
inline constexpr Variable hammerTaken{"puzzle7"}, nailedDoorSteps{"puzzle8"};

// In the works
inline constexpr Variable shovelTaken{"puzzle9"}, fuelCanTaken{"puzzle10"}, steelPlateTaken{"puzzle11"}, toolBagSteps{"puzzle13"};
inline constexpr Variable engineSteps{"puzzle12"}, engineLampsLit{"puzzle51"};
inline constexpr Variable cuttingMachineShown{"watched"};   ///< the cutting machine's close-up has opened by itself
inline constexpr Variable cuttingMachineSteps{"puzzle14"};
inline constexpr Variable socketSeen{"puzzle15a"};   ///< the lever box's empty socket was seen: it shows the handle's shape
inline constexpr Variable leverBoxSteps{"puzzle15"}, worksLampsLit{"lit"};
inline constexpr Variable grillLockSteps{"puzzle16"}, grillOpen{"ipuzzle5"};
inline constexpr Variable sandSteps{"puzzle17"}, ropeTaken{"puzzle17a"};

// Things from the bag
inline constexpr Variable vanityBoxSteps{"ipuzzle1"};
inline constexpr Variable machineBookSteps{"page"};   ///< starts at 0 whenever the book is opened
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

// What the inspector can carry.
inline constexpr Item Shoe{1}, VanityBox{2}, Button{3}, DoorHandle{4}, Perfume{5}, Hammer{6}, Knife{7}, Shovel{8}, FuelCan{9},
    SteelPlate{10}, MachineBook{11}, Handle{12}, FaceMask{13}, Rope{15};

// The case's tables: rooms.cpp, views.cpp, and story.cpp with scenes and stories
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level4
