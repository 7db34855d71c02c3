#include "tests/playedcase.h"

/// The fifth case as players get it.
class FifthCase : public PlayedCase {
protected:
    FifthCase() : PlayedCase(Module::packaged("Qm_5")) {}
};

TEST_F(FifthCase, MusicPlaysOnSoftlyWhileTheInspectorSpeaksOnTheRoad) {
    host.audible = true;
    open({{"saved", "saved"}, {"labelname", "zoom1"}, {"task1", 1}, {"puzzle16", 1}, {"panel7", 1},
        {"panel1", 1}, {"panel2", 1}, {"tasvar1", 2}, {"puzzle18", 1}});
    player.waitUntil([this] { return player.sees("person"); }, "the first line");
    EXPECT_EQ(level->musicVolume(), 0.25);
}
