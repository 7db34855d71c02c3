#include "shell/levelreward.h"

void LevelReward::achievementrewards1(int level) {
    if (shell_.configuration[saved::achievementrewards].contains(level)) return;
    shell_["levelrewards"].show();
    shell_["levelrewards.Claimreward"].on(Touch::click, "claim", [this, level] { claimrewards11(level); });
}

/// Pays the reward and notes it in the same write, so that it can't be paid twice. Then the coins fly.
void LevelReward::claimrewards11(int level) {
    constexpr int reward = 5;
    shell_["levelrewards.Claimreward"].off(Touch::click, "claim");
    shell_.configuration.addOnce(saved::achievementrewards, level);
    shell_.economy.add(reward);
    Clip& coins = shell_["levelrewards.coins"];
    coins.onFrame(coins.frames(), [this] {
        shell_["levelrewards"].hide();
        shell_["levelrewards.coins"].goTo(1);
    });
    coins.playFrom(2);
}
