#pragma once
#include "shell/shell.h"

/// Makes a picture of another game by the maker open that game's page in the store. If the game has no page,
/// the picture is hidden.
void showOtherGame(Shell& shell, Clip& picture, int number);
