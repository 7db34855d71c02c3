#include "tests/playedcase.h"

/// The eighth case as players get it.
class EighthCase : public PlayedCase {
protected:
    EighthCase() : PlayedCase(Module::packaged("Qm_8")) {}
};

/// The key lies under a drum. Once the drum was moved, the player has seen the key.
TEST_F(EighthCase, CallsTheCellsKeyLostOnlyUntilItWasFound) {
    for (const auto& [drum, answer] :
        {std::pair{0, "The key is lost. So somebody has put it in a very safe place, and then gone home."},
            {1, "A lock listens only to its key."}, {2, "A lock listens only to its key."}}) {
        open({{"saved", "saved"}, {"labelname", "main2"}, {"zm1", 6}, {"task1", 1}, {"tasvar1", 2},
            {"puzzle8", 1}, {"puzzle9", 1}, {"puzzle12", 2}, {"puzzle12a", 1}, {"panel8", 1}, {"panel5", 1},
            {"panel6", 1}, {"panel1", 1}, {"puzzle13", drum}});
        tap("mov14");
        player.tap("n14.mc14a");
        player.wait(600);
        EXPECT_EQ(player.see("Mtxt.txt").text(), answer) << drum;
    }
}
