#include "engine/state.h"

#include <algorithm>

void State::set(Variable variable, int value) {
    if ((*this)[variable] == value) return;
    record_[QString(variable.name)] = value;
    changed_();
}

void State::countSecond() {
    const int seconds = (*this)[timeCount] + 1;
    record_[QString(timeCount.name)] = seconds;
    if (seconds % 30 == 0) changed_();
}

std::vector<Item> State::items() const {
    std::vector<Item> items;
    for (const Value& id : record_[QString(itemsKey)].toList()) items.push_back({id.toInt()});
    return items;
}

bool State::holds(Item item) const {
    const std::vector<Item> items = this->items();
    return std::find(items.begin(), items.end(), item) != items.end();
}

void State::take(Item item) {
    std::vector<Item> items = this->items();
    std::erase(items, item);
    items.insert(items.begin(), item);
    hold(items);
}

void State::remove(Item item) {
    std::vector<Item> items = this->items();
    if (std::erase(items, item)) hold(items);
}

void State::hold(const std::vector<Item>& items) {
    List order;
    for (const Item item : items) order.append(item.id);
    record_[QString(itemsKey)] = order;
    changed_();
}

void State::setSavedScene(const QString& label) {
    record_[QString(sceneKey)] = label;
    record_["saved"] = "saved";
    changed_();
}
