#pragma once
#include "shell/runninglevel.h"

/// The main menu: go on with a case, or choose one.
class TitleScreen {
public:
    TitleScreen(Shell& shell, RunningLevel& running);

private:
    void enter();
    void showBalance();
    void showOfferedLevel();
    void showLinks();  ///< and whether there are news
    void onclickstartFun();
    void levelbtnFun();
    void credit_btnFun();
    int offeredLevel() const;  ///< the number on the start button

    Shell& shell_;
    RunningLevel& running_;
};
