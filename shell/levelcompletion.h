#pragma once
#include "shell/runninglevel.h"

/// The end of a case: saves the result, shows the stars one by one, and connects the panel's buttons.
class LevelCompletion {
public:
    LevelCompletion(Shell& shell, RunningLevel& running, int level, Clip& panel, RunningLevel::Stars stars);
    void showBalance();

private:
    void record();
    void fill();
    void showOtherGames();
    void showStars();
    void nextStar(int star);
    void congpanelvisible();  ///< after a skipped case: may ask for a rating, or to sign in
    void Nxtadd();            ///< connects the panel's buttons

    Shell& shell_;
    RunningLevel& running_;
    const int level_;
    const bool skipped_;
    const int stars_;
    Clip& panel_;
    InputLock nextstop_;  ///< no input until the last star is in place
};
