#include "shell/levelreward.h"

#include <gtest/gtest.h>

#include <QTemporaryDir>

#include "shell/popups.h"
#include "tests/play/game.h"

TEST(LevelReward, IsPaidOnceALevel) {
    const QTemporaryDir data;
    Machine machine(data.path(), Mixer::Output::none);
    machine.library.add(SOURCE "/ui");
    TestPhone phone;
    Shell shell(machine, phone);
    shell.goTo("game page");
    Popups popups(shell);
    popups.prepare();
    LevelReward reward(shell);
    Player player(machine.clock, machine.stage);

    const int before = shell.economy.balance();
    reward.achievementrewards1(4);
    player.tap("Claimreward");
    player.wait(1000);
    EXPECT_EQ(shell.economy.balance(), before + 5);
    EXPECT_FALSE(player.sees("levelrewards"));
    reward.achievementrewards1(4);
    EXPECT_FALSE(player.sees("levelrewards"));
}
