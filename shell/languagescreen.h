#pragma once
#include "shell/shell.h"

/// The player chooses one of 26 languages: on the first run, and later from a running case.
class LanguageScreen {
public:
    explicit LanguageScreen(Shell& shell);

private:
    void enter();
    void selectLanguageFun(int number);
    void markChosen();
    void Titlecontinuefun1();

    Shell& shell_;
    ClipPointer panel_;
};
