#pragma once
#include "engine/case.h"

namespace level6 {

// What the case remembers: names, each with its key in the saved game. A name that ends in "Steps" counts the steps done
// of one thing. Any other name is a statement, and is 1 once it is true. Further values are explained beside them.

// In the office
inline constexpr Variable lockerOpen{"puzzle1a"}, cartonOpen{"puzzle1b"}, paperBundleTaken{"puzzle1c"};
inline constexpr Variable evidenceTapeOff{"puzzle2a"}, evidenceBoxOpen{"puzzle2b"}, telephoneTaken{"puzzle2c"};
inline constexpr Variable mapTaken{"puzzle3"};
inline constexpr Variable penStandTaken{"puzzle4"};
inline constexpr Variable inkInPrinter{"puzzle5a"}, paperInPrinter{"puzzle5b"}, callListPrinted{"puzzle5c"}, callListTaken{"puzzle5d"};
inline constexpr Variable pellsDrawerOpen{"puzzle6a"}, minasDrawerOpen{"puzzle6b"}, idasDrawerOpen{"puzzle6c"}, ludosDrawerOpen{"puzzle6d"};
inline constexpr Variable rulerTaken{"puzzle7a"}, greenPaperTaken{"puzzle7b"};
inline constexpr Variable inkLockerSteps{"puzzle8"};

// Things from the office
inline constexpr Variable penStandSteps{"ipuzzle1"};
inline constexpr Variable callListSeen{"ipuzzle2"};
inline constexpr Variable paperBundleSteps{"ipuzzle4"};
inline constexpr Variable greenPaperSeen{"ipuzzle13"};
inline constexpr Variable telephoneUnpacked{"ipuzzle5a"}, telephoneOn{"ipuzzle5b"};
inline constexpr Variable phoneLockSteps{"ipuzzle5c"};  ///< 1: solved; 2: the telephone has unlocked
inline constexpr Variable telephoneMapOpen{"ipuzzle5d"}, lastMastFound{"ipuzzle5e"};
inline constexpr Variable mapSteps{"ipuzzle3"}, markerOnMap{"ipuzzle3a"};
inline constexpr Variable wayBackSteps{"puzzle50"};  ///< 1: the way is found; 2: it is marked on the map

// In the workshop
inline constexpr Variable toolTinSteps{"puzzle9"};
inline constexpr Variable tableCupboardSteps{"puzzle10"};
inline constexpr Variable laserMachineTaken{"puzzle11"};
inline constexpr Variable leftLatchOpen{"puzzle12a"}, rightLatchOpen{"puzzle12b"}, planChestOpen{"puzzle12"}, posterTaken{"puzzle12c"};
inline constexpr Variable leftLeverRaised{"puzzle13a"}, rightLeverRaised{"puzzle13b"};  ///< 2: it was up, and is down again
inline constexpr Variable laserOnStand{"puzzle14"};
inline constexpr Variable topEdgeCut{"puzzle14a"}, rightEdgeCut{"puzzle14b"}, bottomEdgeCut{"puzzle14c"}, leftEdgeCut{"puzzle14d"};
inline constexpr Variable steelPlateLoose{"puzzle14e"}, steelPlateOff{"puzzle14f"}, steelCabinetOpen{"puzzle14g"}, keyBowTaken{"puzzle14h"};
inline constexpr Variable goldenDoorSteps{"puzzle15"};
inline constexpr Variable lampStandSteps{"puzzle17"};
inline constexpr Variable gloveInsideOut{"puzzle50a"};
inline constexpr Variable inkPowderSteps{"puzzle60"};  ///< 1: Mina has the powder; 2: she has used it
inline constexpr Variable gloveDusted{"dusted"};
inline constexpr Variable cupMatched{"puzzle16"};

// Things from the workshop
inline constexpr Variable woodenBoxSteps{"ipuzzle6"};
inline constexpr Variable posterUnrolled{"ipuzzle7"};
inline constexpr Variable keyBowSteps{"ipuzzle8"};

// In the kitchen
inline constexpr Variable fingerprintsTaken{"puzzle18a"}, armReportTaken{"puzzle18b"}, spannerPhotoTaken{"puzzle18c"};
inline constexpr Variable syringeBoxTaken{"puzzle19"};
inline constexpr Variable larderOpen{"puzzle20a"}, larderSignUncovered{"puzzle20b"};
inline constexpr Variable showTrunkSteps{"puzzle21"}, wireTaken{"puzzle21a"};
inline constexpr Variable showBillSeen{"puzzle22"};
inline constexpr Variable showCabinetSteps{"puzzle23"}, hourMazeSolved{"puzzle51"}, safeBoxTaken{"puzzle23a"};
inline constexpr Variable ovenSteps{"puzzle24"};
inline constexpr Variable detectorOnWrist{"puzzle25a"};
inline constexpr Variable fingerprintsShown{"puzzle25b"}, spannerPhotoShown{"puzzle25c"}, armReportShown{"puzzle25d"};
inline constexpr Variable serumInTea{"puzzle25h"}, watchHasSwung{"puzzle61"}, ottoUnmasked{"puzzle61a"};

// Things from the kitchen
inline constexpr Variable syringeBoxSteps{"ipuzzle9"};
inline constexpr Variable safeBoxUncovered{"ipuzzle10a"}, safeFlapOpen{"ipuzzle10b"}, safeBoxOpen{"ipuzzle10c"};
inline constexpr Variable truthSerumTaken{"ipuzzle10d"}, truthSerumSteps{"ipuzzle11"};
inline constexpr Variable lieDetectorSteps{"ipuzzle12"};

// Help pictures that were bought
inline constexpr Variable posterHelpBought{"slide1"}, lampsHelpBought{"slide2"}, phoneHelpBought{"slide3"}, blocksHelpBought{"slide4"},
    safeHelpBought{"slide5"}, hoursHelpBought{"slide6"};

// Conversations that were heard
inline constexpr Variable heardAboutTelephone{"panel1"}, heardAboutMasts{"panel2"};
inline constexpr Variable heardAboutMarshHouse{"panel3"}, heardAboutWayBack{"panel4"};
inline constexpr Variable heardAboutInkPowder{"panel5"}, heardAboutOilyFingers{"panel11"}, heardAboutOttosCup{"panel7"};
inline constexpr Variable heardAboutFingerprints{"panel12"}, heardAboutSpanners{"panel13"}, heardAboutArm{"panel14"};
inline constexpr Variable heardAboutTruthSerum{"panel8"}, heardAboutSugarWater{"panel9"}, heardAboutMothsCell{"panel10"};

// Objectives: 1 when reached, 2 when ticked
inline constexpr Variable telephonesWayFound{"tasvar1"}, gloveWearerFound{"tasvar2"}, truthFound{"tasvar3"};

// What the inspector can carry.
inline constexpr Item PaperBundle{1}, Mobile{2}, Map{3}, PenStand{4}, CallList{5}, Ruler{6}, GreenPaper{7}, InkCartridge{8}, Magnifier{9},
    WoodenBox{10}, LaserMachine{11}, Poster{12}, KeyBow{13}, InkPowder{14}, KeyBit{15}, Key{16}, Marker{17}, WhitePaper{18},
    Fingerprints{19}, ArmReport{20}, SpannerPhoto{21}, SyringeBox{22}, LieDetector{23}, Syringe{24}, TruthSerum{25}, FullSyringe{26},
    SafeBox{27}, Ball{28}, Wire{29}, WiredDetector{30};

// The case's tables: rooms.cpp, views.cpp, and story.cpp with scenes and stories
std::vector<Room> rooms();
std::vector<View> views();
std::vector<Scene> scenes();
std::vector<Story> stories();

}   // namespace level6
