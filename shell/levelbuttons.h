#pragma once
#include "shell/pause.h"
#include "ui/commoncode.h"

class RunningLevel;

/// Does what the buttons in every case ask for: settings, pause, and the ways out. `CommonCode` describes
/// each function.
class LevelButtons : public CommonCode {
public:
    LevelButtons(Shell& shell, RunningLevel& running, Pause& pause)
        : shell_(shell), running_(running), pause_(pause) {}

    int level() const override;

    void pauseGame() override;
    void outMenuClose() override;
    void GotoLevels() override;
    void GotoHome() override;
    void Nplayagnfn() override;
    void Mlevelskipfun() override;
    void langbtnfun() override;

    void connect(Clip& button, Link link) override { shell_.links.connect(button, link); }

    bool isOn(Switch which) const override;
    void flip(Switch which) override;

private:
    void askAgain();  ///< makes all pop-ups ask before they charge

    Shell& shell_;
    RunningLevel& running_;
    Pause& pause_;
};
