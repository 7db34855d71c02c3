#include "engine/pictures.h"

#include <algorithm>

#include "engine/play.h"

void Pictures::open(Play& play, const std::vector<const StepClip*>& tables, const QString& around) {
    std::vector<std::shared_ptr<StepPlayer>> players, fresh;
    for (const StepClip* table : tables) {
        const auto known = std::find_if(players_.begin(), players_.end(),
                                        [table](const auto& player) { return &player->table() == table; });
        players.push_back(known == players_.end() ? std::make_shared<StepPlayer>(play, *table, around)
                                                  : *known);
        if (known == players_.end()) fresh.push_back(players.back());
    }
    players_ = std::move(players);
    for (const auto& player : fresh) player->settle();
}

std::vector<QPointF> Pictures::spots() const {
    std::vector<QPointF> spots;
    for (const auto& player : players_)
        if (player->asksPlayer()) spots.push_back(player->spot());
    return spots;
}

StepPlayer* Pictures::playing(const StepClip* table) const {
    for (const auto& player : players_)
        if (&player->table() == table) return player.get();
    return nullptr;
}

StepPlayer* Pictures::withHelp() const {
    for (const auto& player : players_)
        if (player->help()) return player.get();
    return nullptr;
}

bool Pictures::drop(Item item, QPointF at) const {
    const auto players = players_;
    for (const auto& player : players)
        if (player->wants(item, at)) return player->use(item), true;
    return false;
}

bool Pictures::asksFor(Item item) const {
    return std::any_of(players_.begin(), players_.end(),
                       [item](const auto& player) { return player->thing() == item; });
}

void Pictures::refuse(std::optional<QPointF> at) const {
    const auto players = players_;
    for (const auto& player : players)
        if (player->refuse(at ? *at : player->spot())) break;
    for (const auto& player : players) player->showSpark();
}

std::optional<Item> Pictures::thingAt(QPointF at) const {
    for (const auto& player : players_)
        if (const auto thing = player->thingAt(at)) return thing;
    return {};
}

bool Pictures::wake() const {
    const auto players = players_;
    return std::count_if(players.begin(), players.end(), [](const auto& player) { return player->wake(); }) >
           0;
}

bool Pictures::stay() const {
    return std::any_of(players_.begin(), players_.end(), [](const auto& player) { return player->stays(); });
}

void Pictures::tick() const {
    for (const auto& player : players_) player->tick();
}
