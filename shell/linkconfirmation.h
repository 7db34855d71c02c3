#pragma once
#include "shell/shell.h"

/// Asks the player before opening a page outside the game.
void askFun(Shell& shell, const QUrl& address);
