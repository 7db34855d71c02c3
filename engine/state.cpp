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
    List order;
    order.append(item.id);
    for (const Item held : items())
        if (held != item) order.append(held.id);
    record_[QString(itemsKey)] = order;
    changed_();
}

void State::drop(Item item) {
    if (!holds(item)) return;
    List order;
    for (const Item held : items())
        if (held != item) order.append(held.id);
    record_[QString(itemsKey)] = order;
    changed_();
}

void State::setPlace(const QString& label) {
    record_[QString(placeKey)] = label;
    record_["saved"] = "saved";
    changed_();
}
