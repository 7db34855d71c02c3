#pragma once
#include "shell/popups.h"
#include "shell/runninglevel.h"

/// The phone's back key never ends anything by itself: it asks first, and a player who is close to the
/// solution is told so.
class ExitPanel {
public:
    ExitPanel(Shell& shell, RunningLevel& running, Popups& popups);

private:
    enum Message { leaveGame = 1, leaveCase, leaveCaseAlmostSolved };

    void buttonPressed();
    void ask();
    void quitFun();

    Shell& shell_;
    RunningLevel& running_;
    Popups& popups_;
};
