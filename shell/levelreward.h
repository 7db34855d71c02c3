#pragma once
#include "shell/shell.h"

/// Pays coins for an achievement in a level, once per level.
class LevelReward {
public:
    explicit LevelReward(Shell& shell) : shell_(shell) {}

    void achievementrewards1(int level);  ///< offers the coins, unless they were paid before

private:
    void claimrewards11(int level);  ///< pays the coins when the player takes them

    Shell& shell_;
};
