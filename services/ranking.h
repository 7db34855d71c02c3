#pragma once
#include "services/devicegrant.h"

/// The ranking of all players by the number of cases they have solved.
class Ranking {
public:
    Ranking(DeviceGrant& account, const Build& build) : account_(account), build_(build) {}

    bool exists() const { return account_.exists() && !build_.rankingPage.isEmpty(); }
    void submit(int solvedCases) {  ///< for the signed-in player; the answer is ignored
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
