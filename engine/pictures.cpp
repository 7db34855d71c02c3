#include "engine/pictures.h"

#include <algorithm>

#include "engine/play.h"

void Pictures::open(Play& play, const std::vector<const StepClip*>& tables, const QString& around) {
    players_.clear();
    for (const StepClip* table : tables)
        players_.push_back(std::make_shared<StepPlayer>(play, *table, around));
    const auto players = players_;
    for (const auto& player : players) player->settle();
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
    for (const auto& player : players)
        if (player->refuse(at)) break;
    return false;
}

bool Pictures::wake() const {
    const auto players = players_;
    return std::count_if(players.begin(), players.end(), [](const auto& player) { return player->wake(); }) >
           0;
}
