#pragma once
#include "shell/shell.h"

/// The main menu: go on with a case, or choose one.
class TitleScreen {
public:
    explicit TitleScreen(Shell& shell);

    void showBalance();

private:
    void enter();
    void onclickstartFun();
    void levelbtnFun();
    void credit_btnFun();
    int offeredLevel() const;  ///< the number on the start button

    Shell& shell_;
};
