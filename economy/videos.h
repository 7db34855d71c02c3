#pragma once
#include <functional>
#include <optional>

#include "economy/economy.h"
#include "platform/adverts.h"
#include "services/analytics.h"

/// Videos that pay coins. The next one is fetched ahead; who wants one while none is there waits for it, and
/// may change their mind.
class Videos {
public:
    Videos(Adverts* adverts, Economy& economy, Analytics& analytics);
    ~Videos();

    bool exist() const { return adverts_; }  ///< somebody sends them
    bool interstitialIsLoaded() const { return adverts_ && adverts_->isInterstitialLoaded(); }

    void fetch();

    struct Viewer {
        int coins;
        QString place;                       ///< for the statistics; empty: not counted by place
        std::function<void(bool)> answered;  ///< once: it begins, or there is none just now
        Action paid = {};                    ///< the coins are in the purse
    };
    void watch(Viewer viewer);
    void forget();  ///< whoever wanted a video, or would hear of it, has gone. What it owes is still paid

    Action begins, ends;  ///< the game stands still meanwhile

private:
    void show();
    void shown();
    void failed();
    void paid();
    static void answer(std::optional<Viewer>& viewer, bool comes);

    Adverts* const adverts_;
    Economy& economy_;
    Analytics& analytics_;
    std::optional<Viewer> waiting_, watching_;
};
