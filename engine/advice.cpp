#include "engine/advice.h"

#include <algorithm>

Hint Advice::next(const Place& here) const {
    const View* view = rules_.view(here.view);
    const Room* room = view ? nullptr : rules_.room(here.scene);
    for (const HintRow& row : view ? view->hints : room ? room->hints : std::vector<HintRow>())
        if (row.when.isTrue(rules_.state()) && leadsOn(row.hint, here)) return row.hint;

    if (const StepClip* picture = asking(here)) return {.kind = Hint::step, .picture = picture};
    if (room) {
        const auto reached = roomsInReach(here);
        if (const auto hint = inBag(here)) return *hint;
        for (const Reached& each : reached)
            if (const auto hint = inRoom(*each.room, here)) return *hint;
        for (const Reached& each : reached)  // scenes behind a way are optional, so they come last
            if (const auto hint = behindWay(*each.room, here)) return *hint;
        return {};
    }
    for (const StepClip* picture : rules_.pictures(here)) {
        Seen seen;
        if (picture->optional || rules_.isFinished(*picture)) continue;
        if (const Found site = whatHelps(*picture, seen)) return to(site->place, here);
    }
    return goBack();
}

// ---------------------------------------------------------------- what can be done now

bool Advice::canGoOn(const StepClip& picture) const {
    if (picture.optional || !picture.existsWhen.isTrue(rules_.state())) return false;
    const StepState steps(picture, rules_.state());
    const auto open = steps.open();
    return std::any_of(open.begin(), open.end(), [this](const Demand& demand) {
        return demand.ready.isTrue(rules_.state()) &&
               (!demand.drop || rules_.state().holds(demand.drop->item));
    });
}

bool Advice::canGoOn(const View& view) const {
    return std::any_of(view.pictures.begin(), view.pictures.end(), [this](const StepClip& picture) {
        return canGoOn(picture);
    }) || rules_.story({{}, view.label.text()});
}

const StepClip* Advice::asking(const Place& here) const {
    for (const StepClip* picture : rules_.pictures(here)) {
        const StepState steps(*picture, rules_.state());
        const auto open = steps.open();
        if (canGoOn(*picture) && open.front().by == Demand::player) return picture;
    }
    return nullptr;
}

bool Advice::leadsOn(const Hint& hint, const Place& here) const {
    if (hint.kind == Hint::item) {
        const LookedAt* row = rules_.state().holds({hint.number}) ? rules_.lookedAt({hint.number}) : nullptr;
        return row && canGoOn(*rules_.view(row->view));
    }
    if (hint.kind == Hint::way) {
        const Room* room = rules_.room(here.scene);
        return room && std::any_of(room->ways.begin(), room->ways.end(), [&](const Way& way) {
            return way.to.text() == hint.clip.text() && rules_.isOpen(way);
        });
    }
    const auto reached = roomsInReach(here);
    return std::any_of(reached.begin(), reached.end(), [&](const Reached& each) {
        const auto& spots = each.room->spots;
        return std::any_of(spots.begin(), spots.end(), [&](const Spot& spot) {
            return spot.closeUp == hint.number && rules_.isOpen(spot) &&
                   canGoOn(*rules_.view(closeUpLabel(spot.closeUp)));
        });
    });
}

// ---------------------------------------------------------------- what a picture needs

std::vector<Advice::Site> Advice::sites() const {
    const Case& table = rules_.table();
    std::vector<Site> result;
    for (const View& view : table.views)
        for (const StepClip& picture : view.pictures) {
            const Room* room = rules_.roomOf(view.label);
            result.push_back({&picture, {room ? room->scene.text() : QString(), view.label.text()}});
        }
    for (const Room& room : table.rooms)
        for (const StepClip& picture : room.pictures) result.push_back({&picture, {room.scene.text(), {}}});
    for (const Scene& scene : table.scenes) result.push_back({&scene.picture, {scene.scene.text(), {}}});
    return result;
}

Condition Advice::entrance(const Place& place) const {
    const Case& table = rules_.table();
    for (const LookedAt& row : table.lookedAt)
        if (row.view.text() == place.view) return holds(row.item) && row.when;
    Condition result = always();
    if (const Room* room = rules_.room(place.scene))
        for (const Spot& spot : room->spots)
            if (closeUpLabel(spot.closeUp) == place.view && spot.open) result = *spot.open;
    std::optional<Condition> ways;
    for (const Room& room : table.rooms)
        for (const Way& way : room.ways)
            if (way.to.text() == place.scene) ways = ways ? *ways || way.open : way.open;
    const bool first = !ways || place.scene == table.rooms.front().scene.text();
    return first ? result : *ways && result;
}

Advice::Found Advice::entering(const Place& place) const {
    const auto leadsThere = [&](const Enter& enter) {
        return enter.scene.text() == place.scene ||
               (place.scene.isEmpty() && rules_.scene(enter.scene)->opens.text() == place.view);
    };
    for (const Site& site : sites())
        for (const Step& step : site.picture->steps)
            if (const auto* enter = std::get_if<Enter>(&step.deed); enter && leadsThere(*enter)) return site;
    return {};
}

