#include "engine/rules.h"

#include <algorithm>

template <class Rows, class Test>
static auto firstOf(const Rows& rows, Test test) {
    const auto found = std::find_if(rows.begin(), rows.end(), test);
    return found == rows.end() ? nullptr : &*found;
}

// ---------------------------------------------------------------- places

const Room* Rules::room(const QString& scene) const {
    return firstOf(table_.rooms, [&](const Room& room) { return room.scene.text() == scene; });
}

const Scene* Rules::scene(const QString& scene) const {
    return firstOf(table_.scenes, [&](const Scene& one) { return one.scene.text() == scene; });
}

const View* Rules::view(const QString& label) const {
    return firstOf(table_.views, [&](const View& view) { return view.label.text() == label; });
}

const Room* Rules::roomOf(const QString& view) const {
    for (const LookedAt& row : table_.lookedAt)
        if (row.view.text() == view) return row.room.isEmpty() ? nullptr : room(row.room);
    return firstOf(table_.rooms, [&](const Room& room) {
        return std::any_of(room.spots.begin(), room.spots.end(),
            [&](const Spot& spot) { return closeUpLabel(spot.closeUp) == view; });
    });
}

std::vector<const StepClip*> Rules::pictures(const Place& place) const {
    std::vector<const StepClip*> result;
    const auto add = [&](const StepClip& picture) {
        if (picture.existsWhen.isTrue(state_)) result.push_back(&picture);
    };
    if (const View* open = view(place.view))
        std::for_each(open->pictures.begin(), open->pictures.end(), add);
    else if (const Room* here = room(place.scene))
        std::for_each(here->pictures.begin(), here->pictures.end(), add);
    else if (const Scene* beside = scene(place.scene))
        add(beside->picture);
    return result;
}

// ---------------------------------------------------------------- what is open

bool Rules::isFinished(const StepClip& picture) const { return StepState(picture, state_).isFinished(); }

bool Rules::isFinished(const View& view) const {
    return std::all_of(view.pictures.begin(), view.pictures.end(), [this](const StepClip& picture) {
        return picture.optional || !picture.existsWhen.isTrue(state_) || isFinished(picture);
    });
}

/// A view that only this scene opens belongs to the scene, and must be finished, too.
bool Rules::isDone(const Scene& scene) const {
    const View* behind = view(scene.opens);
    return isFinished(scene.picture) && (!behind || roomOf(scene.opens) || isFinished(*behind));
}

bool Rules::isOpen(const Spot& spot) const {
    if (spot.open) return spot.open->isTrue(state_);
    const View* opens = view(closeUpLabel(spot.closeUp));
    return opens && !isFinished(*opens);
}

bool Rules::wants(const StepClip& picture, Item item) const {
    const StepState steps(picture, state_);
    for (size_t step = 0; step < picture.steps.size(); ++step)
        for (const Demand& demand : steps.open(step))
            if (demand.drop && demand.drop->item == item) return true;
    return false;
}

bool Rules::gives(const StepClip& picture) const {
    const auto open = StepState(picture, state_).open();
    return std::any_of(open.begin(), open.end(), [](const Demand& demand) { return demand.pickup; });
}

bool Rules::takes(const Spot& spot, Item item) const {
    if (!isOpen(spot)) return false;
    const auto pictures = this->pictures({{}, closeUpLabel(spot.closeUp)});
    return std::any_of(
        pictures.begin(), pictures.end(), [&](const StepClip* picture) { return wants(*picture, item); });
}

bool Rules::isMarked(const Spot& spot) const {
    return spot.marked ? spot.marked->isTrue(state_) : isOpen(spot);
}

/// The way to a solved puzzle stays open, but isn't marked.
bool Rules::isMarked(const Way& way) const {
    const Scene* to = scene(way.to);
    return isOpen(way) && way.marked.isTrue(state_) && (!to || !isDone(*to));
}

const LookedAt* Rules::lookedAt(Item item) const {
    return firstOf(
        table_.lookedAt, [&](const LookedAt& row) { return row.item == item && row.when.isTrue(state_); });
}

const LookedAt* Rules::lookedAtWith(Item item, Item brought) const {
    if (item == brought)
        return firstOf(table_.lookedAt, [item](const LookedAt& row) { return row.item == item; });
    return firstOf(table_.lookedAt, [&](const LookedAt& row) {
        const View* opens = view(row.view);
        const auto any = [opens](const auto& holds) {
            return opens && std::any_of(opens->pictures.begin(), opens->pictures.end(), holds);
        };
        const auto belongs = [&](Item each) {
            return row.item == each || any([&](const StepClip& picture) { return wants(picture, each); });
        };
        const bool opensNow = row.item == item && row.when.isTrue(state_);
        return (belongs(item) && belongs(brought)) ||
               (opensNow && any([this](const StepClip& picture) { return gives(picture); }));
    });
}

