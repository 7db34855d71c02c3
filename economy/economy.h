#pragma once
#include "bridge/level.h"
#include "platform/listeners.h"
#include "records/configuration.h"

/// The coins, and the help that they pay for. Nothing has a price yet: every help that a level asks for is
/// granted at once, and the balance stays as it is.
class Economy {
public:
    explicit Economy(Configuration& configuration) : configuration_(configuration) {}

    int balance() const { return int(std::min(configuration_[saved::TotalHintCount], 2e9)); }
    void add(int coins);
    void updateCoins();  ///< saves the balance, and shows it wherever it stands
    Listeners balanceChanged;

    /// A help that was paid for costs no more. As long as nothing has a price, that holds for all.
    bool isPaid(const Saved<List>& /*help*/, const QString& /*key*/) const { return true; }

    void deductHintPuzzleCoins(const Granted& granted) { granted(true); }     ///< what to do next
    void deductnewHintPuzzleCoins(const Granted& granted) { granted(true); }  ///< where all is to be found
    void deductSkipPuzzleCoins(const Granted& granted) { granted(true); }  ///< of a puzzle on its own screen
    void reduceSkip(const Granted& granted) { granted(true); }             ///< of a puzzle in a close-up
    void deductSkiplevelkeys(const Granted& granted);                      ///< of a whole level

private:
    Configuration& configuration_;
};
