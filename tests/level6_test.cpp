#include "tests/playedcase.h"

/// The sixth case as players get it.
class SixthCase : public PlayedCase {
protected:
    SixthCase() : PlayedCase(Module::packaged("Qm_6")) {}
};

TEST_F(SixthCase, AnswersForTheCardThatAnItemWasDroppedOn) {
    Object record{{"saved", "saved"}, {"labelname", "main1"}, {"task1", 1}, {"panel1", 1}, {"puzzle7a", 1}};
    record.list("invFrameHint").append(6);
    open(record);
    player.dragItem(6, "mov3");
    player.wait(600);
    EXPECT_FALSE(player.sees("Mtxt")) << "the threads on the board still end at the map";
    player.tap("mov3");
    player.settle();
    player.dragItem(6, "panell.lamp");
    player.wait(600);
    EXPECT_EQ(player.see("Mtxt.txt").text(),
        "Merriman made a hundred street lamps. One was lit. The rest sank with him, people say.");
}

/// The list of calls lies on a desk. The telephone lies beside it only while it is in the bag and sealed.
TEST_F(SixthCase, ShowsTheTelephoneBesideItsCallsAsThePlayerHasIt) {
    for (const auto& [taken, unpacked, isThere] : {std::tuple{0, 0, false}, {1, 0, true}, {1, 1, false}}) {
        Object record{{"saved", "saved"}, {"labelname", "main1"}, {"task1", 1}, {"panel1", 1}, {"panel4", 1},
            {"puzzle2c", taken}, {"ipuzzle5a", unpacked}};
        record.list("invFrameHint").append(5);
        open(record);
        tap("item:5");
        EXPECT_EQ(player.sees("panell.phone"), isThere) << taken << unpacked;
    }
}
