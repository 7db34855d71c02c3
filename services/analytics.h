#pragma once
#include <list>

#include "platform/network.h"
#include "platform/value.h"

/// Tells the maker what players do: twelve events, each with a name and a few texts, but nothing about the
/// player, the device or the time. An event is sent at once and never repeated, and its answer is ignored.
/// Without an address nothing is sent.
class Analytics {
public:
    Analytics(Network& network, const QString& address) : network_(network), address_(address) {}

    void logPlayerEntryEvent();
    void logLanguageEvent(const QString& language);
    void logLevelStartEvent(int level);
    void logLevelEndEvent(int level);
    void logSpendCoinsEvent(int coins, int level);
    void logHintcoinUsedEvent(const QString& help);
    void logRewardVideoOpenedEvent(const QString& place);
    void logRewardVideoSuccessEvent();
    void logRatingEvent(const QString& place);
    void logMoreGamesEvent(const QString& place);
    void logMoreGameTitlePage(const QString& answer);
    void logMoreGameNewsEvent(const QString& game);

private:
    void log(const char* event, const Object& parameters);

    Network& network_;
    const QString address_;
    std::list<std::unique_ptr<Request>> underWay_;
};
