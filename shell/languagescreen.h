#pragma once
#include "shell/runninglevel.h"

/// The screen on which the player chooses one of 26 languages: on the first run, and later from the settings.
class LanguageScreen {
public:
    LanguageScreen(Shell& shell, RunningLevel& running);

private:
    void enter();
    void selectLanguageFun(int number);
    void markChosen();
    void Titlecontinuefun1();  ///< continues to the title, or back into the case

    Shell& shell_;
    RunningLevel& running_;
    ClipPointer panel_;
};