Advice::Found Advice::whatHelps(const StepClip& picture, Seen& seen) const {
    const StepState steps(picture, rules_.state());
    for (const Demand& demand : steps.open()) {
        if (const Found site = whatHelps(demand.ready, seen)) return site;
        if (demand.drop)
            if (const Found site = whatHelps(holds(demand.drop->item), seen)) return site;
    }
    return {};
}

Advice::Found Advice::whatHelps(const Condition& condition, Seen& seen) const {
    for (const Need& need : condition.needs(rules_.state()))
        if (const Found site = whatHelps(need, seen)) return site;
    return {};
}

Advice::Found Advice::whatHelps(const Need& need, Seen& seen) const {
    const auto is = [&](Variable variable) { return need.variable.name == QString(variable.name); };
    const auto helps = [&](const StepClip& picture, const Demand& demand) {
        if (need.item.id) return demand.pickup && demand.pickup->item == need.item;
        return is(demand.mark ? demand.mark->variable : picture.counts);
    };
    for (const Site& site : sites())
        for (size_t step = 0; step < site.picture->steps.size(); ++step)
            for (const Demand& demand : StepState(*site.picture, rules_.state()).open(step))
                if (helps(*site.picture, demand))
                    if (const Found found = ableToGoOn(site, seen)) return found;
    for (const Follows& row : rules_.table().follows)
        if (is(row.mark.variable))
            if (const Found found = whatHelps(row.when, seen)) return found;
    for (const Story& story : rules_.table().stories) {
        if (!is(story.read)) continue;
        if (!story.when.isTrue(rules_.state())) return whatHelps(story.when, seen);
        const QString& place = story.places.front();
        return Site{nullptr, rules_.view(place) ? Place{{}, place} : Place{place, {}}};
    }
    for (const Objective& objective : rules_.table().objectives)
        if (is(objective.state)) return whatHelps(objective.reached, seen);
    return {};
}

Advice::Found Advice::ableToGoOn(const Site& site, Seen& seen) const {
    if (std::find(seen.begin(), seen.end(), site.picture) != seen.end()) return {};
    seen.push_back(site.picture);
    if (const Found door = entering(site.place)) return ableToGoOn(*door, seen);
    if (const Condition way = entrance(site.place); !way.isTrue(rules_.state())) return whatHelps(way, seen);
    return canGoOn(*site.picture) ? Found(site) : whatHelps(*site.picture, seen);
}

// ---------------------------------------------------------------- what there is to do elsewhere

std::optional<Hint> Advice::inBag(const Place& here) const {
    for (const Item item : rules_.state().items())
        if (const LookedAt* row = rules_.lookedAt(item); row && row->view.text() != here.view)
            if (const View* view = rules_.view(row->view); view && canGoOn(*view)) return lookAt(item);
    return {};
}

std::optional<Hint> Advice::inRoom(const Room& room, const Place& here) const {
    for (const Spot& spot : room.spots)
        if (const View* view = rules_.view(closeUpLabel(spot.closeUp));
            view && rules_.isOpen(spot) && canGoOn(*view))
            return to({room.scene.text(), view->label.text()}, here);
    if (room.scene.text() == here.scene) return {};
    const bool calls = std::any_of(room.pictures.begin(), room.pictures.end(),
                           [this](const StepClip& picture) { return canGoOn(picture); }) ||
                       rules_.story({room.scene.text(), {}});
    return calls ? std::optional(wayToRoom(room, here)) : std::nullopt;
}

std::optional<Hint> Advice::behindWay(const Room& room, const Place& here) const {
    for (const Way& way : room.ways)
        if (rules_.scene(way.to) && rules_.isMarked(way))
            return room.scene.text() == here.scene ? wayTo(way.to) : wayToRoom(room, here);
    return {};
}

// ---------------------------------------------------------------- the way to a place

Hint Advice::to(const Place& there, const Place& here) const {
    for (const Room& room : rules_.table().rooms)
        for (const Spot& spot : room.spots)
            if (closeUpLabel(spot.closeUp) == there.view)
                return room.scene.text() == here.scene || !here.view.isEmpty() ? closeUp(spot.closeUp)
                                                                               : wayToRoom(room, here);
    for (const LookedAt& row : rules_.table().lookedAt)
        if (row.view.text() == there.view) return lookAt(row.item);
    for (const Scene& scene : rules_.table().scenes)
        if (!there.view.isEmpty() && scene.opens.text() == there.view)
            return to({scene.scene.text(), {}}, here);
    if (!here.view.isEmpty()) return goBack();
    if (const Room* room = rules_.room(there.scene)) return wayToRoom(*room, here);
    return wayTo(there.scene);
}

std::vector<Advice::Reached> Advice::roomsInReach(const Place& here) const {
    std::vector<Reached> result;
    if (const Room* room = rules_.room(here.scene)) result.push_back({room, nullptr});
    for (size_t i = 0; i < result.size(); ++i)
        for (const Way& way : result[i].room->ways) {
            const Room* next = rules_.isOpen(way) ? rules_.room(way.to) : nullptr;
            const bool known = std::any_of(
                result.begin(), result.end(), [&](const Reached& each) { return each.room == next; });
            if (next && !known) result.push_back({next, result[i].by ? result[i].by : &way});
        }
    return result;
}

Hint Advice::wayToRoom(const Room& room, const Place& here) const {
    for (const Reached& each : roomsInReach(here))
        if (each.room == &room && each.by) return wayTo(each.by->to);
    return {};
}