// ---------------------------------------------------------------- consequences

bool Rules::isSpent(Item item) const {
    const auto of = [item](const auto& row) { return row.item == item; };
    if (const Spent* row = firstOf(table_.spent, of)) return row->when.isTrue(state_);
    const LookedAt* row = lookedAt(item);
    const View* opens = row ? view(row->view) : nullptr;
    return opens && isFinished(*opens);
}

Name Rules::beginning() const {
    for (const Leads& row : table_.start)
        if (row.when.isTrue(state_)) return row.place;
    const QString left = state_.savedScene();
    return room(left) || scene(left) ? Name(left) : table_.rooms.front().scene;
}

std::vector<const StepClip*> Rules::allPictures() const {
    std::vector<const StepClip*> all;
    const auto add = [&all](const auto& place) {
        for (const StepClip& picture : place.pictures) all.push_back(&picture);
    };
    std::for_each(table_.rooms.begin(), table_.rooms.end(), add);
    std::for_each(table_.views.begin(), table_.views.end(), add);
    for (const Scene& scene : table_.scenes) all.push_back(&scene.picture);
    return all;
}

/// An item that comes back after use stays in the record all the time. Older games removed it while it was in
/// use. A game that was saved just then lacks the item, and couldn't be solved without it.
void Rules::bringBack() {
    std::vector<Item> taken, lent, used;
    for (const StepClip* picture : allPictures())
        for (size_t step = 0; step < picture->steps.size(); ++step)
            for (const Demand& demand : demandsOf(picture->steps[step])) {
                const bool done = StepState(*picture, state_).isDone(step, demand);
                if (demand.pickup && done) taken.push_back(demand.pickup->item);
                if (demand.drop && demand.drop->comesBack) lent.push_back(demand.drop->item);
                if (demand.drop && !demand.drop->comesBack && done) used.push_back(demand.drop->item);
            }
    const auto has = [](const std::vector<Item>& items, Item item) {
        return std::find(items.begin(), items.end(), item) != items.end();
    };
    for (const Item item : lent)
        if (has(taken, item) && !has(used, item) && !isSpent(item) && !state_.holds(item)) state_.take(item);
}

void Rules::tidy() {
    for (const Follows& row : table_.follows)
        if (row.when.isTrue(state_) && state_[row.mark.variable] < row.mark.value)
            state_.set(row.mark.variable, row.mark.value);
    for (const Objective& objective : table_.objectives)
        if (state_[objective.state] < 1 && objective.reached.isTrue(state_)) state_.set(objective.state, 1);
    for (const Item item : state_.items())
        if (isSpent(item)) state_.remove(item);
}

/// Returns one event at a time, and is called again until nothing is due. So nothing is lost if the player
/// leaves the game in between.
Due Rules::due(const Place& place) const {
    const Scene* scene = this->scene(place.scene);
    if (scene && place.view.isEmpty() && isFinished(scene->picture)) return {Due::wayOn};
    if (story(place)) return {Due::story};
    if (const Name* next = onwards(place)) return {Due::onwards, *next};
    if (scene) return {};
    for (size_t i = 0; i < table_.objectives.size(); ++i)
        if (state_[table_.objectives[i].state] == 1) return {.kind = Due::tick, .objective = i};
    if (allTicked()) return {Due::onwards, "cong"};
    const bool known = state_[task1] >= 1 || !table_.objectivesKnown.isTrue(state_);
    return {known || !nextObjective() ? Due::nothing : Due::objectives};
}

std::optional<size_t> Rules::nextObjective() const {
    const auto& all = table_.objectives;
    for (size_t i = 0; i < all.size(); ++i)
        if (state_[all[i].state] < 1 && all[i].open.value_or(!all[i].reached).isTrue(state_)) return i;
    return {};
}

bool Rules::allTicked() const {
    return std::all_of(table_.objectives.begin(), table_.objectives.end(),
        [this](const Objective& objective) { return state_[objective.state] >= 2; });
}

const Name* Rules::onwards(const Place& place) const {
    for (const Leads& row : table_.onwards)
        if (row.when.isTrue(state_) && row.place.text() != place.scene && row.place.text() != place.view)
            return &row.place;
    return nullptr;
}

const Story* Rules::story(const Place& place) const {
    return firstOf(table_.stories, [&](const Story& story) {
        const bool here = std::any_of(story.places.begin(), story.places.end(),
            [&](const Name& name) { return name.text() == place.scene || name.text() == place.view; });
        return here && state_[story.read] < 1 && story.when.isTrue(state_);
    });
}
