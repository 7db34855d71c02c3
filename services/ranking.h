#pragma once
#include "services/devicegrant.h"

/// All players, by the number of cases that they have solved.
class Ranking {
public:
    Ranking(DeviceGrant& account, const Build& build) : account_(account), build_(build) {}

    bool exists() const { return account_.exists() && !build_.rankingPage.isEmpty(); }
    void submit(int solvedCases) {  ///< of who is signed in. Nobody waits for it
        if (build_.rankingScore.isEmpty()) return;
        account_.send(
            {build_.rankingScore, "PUT", {{"Content-Type", "text/plain"}}, QByteArray::number(solvedCases)},
            Request::list, [](const Response&) {});
    }
    QUrl page() const { return build_.rankingPage; }

private:
    DeviceGrant& account_;
    const Build& build_;
};
