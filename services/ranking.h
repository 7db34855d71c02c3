#pragma once
#include "services/devicegrant.h"

/// All players, by the number of cases that they have solved.
class Ranking {
public:
    virtual ~Ranking() = default;

    virtual bool exists() const = 0;
    virtual void submit(int solvedCases) = 0;  ///< of who is signed in. Nobody waits for it
    virtual QUrl page() const = 0;
};

class RankingOnServer : public Ranking {
public:
    RankingOnServer(DeviceGrant& account, const Build& build) : account_(account), build_(build) {}

    bool exists() const override { return account_.exists() && !build_.rankingPage.isEmpty(); }
    void submit(int solvedCases) override {
        if (build_.rankingScore.isEmpty()) return;
        account_.send(
            {build_.rankingScore, "PUT", {{"Content-Type", "text/plain"}}, QByteArray::number(solvedCases)},
            Request::list, [](const Response&) {});
    }
    QUrl page() const override { return build_.rankingPage; }

private:
    DeviceGrant& account_;
    const Build& build_;
};
