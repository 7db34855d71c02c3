#include "tests/playedcase.h"

/// The fifth case as players get it.
class FifthCase : public PlayedCase {
protected:
    FifthCase() : PlayedCase(Module::packaged("Qm_5")) {}
};

/// The file can be taken out of the drawer, but the hammer beside it can't.
TEST_F(FifthCase, SaysOnlyOfTheFileThatItCanBePickedUp) {
    Object record{{"saved", "saved"}, {"labelname", "main1"}, {"task1", 1}, {"puzzle16", 1}, {"panel7", 1},
        {"panel1", 1}, {"puzzle3", 1}, {"puzzle1", 1}};
    record.list("invFrameHint").append(2);
    open(record);
    tap("mov1");
    for (const auto& [part, answer] : {std::pair{"panell.obj1", "It's ready. I only have to pick it up."},
             {"panell.hammer",
                 "The doctor taps knees with this. He knows how everybody in Quillmarsh kicks."}}) {
        player.dragItem(2, part);
        player.wait(600);
        EXPECT_EQ(player.see("Mtxt.txt").text(), answer);
        player.settle();
    }
}

TEST_F(FifthCase, MusicPlaysOnSoftlyWhileTheInspectorSpeaksOnTheRoad) {
    host.audible = true;
    open({{"saved", "saved"}, {"labelname", "zoom1"}, {"task1", 1}, {"puzzle16", 1}, {"panel7", 1},
        {"panel1", 1}, {"panel2", 1}, {"tasvar1", 2}, {"puzzle18", 1}});
    player.waitUntil([this] { return player.sees("person"); }, "the first line");
    EXPECT_EQ(level->musicVolume(), 0.25);
}
