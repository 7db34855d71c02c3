#pragma once
#include "engine/case.h"

namespace level5 {

// What the case remembers: variables, each with its key in the saved game. A variable that ends in "Steps" counts the
// steps done of one thing. The conditions below it name what has happened at a certain step. Any other variable is a
// statement, and is 1 once it is true. Further values are explained beside them.

// In Dr Pell's practice
inline constexpr Variable entranceOpen{"panel7"};
inline constexpr Variable deskSteps{"puzzle1"}, tissuesOnTheDeskSteps{"atTissues"};
inline const Condition deskDrawerOpen = deskSteps >= 1, fileTaken = deskSteps >= 2;
inline constexpr Variable medicineCabinetSteps{"puzzle2"};
inline const Condition medicineCabinetOpen = medicineCabinetSteps >= 1, firstFlapOpen = medicineCabinetSteps >= 2,
    secondFlapOpen = medicineCabinetSteps >= 3, allCabinetFlapsOpen = medicineCabinetSteps >= 4;
inline constexpr Variable cutterTaken{"puzzle3"};
inline constexpr Variable safeSteps{"puzzle4"};
inline const Condition posterRaised = safeSteps >= 1, keypadUncovered = safeSteps >= 2, safeOpen = safeSteps >= 3;
inline constexpr Variable tissuesSteps{"puzzle5"};
inline const Condition firstTissueOut = tissuesSteps >= 1, tissuesPulledOut = tissuesSteps >= 2, brassKeyTaken = tissuesSteps >= 3;
inline constexpr Variable medicalKitTaken{"puzzle6"}, xRayClipsTaken{"puzzle6a"};
inline constexpr Variable lightBoxSteps{"puzzle7"};
inline const Condition xRayOnLightBox = lightBoxSteps >= 1, clipsOnXRay = lightBoxSteps >= 2, lightBoxOn = lightBoxSteps >= 3;
inline constexpr Variable metalBoxSteps{"puzzle8"};
inline const Condition signsUncovered = metalBoxSteps >= 1, metalBoxUnlocked = metalBoxSteps >= 2, metalBoxOpen = metalBoxSteps >= 3,
    sealCut = metalBoxSteps >= 4, pouchOpen = metalBoxSteps >= 5, mothPrintSeen = metalBoxSteps >= 6;

// On the marsh road
inline constexpr Variable crashSteps{"puzzle18"};
inline const Condition crashFilmSeen = crashSteps >= 3;

// In the house by the marsh
inline constexpr Variable ridingBootSteps{"puzzle9"};
inline const Condition ridingBootTippedOver = ridingBootSteps >= 1, ironKeyTaken = ridingBootSteps >= 2;
inline constexpr Variable easelUncovered{"puzzle10"};
inline constexpr Variable makeupKitTaken{"puzzle11"};
inline constexpr Variable wardrobeSteps{"puzzle12"}, hiddenThingsFound{"puzzle51"}, firstAidKitTaken{"puzzle17"};
inline const Condition ironKeyBroken = wardrobeSteps >= 1, brokenKeyOut = wardrobeSteps >= 2, wardrobeOpen = wardrobeSteps >= 3;
inline constexpr Variable lacquerBoxSteps{"puzzle13"};
inline const Condition lacquerBoxLidOpen = lacquerBoxSteps >= 1, lacquerBoxUnlocked = lacquerBoxSteps >= 2,
    lockPickerTaken = lacquerBoxSteps >= 3;
inline constexpr Variable oilTaken{"puzzle14"};
inline constexpr Variable wallCupboardSteps{"puzzle15"};
inline const Condition wallCupboardOpen = wallCupboardSteps >= 1, alcoholTaken = wallCupboardSteps >= 2;
inline constexpr Variable televisionOn{"television"};
inline constexpr Variable doctorLeantBack{"puzzle14a"};
inline constexpr Variable firstAidSteps{"puzzle16"};   ///< the first step is the film of the arrival
inline const Condition arrivalFilmSeen = firstAidSteps >= 1, alcoholApplied = firstAidSteps >= 2, doctorBandaged = firstAidSteps >= 4;

// Items from the bag
inline constexpr Variable fileSteps{"ipuzzle1"};
inline constexpr Variable idCardSeen{"ipuzzle2"}, brassKeySeen{"ipuzzle4"};
inline constexpr Variable medicalKitSteps{"ipuzzle3"}, uvLightTaken{"ipuzzle3a"};
inline const Condition medicalKitUnlocked = medicalKitSteps >= 2, xRayTaken = medicalKitSteps >= 3;
inline constexpr Variable makeupKitOpen{"ipuzzle5"};
inline constexpr Variable firstAidKitSteps{"ipuzzle6"}, bandageTaken{"ipuzzle6a"};

// Solutions that are known once the player has seen both halves
inline constexpr Variable safeCodeKnown{"puzzle2c"}, metalBoxCodeKnown{"ipuzzle2d"}, lacquerBoxOrderKnown{"puzzle10a"};

// Help pictures that were bought
inline constexpr Variable keypadHelpBought{"slide1"}, signsHelpBought{"slide2"}, tilesHelpBought{"slide3"}, piecesHelpBought{"slide4"};

// Conversations that were heard
inline constexpr Variable heardAboutClickingArm{"panel1"}, heardAboutMothTattoo{"panel2"};
inline constexpr Variable heardAboutFirstAid{"panel5"}, heardAboutPellsPatient{"panel4"};

// Objectives: 1 when reached, 2 when ticked
inline constexpr Variable clickingArmFound{"tasvar1"}, doctorsKnowledgeFound{"tasvar2"};
inline const Condition clickingArmTicked = clickingArmFound >= 2;

// What the inspector can carry. The brass key is only looked at; the iron key is for the wardrobe.
inline constexpr Item File{1}, Cutter{2}, BrassKey{3}, MedicalKit{4}, XRayClips{5}, IdCard{6}, XRay{7}, UvLight{8}, IronKey{9},
    MakeupKit{10}, FirstAidKit{11}, LockPicker{12}, Oil{13}, Alcohol{14}, Cotton{15}, Bandage{16};

// The case's tables: rooms.cpp, views.cpp, and story.cpp with scenes and stories
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level5
