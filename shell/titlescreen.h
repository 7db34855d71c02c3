#pragma once
#include "shell/runninglevel.h"

/// The main menu: continue with a case, or choose one.
class TitleScreen {
public:
    TitleScreen(Shell& shell, RunningLevel& running);

private:
    void enter();
    void showBalance();
    void showOfferedLevel();
    void showLinks();          ///< shows the link buttons, and a badge if there is news
    void onclickstartFun();    ///< starts the offered level
    void levelbtnFun();        ///< opens level selection
    void credit_btnFun();      ///< rolls the credits
    int offeredLevel() const;  ///< the level on the start button

    Shell& shell_;
    RunningLevel& running_;
};
