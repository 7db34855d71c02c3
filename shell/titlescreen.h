#pragma once
#include "shell/linkconfirmation.h"

/// The main menu: go on with a case, or choose one.
class TitleScreen {
public:
    TitleScreen(Shell& shell, LinkConfirmation& links);

    void showBalance();

private:
    void enter();
    void onclickstartFun();
    void levelbtnFun();
    void credit_btnFun();
    int offeredLevel() const;   ///< the number on the start button

    Shell& shell_;
    LinkConfirmation& links_;
};
