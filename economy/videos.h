#pragma once
#include <functional>
#include <optional>

#include "economy/economy.h"
#include "platform/adverts.h"
#include "services/analytics.h"

/// Videos that pay coins. The next one is loaded ahead. A player who wants one before it is loaded waits for
/// it, and can change their mind.
class Videos {
public:
    Videos(Adverts* adverts, Economy& economy, Analytics& analytics);
    ~Videos();

    bool exist() const { return adverts_; }  ///< true if there is an advert network
    bool interstitialIsLoaded() const { return adverts_ && adverts_->isInterstitialLoaded(); }

    void fetch();

    struct Viewer {
        int coins;
        QString place;  ///< where the video is watched, for the statistics; empty: not counted by place
        std::function<void(bool)> answered;  ///< called once: true if the video begins, false if none comes
        Action paid = {};                    ///< called when the coins are in the purse
    };
    void watch(Viewer viewer);
    /// Cancels the request for a video. A video that already runs still pays, but calls nothing back.
    void forget();

    Action begins, ends;  ///< called when a video begins and ends: the game is paused in between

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
