#pragma once
#include "shell/runninglevel.h"
#include "shell/startup.h"

/// Stops and keeps the game when the player pauses or the phone takes it away. It goes on only when the
/// player says so.
class Pause {
public:
    Pause(Shell& shell, RunningLevel& running, const StartUp& startUp);

    void pauseGame();  ///< the button in a case

private:
    void deActivate();
    void stop(const Name& popup, const Name& goOn);
    void continueFun();

    Shell& shell_;
    RunningLevel& running_;
    const StartUp& startUp_;
};
