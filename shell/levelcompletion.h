#pragma once
#include "shell/runninglevel.h"

/// The end of a case: it is written down, the stars appear one by one, and the panel's buttons lead on.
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
    void congpanelvisible();  ///< asks who skipped the case for a rating, or to sign in
    void Nxtadd();            ///< arms the buttons that lead on

    Shell& shell_;
    RunningLevel& running_;
    const int level_;
    const bool skipped_;
    const int stars_;
    Clip& panel_;
    InputLock nextstop_;  ///< until the last star has come to rest
};
