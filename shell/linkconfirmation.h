#pragma once
#include "shell/shell.h"

/// Asks the player before the game opens a page outside of it.
void askFun(Shell& shell, const QUrl& address);
