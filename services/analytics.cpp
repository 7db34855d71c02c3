#include "services/analytics.h"

#include "platform/encoding.h"

void Analytics::logPlayerEntryEvent() { log("APP_OPEN", {{"value", "Player Entry"}}); }

void Analytics::logLanguageEvent(const QString& language) {
    log("LANGUAGE", {{"item", language}, {"type", "LANGUAGE SELECTED"}});
}

void Analytics::logLevelStartEvent(int level) {
    log("LEVEL_START", {{"level", QString::number(level)}, {"type", "LEVEL_STARTED"}});
}

void Analytics::logLevelEndEvent(int level) {
    log("LEVEL_END", {{"level", QString::number(level)}, {"type", "LEVEL_ENDED"}});
}

void Analytics::logSpendCoinsEvent(int coins, int level) {
    log("COINS_SPENT", {{"item", QString("%1_in_L%2").arg(coins).arg(level)}});
}

void Analytics::logHintcoinUsedEvent(const QString& help) {
    log("HINT_CASH", {{"item", help}, {"type", "HINT_CASH"}});
}

void Analytics::logRewardVideoOpenedEvent(const QString& place) {
    log("REWARDED_AD_OPEN", {{"item", place}, {"type", "REWARD_AD_OPEN"}});
}

void Analytics::logRewardVideoSuccessEvent() {
    log("REWARDED_AD-SUCCESS", {{"item", "REWARD_AD"}, {"type", "REWARD_AD_SUCCESS"}});
}

void Analytics::logRatingEvent(const QString& place) {
    log("RATE", {{"item", place}, {"type", "RATING_EVENT"}});
}

void Analytics::logMoreGamesEvent(const QString& place) {
    log("MORE_GAMES", {{"item", place}, {"type", "MORE_GAMES"}});
}

void Analytics::logMoreGameTitlePage(const QString& answer) { log("TITLE_MOREGAMES", {{"item", answer}}); }

void Analytics::logMoreGameNewsEvent(const QString& game) {
    log("MOREGAME_NEWS", {{"item", game}, {"type", "MOREGAME_NEWS_EVENT"}});
}

void Analytics::log(const char* event, const Object& parameters) {
    if (address_.isEmpty()) return;
    const Message message{.address = address_,
        .method = "POST",
        .headers = {{"Content-Type", "application/json"}},
        .body = toJson({{"event", event}, {"parameters", parameters}}).value_or("")};
    const auto request = underWay_.emplace(underWay_.end());
    *request = std::make_unique<Request>(
        network_, message, Request::list, [this, request](const Response&) { underWay_.erase(request); });
}
