#pragma once
#include "shell/pause.h"

/// What the buttons do that every case shows: its settings, its pause, its ways out.
class LevelButtons : public CommonCode {
public:
    LevelButtons(Shell& shell, RunningLevel& running, Pause& pause)
        : shell_(shell), running_(running), pause_(pause) {}

    int level() const override { return running_.number(); }

    void pauseGame() override;
    void outMenuClose() override;
    void GotoLevels() override;
    void GotoHome() override;
    void Nplayagnfn() override;
    void Mlevelskipfun() override;
    void langbtnfun() override;

    bool isOn(Switch which) const override;
    void flip(Switch which) override;

private:
    Clip& ask(const Name& panel, const Name& yes, const Name& no, const Action& action);

    Shell& shell_;
    RunningLevel& running_;
    Pause& pause_;
};
