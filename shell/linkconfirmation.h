#pragma once
#include "shell/shell.h"

/// Asks the player before the game opens a page outside of it.
class LinkConfirmation {
public:
    explicit LinkConfirmation(Shell& shell) : shell_(shell) {}

    void askFun(const QUrl& address);

private:
    Shell& shell_;
};
