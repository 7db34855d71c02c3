#pragma once
#include <QString>

/// The online services: the leaderboard, the saved copy of the game, news of other games.
/// None is connected yet, so nothing leaves the device.
class Services {
public:
    // The start-up's steps
    void CheckPlayGamesServices() {}  ///< signs the player in who was so before
    void newGamePromotion() {}  ///< asks the maker's server for news

    // The player's account
    void rateuspanell() {}  ///< asks for a rating
    void offerSignIn() {}   ///< where there is a service to sign in to
    void submitScore(int /*completedLevels*/) {}
    void CheckNetBeforeSave() {}  ///< keeps a copy of the game when there is a network
};
