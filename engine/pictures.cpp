#include "engine/pictures.h"

#include <algorithm>
#include <map>

#include "engine/play.h"

void Pictures::open(Play& play, const std::vector<const StepClip*>& tables, const QString& around) {
    std::vector<std::shared_ptr<StepPlayer>> players, fresh;
    for (const StepClip* table : tables) {
        const auto known = std::find_if(players_.begin(), players_.end(),
            [table](const auto& player) { return &player->table() == table; });
        players.push_back(
            known == players_.end() ? std::make_shared<StepPlayer>(play, *table, around) : *known);
        if (known == players_.end()) fresh.push_back(players.back());
    }
    players_ = std::move(players);
    for (const auto& player : fresh) player->settle();
}

StepPlayer* Pictures::playing(const StepClip* table) const {
    for (const auto& player : players_)
        if (&player->table() == table) return player.get();
    return nullptr;
}

bool Pictures::wake() const {
    const auto players = players_;
    return std::count_if(players.begin(), players.end(), [](const auto& player) { return player->wake(); }) >
           0;
}

// ---------------------------------------------------------------- the steps at which pictures rest

std::vector<std::shared_ptr<OpenStep>> Pictures::steps() const {
    std::vector<std::shared_ptr<OpenStep>> steps;
    for (const auto& player : players_)
        if (const auto step = player->step()) steps.push_back(step);
    return steps;
}

std::shared_ptr<OpenStep> Pictures::stepOf(const StepClip* table) const {
    const StepPlayer* player = playing(table);
    return player ? player->step() : nullptr;
}

std::shared_ptr<OpenStep> Pictures::withHelp() const {
    for (const auto& step : steps())
        if (step->help()) return step;
    return nullptr;
}

std::vector<QPointF> Pictures::spots() const {
    std::vector<QPointF> spots;
    for (const auto& step : steps())
        if (step->asksPlayer()) spots.push_back(step->spot());
    return spots;
}

bool Pictures::drop(Item item, QPointF at) const {
    for (const auto& step : steps())
        if (step->wants(item, at)) return step->use(item), true;
    return false;
}

bool Pictures::asksFor(Item item) const {
    return std::ranges::any_of(steps(), [item](const auto& step) { return step->neededItem() == item; });
}

/// The picture that lies right under the item answers first, then those around or behind it.
void Pictures::rejectItem(std::optional<QPointF> at) const {
    std::multimap<int, std::shared_ptr<OpenStep>> asked;
    for (const auto& step : steps()) asked.emplace(at ? step->depthUnder(*at) : 0, step);
    for (const auto& [depth, step] : asked)
        if (step->rejectItem(at)) break;
    for (const auto& step : steps()) step->showSpark();
}

std::optional<Item> Pictures::itemAt(QPointF at) const {
    for (const auto& step : steps())
        if (const auto item = step->itemAt(at)) return item;
    return {};
}

bool Pictures::stay() const {
    return std::ranges::any_of(steps(), [](const auto& step) { return step->stays(); });
}

void Pictures::tick() const {
    for (const auto& step : steps()) step->tick();
}
