#pragma once
#include "platform/listeners.h"
#include "shell/startup.h"

/// Holds the whole game, its pictures, its time and its sounds, when the player pauses or the phone takes it
/// away. It goes on where it was, and only when the player says so.
class Pause {
public:
    Pause(Shell& shell, const StartUp& startUp);

    void pauseGame();  ///< for the button in a case
    void end();

    /// Stands still until the result is let go. Fingers let go what they drag, and what was done is kept.
    [[nodiscard]] Hold hold();

    Listeners begins;  ///< the last moment to keep what the player has done

private:
    void deActivate();  ///< the phone takes the game away
    void stop(const Name& popup, const Name& goOn);

    Shell& shell_;
    const StartUp& startUp_;
    Hold hold_;
};
