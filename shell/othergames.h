#pragma once
#include "shell/shell.h"

/// Lets a picture of another of the maker's games open that game's page in the store. A game without a page
/// isn't shown.
void showOtherGame(Shell& shell, Clip& picture, int number);
