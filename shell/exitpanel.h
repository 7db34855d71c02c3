#pragma once
#include "shell/pause.h"
#include "shell/runninglevel.h"

/// Asks whether to leave when the phone's back key is pressed: the key itself never ends anything. The game
/// is paused meanwhile, and a player who is close to the solution is told so.
class ExitPanel {
public:
    ExitPanel(Shell& shell, RunningLevel& running, Popups& popups, Pause& pause);

private:
    enum Message { leaveGame = 1, leaveCase, leaveCaseAlmostSolved, leaveUnsaved, leaveSolvedCase };

    void buttonPressed();
    void ask();
    void stay();
    void quitFun();  ///< leaves the case

    Shell& shell_;
    RunningLevel& running_;
    Popups& popups_;
    Pause& pause_;
    Hold hold_;  ///< pauses the game while the panel is open
};
