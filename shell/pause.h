#pragma once
#include "platform/listeners.h"
#include "shell/startup.h"

/// Pauses the whole game, with its pictures, time and sounds, when the player asks for it or the phone puts
/// the game into the background. The game continues where it was, and only when the player says so.
class Pause {
public:
    Pause(Shell& shell, const StartUp& startUp);

    void pauseGame();  ///< for the pause button in a case
    void end();        ///< continues the game

    /// Pauses the game until the result is released. Whatever is being dragged is let go, and progress is
    /// saved.
    [[nodiscard]] Hold hold();

    Listeners begins;  ///< called before the game is paused, to save progress

private:
    void deActivate();  ///< the game goes into the background, or a video covers it
    void stop(const Name& popup, const Name& goOn);

    Shell& shell_;
    const StartUp& startUp_;
    Hold hold_;
};
