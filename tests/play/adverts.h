#pragma once
#include "platform/adverts.h"

/// An advert network for tests. Its videos end as the test says, and each takes a second of simulated time.
class TestAdverts : public Adverts {
public:
    enum class Next { pays, left, none };  ///< watched to the end; closed early; no video available

    explicit TestAdverts(Next what) : next(what) {}

    void load() override { loads_ = fetching; }
    bool isLoaded() const override { return loaded_; }
    void show() override { loaded_ = false, begins_ = true, plays_ = lasts; }
    bool isInterstitialLoaded() const override { return true; }

    bool busy() const { return loads_ > 0 || plays_ > 0; }

    /// Lets time pass for the network, even while the game is paused.
    void pass(int milliseconds) {
        if (std::exchange(begins_, false)) notify(shown);
        if (runOut(loads_, milliseconds)) {
            loaded_ = next != Next::none;
            notify(loaded_ ? loaded : failed);
        }
        if (runOut(plays_, milliseconds)) {
            if (next == Next::pays) notify(paid);
            notify(dismissed);
        }
    }

    Next next;

private:
    static constexpr int fetching = 200, lasts = 1000;

    static bool runOut(int& left, int milliseconds) {
        const bool runs = left > 0;
        left = std::max(0, left - milliseconds);
        return runs && left == 0;
    }
    static void notify(const Action& listener) {
        if (listener) listener();
    }

    bool loaded_ = false, begins_ = false;
    int loads_ = 0, plays_ = 0;
};
