#pragma once
#include <QString>

/// News of other games, and a rating of this one.
/// None is connected yet, so nothing leaves the device.
class Services {
public:
    // The start-up's steps
    void newGamePromotion() {}  ///< asks the maker's server for news
    void rateuspanell() {}  ///< asks for a rating
};
