#pragma once

class Shell;

/// Tells the player when nothing is kept any more, as on a full device, and when it is again.
class SavingNews {
public:
    explicit SavingNews(Shell& shell);

private:
    void tryAgain();

    Shell& shell_;
    int trying_ = 0;  ///< the timer, while something waits to be written
    int tries_ = 0;   ///< in vain
};
