#pragma once
#include "shell/shell.h"

/// All levels as numbered files on three pages. Each shows whether it is open, under way, completed or the
/// one to play next.
class LevelSelection {
public:
    explicit LevelSelection(Shell& shell);

    void showBalance();

private:
    enum Face { locked = 1, open, completed, current, playing };

    void enter();
    int pageOfCurrentLevel() const;
    void turnTo(int page);
    void levelCheck_fun2();
    void showOtherGames();
    Face faceOf(int level) const;
    void onSlideChange(int level);
    void onclcikHomebtn2();

    Clip& levels() { return (*levePanel_)["levels"]; }
    Clip& pages() { return (*levePanel_)["levels.lpan"]; }

    Shell& shell_;
    ClipPointer levePanel_;
};
