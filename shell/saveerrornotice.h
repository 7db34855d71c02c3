#pragma once

class Shell;

/// Tells the player when the game can no longer be saved, as on a full device, and when it can again.
class SaveErrorNotice {
public:
    explicit SaveErrorNotice(Shell& shell);

private:
    void tryAgain();

    Shell& shell_;
    int trying_ = 0;  ///< timer, running while anything waits to be written
    int tries_ = 0;   ///< failed tries so far
};
