#pragma once
#include "shell/pause.h"
#include "ui/commoncode.h"

class RunningLevel;

/// What the buttons do that every case shows: its settings, its pause, its ways out.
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
    void askAgain();

    Shell& shell_;
    RunningLevel& running_;
    Pause& pause_;
};
