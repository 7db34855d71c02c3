#pragma once
#include "shell/runninglevel.h"

/// Shows all levels as numbered files on three pages. A file shows whether its level is open, in play,
/// completed or next. The file of a level that is only open doesn't show yet what the case is about.
class LevelSelection {
public:
    LevelSelection(Shell& shell, RunningLevel& running);

private:
    enum Face { missing = 1, open, completed, current, playing };

    void enter();
    void showBalance();
    void showLinks();  ///< shows the link buttons, and a badge if there is news
    int pageOfCurrentLevel() const;
    void turnTo(int page);
    void levelCheck_fun2();  ///< fills the current page
    void showStory(int level, Clip& file);
    void showOtherGames();
    Face faceOf(int level) const;
    void onSlideChange(int level);  ///< starts the level, or says why it can't be played
    bool isLost(int level) const;   ///< the level is missing, but a later one can be played
    bool allSolved() const;         ///< no level is left to play, not even an earlier one
    void say(const Name& text);     ///< shows the text on a message bar, as a case does
    void onclcikHomebtn2();         ///< returns to the title

    Clip& levels() { return (*levePanel_)["levels"]; }
    Clip& pages() { return (*levePanel_)["levels.lpan"]; }

    Shell& shell_;
    RunningLevel& running_;
    ClipPointer levePanel_;
};
