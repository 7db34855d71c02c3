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
