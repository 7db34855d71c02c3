#pragma once
#include "shell/shell.h"

/// Coins for an achievement inside a level, once a level.
class LevelReward {
public:
    explicit LevelReward(Shell& shell) : shell_(shell) {}

    void achievementrewards1(int level);  ///< offers them

private:
    void claimrewards11(int level);  ///< the player takes them

    Shell& shell_;
};
