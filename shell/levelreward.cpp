#include "shell/levelreward.h"

void LevelReward::achievementrewards1(int level) {
    if (shell_.configuration[saved::achievementrewards].contains(level)) return;
    shell_.configuration.addOnce(saved::achievementrewards, level);
    shell_.configuration.MainStorage();
    shell_["levelrewards"].show();
    shell_["levelrewards.Claimreward"].on(Touch::click, "claim", [this] { claimrewards11(); });
}

/// The coins count when they have flown.
void LevelReward::claimrewards11() {
    constexpr int reward = 5;
    shell_["levelrewards.Claimreward"].off(Touch::click, "claim");
    Clip& coins = shell_["levelrewards.coins"];
    coins.onFrame(coins.frames(), [this] {
        shell_.economy.add(reward);
        shell_["levelrewards"].hide();
        shell_["levelrewards.coins"].goTo(1);
    });
    coins.playFrom(2);
}
