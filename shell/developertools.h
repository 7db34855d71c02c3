#pragma once
#include "shell/runninglevel.h"

/// Buttons for who works on the game: an empty purse, and steps through a level's scenes. No player sees
/// them.
class DeveloperTools {
public:
    DeveloperTools(Shell& shell, RunningLevel& running);
};
