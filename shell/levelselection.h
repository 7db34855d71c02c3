#pragma once
#include "shell/runninglevel.h"

/// All levels as numbered files on three pages. Each shows whether it is open, under way, completed or the
/// one to play next; and what it is about, once it has been its turn.
class LevelSelection {
public:
    LevelSelection(Shell& shell, RunningLevel& running);

private:
    enum Face { missing = 1, open, completed, current, playing };

    void enter();
    void showBalance();
    void showLinks();  ///< and whether there are news
    int pageOfCurrentLevel() const;
    void turnTo(int page);
    void levelCheck_fun2();  ///< fills the page
    void showStory(int level, Clip& file);
    void showOtherGames();
    Face faceOf(int level) const;
    void onSlideChange(int level);  ///< a file was pressed, or its empty place
    bool isLost(int level) const;   ///< there are cases after it
    void say(const Name& text);     ///< on a strip, as in a case
    void onclcikHomebtn2();

    Clip& levels() { return (*levePanel_)["levels"]; }
    Clip& pages() { return (*levePanel_)["levels.lpan"]; }

    Shell& shell_;
    RunningLevel& running_;
    ClipPointer levePanel_;
};
