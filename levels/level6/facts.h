#pragma once
#include "engine/case.h"

namespace level6 {

// What the case remembers: variables, each with its key in the saved game. A variable that ends in "Steps" counts the
// steps done of one thing. The conditions below it name what has happened at a certain step. Any other variable is a
// statement, and is 1 once it is true. Further values are explained beside them.

// In the office
inline constexpr Variable lockerOpen{"puzzle1a"}, cartonOpen{"puzzle1b"}, paperBundleTaken{"puzzle1c"};
inline constexpr Variable evidenceTapeOff{"puzzle2a"}, evidenceBoxOpen{"puzzle2b"}, telephoneTaken{"puzzle2c"};
inline constexpr Variable mapTaken{"puzzle3"};
inline constexpr Variable penStandTaken{"puzzle4"};
inline constexpr Variable inkInPrinter{"puzzle5a"}, paperInPrinter{"puzzle5b"}, callListPrinted{"puzzle5c"}, callListTaken{"puzzle5d"};
inline constexpr Variable pellsDrawerOpen{"puzzle6a"}, minasDrawerOpen{"puzzle6b"}, idasDrawerOpen{"puzzle6c"}, ludosDrawerOpen{"puzzle6d"};
inline constexpr Variable rulerTaken{"puzzle7a"}, greenPaperTaken{"puzzle7b"};
inline constexpr Variable inkLockerSteps{"puzzle8"};
inline const Condition inkLockerOpen = inkLockerSteps >= 1, inkCartridgeTaken = inkLockerSteps >= 2;

// Items from the office
inline constexpr Variable penStandSteps{"ipuzzle1"};
inline constexpr Variable callListSeen{"ipuzzle2"};
inline constexpr Variable paperBundleSteps{"ipuzzle4"};
inline constexpr Variable greenPaperSeen{"ipuzzle13"};
inline constexpr Variable telephoneUnpacked{"ipuzzle5a"}, telephoneOn{"ipuzzle5b"};
inline constexpr Variable phoneLockSteps{"ipuzzle5c"};
inline const Condition phoneLockSolved = phoneLockSteps >= 1, telephoneUnlocked = phoneLockSteps >= 2;
inline constexpr Variable telephoneMapOpen{"ipuzzle5d"}, lastMastFound{"ipuzzle5e"};
inline constexpr Variable markerOnMap{"ipuzzle3a"}, mapSteps{"ipuzzle3"};
inline const Condition mapUnfolded = mapSteps >= 1;
inline constexpr Variable phonesRouteSteps{"puzzle50"};
inline const Condition phonesRouteTraced = phonesRouteSteps >= 1, phonesRouteOnMap = phonesRouteSteps >= 2;

// In the workshop
inline constexpr Variable toolTinSteps{"puzzle9"};
inline const Condition toolTinOpen = toolTinSteps >= 1, magnifierTaken = toolTinSteps >= 2;
inline constexpr Variable tableCupboardSteps{"puzzle10"};
inline const Condition tableCupboardOpen = tableCupboardSteps >= 1, woodenBoxTaken = tableCupboardSteps >= 2;
inline constexpr Variable laserMachineTaken{"puzzle11"};
inline constexpr Variable leftLatchOpen{"puzzle12a"}, rightLatchOpen{"puzzle12b"}, planChestOpen{"puzzle12"}, posterTaken{"puzzle12c"};
inline constexpr Variable leftLeverRaised{"puzzle13a"}, rightLeverRaised{"puzzle13b"};   ///< 2: the lever was up, and is down again
inline const Condition leftLeverUp = leftLeverRaised == 1, rightLeverUp = rightLeverRaised == 1;
inline constexpr Variable laserOnStand{"puzzle14"};
inline constexpr Variable topEdgeCut{"puzzle14a"}, rightEdgeCut{"puzzle14b"}, bottomEdgeCut{"puzzle14c"}, leftEdgeCut{"puzzle14d"};
inline constexpr Variable steelPlateLoose{"puzzle14e"}, steelPlateOff{"puzzle14f"}, steelCabinetOpen{"puzzle14g"}, keyBowTaken{"puzzle14h"};
inline constexpr Variable goldenDoorSteps{"puzzle15"};
inline const Condition goldenDoorUncovered = goldenDoorSteps >= 1, goldenDoorOpen = goldenDoorSteps >= 2,
    inkPowderTaken = goldenDoorSteps >= 3;
inline constexpr Variable lampStandSteps{"puzzle17"};
inline const Condition magnifierOnStand = lampStandSteps >= 1;
inline const Condition blockPlacesSeen = lampStandSteps >= 2;   ///< the magnifier shows where the wooden box's blocks belong
inline constexpr Variable gloveInsideOut{"puzzle50a"};
inline constexpr Variable inkPowderSteps{"puzzle60"};
inline const Condition minaHasInkPowder = inkPowderSteps >= 1, inkPowderUsed = inkPowderSteps >= 2;
inline constexpr Variable gloveDusted{"dusted"};
inline constexpr Variable cupPrintsCompared{"puzzle16"};

// Items from the workshop
inline constexpr Variable woodenBoxSteps{"ipuzzle6"};
inline const Condition woodenBoxSolved = woodenBoxSteps >= 2;
inline constexpr Variable posterUnrolled{"ipuzzle7"};
inline constexpr Variable keyBowSteps{"ipuzzle8"};
inline const Condition goldenKeyJoined = keyBowSteps >= 1, goldenKeyTaken = keyBowSteps >= 2;

// In the kitchen
inline constexpr Variable fingerprintReportTaken{"puzzle18a"}, armReportTaken{"puzzle18b"}, spannerPhotoTaken{"puzzle18c"};
inline constexpr Variable syringeBoxTaken{"puzzle19"};
inline constexpr Variable larderOpen{"puzzle20a"}, larderSignUncovered{"puzzle20b"};
inline constexpr Variable wireTaken{"puzzle21a"}, stageTrunkSteps{"puzzle21"};
inline const Condition stageTrunkOpen = stageTrunkSteps >= 1, lampBoardSolved = stageTrunkSteps >= 2,
    lieDetectorTaken = stageTrunkSteps >= 3;
inline constexpr Variable playbillSeen{"puzzle22"};
inline constexpr Variable stageCabinetSteps{"puzzle23"};
inline const Condition stageCabinetOpen = stageCabinetSteps >= 1, ballInMaze = stageCabinetSteps >= 2;
inline constexpr Variable hourMazeSolved{"puzzle51"}, safeBoxTaken{"puzzle23a"};
inline constexpr Variable ovenSteps{"puzzle24"};
inline const Condition ovenOpen = ovenSteps >= 1, ballTaken = ovenSteps >= 2;
inline constexpr Variable detectorOnWrist{"puzzle25a"};
inline constexpr Variable fingerprintReportShown{"puzzle25b"}, spannerPhotoShown{"puzzle25c"}, armReportShown{"puzzle25d"};
inline constexpr Variable serumInTea{"puzzle25h"}, pocketWatchFilmSeen{"puzzle61"}, ottoUnmasked{"puzzle61a"};

// Items from the kitchen
inline constexpr Variable syringeBoxSteps{"ipuzzle9"};
inline constexpr Variable safeBoxUncovered{"ipuzzle10a"}, safeFlapOpen{"ipuzzle10b"}, safeBoxOpen{"ipuzzle10c"};
inline constexpr Variable truthSerumTaken{"ipuzzle10d"}, truthSerumSteps{"ipuzzle11"};
inline const Condition fullSyringeTaken = truthSerumSteps >= 2;
inline constexpr Variable lieDetectorSteps{"ipuzzle12"};

// Help pictures that were bought
inline constexpr Variable posterHelpBought{"slide1"}, lampsHelpBought{"slide2"}, phoneHelpBought{"slide3"}, blocksHelpBought{"slide4"},
    safeHelpBought{"slide5"}, hoursHelpBought{"slide6"};

// Conversations that were heard
inline constexpr Variable heardAboutTelephone{"panel1"}, heardAboutMasts{"panel2"};
inline constexpr Variable heardAboutMarshHouse{"panel3"}, heardAboutPhonesRoute{"panel4"};
inline constexpr Variable heardAboutInkPowder{"panel5"}, heardAboutOilyFingers{"panel11"}, heardAboutOttosCup{"panel7"};
inline constexpr Variable heardAboutFingerprints{"panel12"}, heardAboutSpanners{"panel13"}, heardAboutArm{"panel14"};
inline constexpr Variable heardAboutTruthSerum{"panel8"}, heardAboutSugarWater{"panel9"}, heardAboutMothsCell{"panel10"};

// Objectives: 1 when reached, 2 when ticked
inline constexpr Variable phonesRouteFound{"tasvar1"}, gloveWearerFound{"tasvar2"}, truthFound{"tasvar3"};
inline const Condition phonesRouteTicked = phonesRouteFound >= 2, gloveWearerTicked = gloveWearerFound >= 2;

// What the inspector can carry.
inline constexpr Item PaperBundle{1}, Mobile{2}, Map{3}, PenStand{4}, CallList{5}, Ruler{6}, GreenPaper{7}, InkCartridge{8}, Magnifier{9},
    WoodenBox{10}, LaserMachine{11}, Poster{12}, KeyBow{13}, InkPowder{14}, KeyBit{15}, Key{16}, Marker{17}, WhitePaper{18},
    FingerprintReport{19}, ArmReport{20}, SpannerPhoto{21}, SyringeBox{22}, LieDetector{23}, Syringe{24}, TruthSerum{25}, FullSyringe{26},
    SafeBox{27}, Ball{28}, Wire{29}, WiredDetector{30};

// The case's tables: rooms.cpp, views.cpp, and story.cpp with scenes and stories
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level6
