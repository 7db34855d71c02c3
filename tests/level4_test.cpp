#include "tests/playedcase.h"

/// The fourth case as players get it.
class FourthCase : public PlayedCase {
protected:
    FourthCase() : PlayedCase(Module::packaged("Qm_4")) {}
};

/// The book opens as soon as it is pressed. Its answer belongs to a part of the picture that no finger can
/// touch.
TEST_F(FourthCase, SaysWhyTheMachineBookIsNoUseToTheMachine) {
    Object record{{"saved", "saved"}, {"labelname", "main2"}, {"task1", 1}, {"puzzle18", 1}, {"panel4", 1}};
    record.list("invFrameHint").append(11);
    open(record);
    player.dragItem(11, "mc14");
    player.wait(600);
    EXPECT_EQ(player.see("Mtxt.txt").text(), "The machine can't read. I can.");
}

TEST_F(FourthCase, DoesNotMissTheFlowerBoxsButtonOnceItIsInTheBag) {
    Object record{{"saved", "saved"}, {"labelname", "main1"}, {"task1", 1}, {"puzzle18", 1}, {"puzzle20", 2},
        {"panel1", 1}, {"puzzle3", 2}};
    record.list("invFrameHint").append(3);
    open(record);
    player.tap("mov4");
    player.wait(500);
    player.tap("panell.mc4");
    player.wait(600);
    EXPECT_EQ(player.see("Mtxt.txt").text(), "This is too thin for my fingers.");
}

TEST_F(FourthCase, ShowsTheBucketInTheLightOfTheWorksLamps) {
    const Object dark{
        {"saved", "saved"}, {"labelname", "main2"}, {"task1", 1}, {"puzzle18", 1}, {"panel4", 1}};
    Object lit = dark.copy();
    lit["puzzle15"] = 3, lit["lit"] = 1;
    for (const auto& [record, isLit] : {std::pair{dark, false}, {lit, true}}) {
        open(record);
        tap("mov9");
        EXPECT_EQ(player.sees("panell.light"), isLit);
    }
}
