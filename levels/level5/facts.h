#pragma once
#include "engine/case.h"

namespace level5 {

// What the case remembers: names, each with its key in the saved game. A name that ends in "Steps" counts the steps done
// of one thing. Any other name is a statement, and is 1 once it is true. Further values are explained beside them.

// In Dr Pell's practice
inline constexpr Variable entranceOpen{"panel7"};
inline constexpr Variable deskSteps{"puzzle1"}, tissuesOnTheDeskSteps{"atTissues"};
inline constexpr Variable medicineCabinetSteps{"puzzle2"};
inline constexpr Variable cutterTaken{"puzzle3"};
inline constexpr Variable safeSteps{"puzzle4"};
inline constexpr Variable tissuesSteps{"puzzle5"};
inline constexpr Variable medicalKitTaken{"puzzle6"}, clipsTaken{"puzzle6a"};
inline constexpr Variable lightBoxSteps{"puzzle7"};
inline constexpr Variable metalBoxSteps{"puzzle8"};

// On the marsh road
inline constexpr Variable crashSteps{"puzzle18"};  ///< pages of the film

// In the house by the marsh
inline constexpr Variable ridingBootSteps{"puzzle9"};
inline constexpr Variable easelUncovered{"puzzle10"};
inline constexpr Variable makeupKitTaken{"puzzle11"};
inline constexpr Variable wardrobeSteps{"puzzle12"}, hiddenThingsFound{"puzzle51"}, firstAidKitTaken{"puzzle17"};
inline constexpr Variable lacquerBoxSteps{"puzzle13"};
inline constexpr Variable oilTaken{"puzzle14"};
inline constexpr Variable wallCupboardSteps{"puzzle15"};
inline constexpr Variable televisionOn{"television"};
inline constexpr Variable doctorLeantBack{"puzzle14a"};
inline constexpr Variable firstAidSteps{"puzzle16"};  ///< 1: the film of the arrival was seen; 2 to 4: alcohol, cotton, bandage

// Things from the bag
inline constexpr Variable fileSteps{"ipuzzle1"};
inline constexpr Variable idCardSeen{"ipuzzle2"}, brassKeySeen{"ipuzzle4"};
inline constexpr Variable medicalKitSteps{"ipuzzle3"}, uvLightTaken{"ipuzzle3a"};
inline constexpr Variable makeupKitOpen{"ipuzzle5"};
inline constexpr Variable firstAidKitSteps{"ipuzzle6"}, bandageTaken{"ipuzzle6a"};

// Answers of which both halves were seen
inline constexpr Variable keypadCodeKnown{"puzzle2c"}, signsKnown{"ipuzzle2d"}, tileOrderKnown{"puzzle10a"};

// Help pictures that were bought
inline constexpr Variable keypadHelpBought{"slide1"}, signsHelpBought{"slide2"}, tilesHelpBought{"slide3"}, piecesHelpBought{"slide4"};

// Conversations that were heard
inline constexpr Variable heardAboutClickingArm{"panel1"}, heardAboutMothTattoo{"panel2"};
inline constexpr Variable heardAboutFirstAid{"panel5"}, heardAboutPellsPatient{"panel4"};

// Objectives: 1 when reached, 2 when ticked
inline constexpr Variable clickingArmFound{"tasvar1"}, doctorsKnowledgeFound{"tasvar2"};

// What the inspector can carry. The brass key is only looked at; the iron key is for the wardrobe.
inline constexpr Item File{1}, Cutter{2}, BrassKey{3}, MedicalKit{4}, Clips{5}, IdCard{6}, XRay{7}, UvLight{8}, IronKey{9}, MakeupKit{10},
    FirstAidKit{11}, LockPicker{12}, Oil{13}, Alcohol{14}, Cotton{15}, Bandage{16};

// The case's tables: rooms.cpp, views.cpp, and story.cpp with scenes and stories
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level5
