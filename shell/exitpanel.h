#pragma once
#include "shell/pause.h"
#include "shell/runninglevel.h"

/// The phone's back key never ends anything by itself: it asks first, while the game stands still, and a
/// player who is close to the solution is told so.
class ExitPanel {
public:
    ExitPanel(Shell& shell, RunningLevel& running, Popups& popups, Pause& pause);

private:
    enum Message { leaveGame = 1, leaveCase, leaveCaseAlmostSolved, leaveUnsaved };

    void buttonPressed();
    void ask();
    void stay();
    void quitFun();  ///< the case, or else the game

    Shell& shell_;
    RunningLevel& running_;
    Popups& popups_;
    Pause& pause_;
    Hold hold_;  ///< while it asks
};
