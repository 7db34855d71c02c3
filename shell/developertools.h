#pragma once
#include "shell/runninglevel.h"

/// Buttons for developers: one empties the purse, others step through a level's scenes. Players never see
/// them.
class DeveloperTools {
public:
    DeveloperTools(Shell& shell, RunningLevel& running);
};
