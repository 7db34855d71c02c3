#pragma once
#include <QString>

/// News of other games, and a rating of this one.
/// None is connected yet, so nothing leaves the device.
class Services {
public:
    // The start-up's steps
    void rateuspanell() {}  ///< asks for a rating
};
