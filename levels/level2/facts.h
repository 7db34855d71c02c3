#pragma once
#include "engine/case.h"

namespace level2 {

// What the case remembers: variables, each with its key in the saved game. A variable that ends in "Steps" counts the
// steps done of one thing. The conditions below it name what has happened at a certain step. Any other variable is a
// statement, and is 1 once it is true. Further values are explained beside them.

// Films
inline constexpr Variable telephoneSteps{"puzzle18"}, shadowsSteps{"puzzle19"};
inline const Condition telephoneFilmSeen = telephoneSteps >= 2, shadowsFilmSeen = shadowsSteps >= 3;

// In the hall
inline constexpr Variable crewsLockerSteps{"puzzle1"};
inline const Condition crewsLockerOpen = crewsLockerSteps >= 1, safetyGlovesTaken = crewsLockerSteps >= 2;
inline constexpr Variable seatFoldedUp{"puzzle2a"}, cushionLifted{"puzzle2b"}, spannerTaken{"puzzle2c"};
inline constexpr Variable stuckExtinguisherTaken{"puzzle3"};
inline constexpr Variable firstFireSteps{"puzzle4"};
inline const Condition firstFireOut = firstFireSteps >= 1, curtainSwitchOn = firstFireSteps >= 2, ironCurtainUp = firstFireSteps >= 3;
inline constexpr Variable secondFireOut{"puzzle5"}, axeCabinetSteps{"puzzle6"};
inline const Condition axeCabinetOpen = axeCabinetSteps >= 1, axeTaken = axeCabinetSteps >= 2;
inline constexpr Variable propsCupboardSteps{"puzzle7"};
inline const Condition propsCupboardOpen = propsCupboardSteps >= 1, gunCaseTaken = propsCupboardSteps >= 2;

// Across the water, from the edge of the stage to the stairs
inline constexpr Variable ropeGunInBracket{"puzzle17"}, hookHit{"shootingvar"};
inline constexpr Variable ropeHangsAcross{"arrowend"};   ///< 2: the rope gun's sight is put away
inline constexpr Variable stageEdgeShown{"puzzle20"}, wayAcrossOpen{"puzzle8"};

// In the loft
inline constexpr Variable hockeyBatTaken{"puzzle9"}, towerOfCansSteps{"puzzle10"};
inline const Condition towerOfCansDown = towerOfCansSteps >= 1, woodenBoxTaken = towerOfCansSteps >= 2;
inline constexpr Variable notePadTaken{"puzzle11a"}, ropeTaken{"puzzle11b"}, crowBarTaken{"puzzle12"}, steelRodTaken{"puzzle13a"};
inline constexpr Variable ladderAtShelf{"puzzle30"}, trunkSteps{"puzzle14"};
inline const Condition bedSheetTaken = trunkSteps >= 1, trunkNailsPulled = trunkSteps >= 2, trunkOpen = trunkSteps >= 3;
inline constexpr Variable nailTaken{"puzzle14a"}, crankTaken{"puzzle14b"};
inline constexpr Variable hatsMatched{"puzzle51"};   ///< hats and their owners are matched; 2: the trunk has opened

// The projector
inline constexpr Variable fuseBoxOpen{"puzzle15a"}, capacitorFitted{"puzzle15b"};
inline constexpr Variable crankCoverOpen{"puzzle15c"}, crankFitted{"puzzle15d"}, nailFitted{"puzzle15e"};
inline constexpr Variable projectorRepaired{"puzzle15"}, projectorSwitchedOn{"puzzle15f"};
inline constexpr Variable projectorRunning{"puzzle15g"};   ///< 2: its light has reached the frame
inline constexpr Variable emptyFrameSteps{"puzzle16"};
inline const Condition bedSheetInFrame = emptyFrameSteps >= 1, filmShownOnSheet = emptyFrameSteps >= 2;
inline constexpr Variable lightOnSheet{"puzzle16a"};

// Items from the bag
inline constexpr Variable stuckExtinguisherSteps{"ipuzzle1"}, gunCaseSteps{"ipuzzle2"};
inline const Condition extinguisherMended = stuckExtinguisherSteps >= 1, gunCaseOpen = gunCaseSteps >= 1;
inline constexpr Variable notePadRead{"ipuzzle3a"}, ottosBoxSteps{"ipuzzle4"};
inline const Condition ottosBoardSolved = ottosBoxSteps >= 2;
inline constexpr Variable rungsTied{"ipuzzle5a"}, ladderTaken{"ipuzzle5b"};

// Help pictures that were bought
inline constexpr Variable programmeHelpBought{"slide1"}, arrowHelpBought{"slide2"};

// Conversations that were heard
inline constexpr Variable heardAboutFire{"panel1"}, heardAboutMissingFloor{"panel3"}, heardAboutLudo{"panel5"};

// Objectives: 1 when reached, 2 when ticked
inline constexpr Variable wayToLudoFound{"tasvar1"}, reasonForFireFound{"tasvar2"};
inline const Condition reasonForFireTicked = reasonForFireFound >= 2;

// What the inspector can carry.
inline constexpr Item SafetyGloves{1}, Spanner{2}, StuckExtinguisher{3}, Extinguisher{4}, Axe{5}, RopeGun{6}, GunCase{7}, HockeyBat{8},
    WoodenBox{9}, NotePad{10}, Rope{11}, CrowBar{12}, Capacitor{13}, SteelRod{14}, Ladder{16}, BedSheet{17}, Nail{18}, Crank{19};

// The case's tables: rooms.cpp, views.cpp, and story.cpp with scenes and stories
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level2
