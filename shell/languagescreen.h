#pragma once
#include "shell/runninglevel.h"

/// The player chooses one of 26 languages: on the first run, and later from a running case.
class LanguageScreen {
public:
    LanguageScreen(Shell& shell, RunningLevel& running);

private:
    void enter();
    void selectLanguageFun(int number);
    void markChosen();
    void Titlecontinuefun1();  ///< on to the title, or back into the case

    Shell& shell_;
    RunningLevel& running_;
    ClipPointer panel_;
};
