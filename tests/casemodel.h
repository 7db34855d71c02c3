#pragma once
#include <QRandomGenerator>
#include <algorithm>
#include <map>
#include <set>

#include "engine/advice.h"

/// Plays a case from its tables alone: by the same rules, but without pictures, clock or finger. It tries
/// thousands of ways through the case, kills the game at any moment, and finds the states from which hints
/// don't lead to the end.
class CaseModel {
public:
    explicit CaseModel(const Case& table) : table_(table) {}

    /// Tries up to this many states. Returns the deeds that lead to the first fault, or an empty list.
    QStringList fault(int states) {
        add(settled({Object(), {}}), {}, "begin");
        for (size_t next = 0; next < order_.size() && int(order_.size()) < states; ++next) {
            // Half of the time, takes one of the newest states, so that the end of the case is tried, too.
            const size_t last = order_.size() - 1;
            const size_t pick =
                random_.bounded(2) ? last - random_.bounded(quint32(last - next + 1)) / 4 : next;
            std::swap(order_[next], order_[pick]);
            const QString from = order_[next];
            for (const auto& [deed, game] : deeds(known_[from].game)) add(settled(game, from), from, deed);
        }
        for (const QString& state : order_) {
            if (const QString lost = lostItem(known_[state].game); !lost.isEmpty())
                return way(state) + QStringList("! " + lost + " is gone, but something still needs it");
            if (const QString extra = broughtBack(known_[state].game); !extra.isEmpty())
                return way(state) + QStringList("! " + extra + " would come back, but isn't missing");
            if (const QStringList dead = followHints(state); !dead.isEmpty()) return way(state) + dead;
        }
        return {};
    }

private:
    struct Game {
        Object record;
        Place place;
        bool over = false;
    };
    struct Known {
        Game game;
        QString from, deed;
        bool leadsOn = false;  ///< hints alone lead from here to the end
    };
    using Deeds = std::vector<std::pair<QString, Game>>;

    // ---- one move

    /// Plays on with a copy of a game. The original stays as it was.
    struct Turn {
        Turn(const Case& table, Game from)
            : game{from.record.copy(), from.place, from.over},
              state(game.record, [] {}),
              rules(table, state) {}
        Game game;
        State state;
        Rules rules;

        void goTo(const QString& place) {
            if (rules.view(place)) {
                if (const Room* room = rules.roomOf(place)) goTo(room->scene);
                game.place.view = place;
                for (const StepClip* picture : rules.pictures(game.place))
                    if (picture->startsOver) StepState(*picture, state).startOver();
                return;
            }
            game.place = {place, {}};
            game.over = place == "cong";
            const Scene* scene = rules.scene(place);
            if (rules.room(place) || (scene && scene->back.isEmpty())) state.setSavedScene(place);
        }
        void start() { goTo(rules.beginning()); }
    };

    static bool canBeDone(const Demand& demand, const State& state) {
        return demand.ready.isTrue(state) && (!demand.drop || state.holds(demand.drop->item));
    }

    static void doIt(Turn& turn, const StepClip& picture, const Demand& demand) {
        StepState steps(picture, turn.state);
        const size_t at = steps.firstOpen();
        if (const auto* enter = std::get_if<Enter>(&picture.steps[at].deed)) return turn.goTo(enter->scene);
        if (demand.drop && !demand.drop->comesBack) turn.state.remove(demand.drop->item);
        if (demand.pickup) turn.state.take(demand.pickup->item);
        steps.count(at, demand);
    }

    /// Does the picture's step if it needs no player. Returns false if nothing happens by itself now.
    static bool goesOn(Turn& turn, const StepClip& picture) {
        StepState steps(picture, turn.state);
        const size_t at = steps.firstOpen();
        const Deed& deed = picture.steps[at].deed;
        if (std::holds_alternative<Leave>(deed)) return turn.game.place.view.clear(), true;
        const auto open = steps.open(at);
        if (open.empty()) return false;
        if (const auto* enter = std::get_if<Enter>(&deed)) {
            if (!turn.rules.isDone(*turn.rules.scene(enter->scene)))
                return enter->on.isEmpty() && open.front().ready.isTrue(turn.state) &&
                       (turn.goTo(enter->scene), true);
        } else if (open.front().by != Demand::itself || !open.front().ready.isTrue(turn.state)) {
            return false;
        }
        steps.count(at, open.front());
        if (const auto* leads = std::get_if<Open>(&deed)) turn.goTo(leads->place);
        return true;
    }

    static bool followsByItself(Turn& turn) {
        turn.rules.tidy();
        const Place here = turn.game.place;
        for (const StepClip* picture : turn.rules.pictures(here))
            if (goesOn(turn, *picture)) return true;
        const Due due = turn.rules.due(here);
        switch (due.kind) {
            case Due::nothing:
                break;
            case Due::wayOn: {
                const Scene& scene = *turn.rules.scene(here.scene);
                turn.goTo(scene.next);
                if (!scene.opens.isEmpty()) turn.goTo(scene.opens);
                break;
            }
            case Due::story:
                turn.state.set(turn.rules.story(here)->read, 1);
                break;
            case Due::onwards:
                turn.goTo(due.place);
                break;
            case Due::tick:
                turn.state.set(turn.rules.table().objectives[due.objective].state, 2);
                break;
            case Due::objectives:
                turn.state.set(task1, 1);
                break;
        }
        return due.kind != Due::nothing;
    }

    /// Runs everything that now happens by itself. At random steps, also tries a game that is killed there.
    Game settled(const Game& game, const QString& from = {}) {
        Turn turn(table_, game);
        if (game.place.scene.isEmpty()) turn.start();
        for (int i = 0; i < 1000 && !turn.game.over && followsByItself(turn); ++i)
            if (!from.isEmpty() && random_.bounded(8) == 0) {
                Turn again(table_, {turn.game.record, {}});
                again.start();
                while (!again.game.over && followsByItself(again)) {
                }
                add(again.game, from, "a deed, and killed before all of it was seen");
            }
        return turn.game;
    }

    Deeds deeds(const Game& game) const {
        Deeds result;
        if (game.over) return result;
        const auto add = [&](const QString& name, const std::function<void(Turn&)>& deed) {
            Turn turn(table_, game);
            deed(turn);
            result.push_back({name, turn.game});
        };
        Turn now(table_, game);
        for (const StepClip* picture : now.rules.pictures(game.place)) {
            const StepState steps(*picture, now.state);
            for (const Demand& demand : steps.open())
                if (demand.by == Demand::player && canBeDone(demand, now.state))
                    add(game.place.scene + '/' + game.place.view + ' ' + picture->clip.text() + ' ' +
                            picture->steps[steps.firstOpen()].label.text() + ' ' + demand.on.text(),
                        [&](Turn& turn) { doIt(turn, *picture, demand); });
        }
        for (const Item item : now.state.items())
            if (const LookedAt* row = now.rules.lookedAt(item); row && row->view.text() != game.place.view)
                add("look at " + row->view.text(), [&](Turn& turn) {
                    if (!row->room.isEmpty()) turn.goTo(row->room);
                    turn.goTo(row->view);
                });
        if (!game.place.view.isEmpty())
            add("close " + game.place.view, [](Turn& turn) { turn.game.place.view.clear(); });
        else if (const Room* room = now.rules.room(game.place.scene)) {
            for (const Spot& spot : room->spots)
                if (now.rules.isOpen(spot))
                    add("open " + closeUpLabel(spot.closeUp),
                        [&](Turn& turn) { turn.goTo(closeUpLabel(spot.closeUp)); });
            for (const Way& way : room->ways)
                if (now.rules.isOpen(way))
                    add("go to " + way.to.text(), [&](Turn& turn) { turn.goTo(way.to); });
        } else if (const Scene* scene = now.rules.scene(game.place.scene); scene && !scene->back.isEmpty())
            add("go back", [&](Turn& turn) { turn.goTo(scene->back); });
        add("killed", [](Turn& turn) { turn.start(); });
        return result;
    }

    // ---- hints

    /// Does what the next hint shows, and returns it in words. Empty if the hint shows nothing that can be
    /// done.
    QString obeyHint(Turn& turn) const {
        const Place here = turn.game.place;
        const Hint hint = Advice(turn.rules).next(here);
        switch (hint.kind) {
            case Hint::nothing:
                return {};
            case Hint::step: {
                const StepState steps(*hint.picture, turn.state);
                for (const Demand& demand : steps.open())
                    if (canBeDone(demand, turn.state))
                        return doIt(turn, *hint.picture, demand),
                               "hint: " + hint.picture->clip.text() + ' ' + demand.on.text();
                return {};
            }
            case Hint::closeUp:
                turn.goTo(closeUpLabel(hint.number));
                return "hint: close-up " + QString::number(hint.number);
            case Hint::item: {
                const LookedAt* row = turn.rules.lookedAt({hint.number});
                if (!row->room.isEmpty()) turn.goTo(row->room);
                turn.goTo(row->view);
                return "hint: look at " + row->view.text();
            }
            case Hint::way:
                turn.goTo(hint.clip);
                return "hint: go to " + hint.clip.text();
            case Hint::back:
                if (const Scene* scene = turn.rules.scene(here.scene); scene && here.view.isEmpty())
                    turn.goTo(scene->back);
                turn.game.place.view.clear();
                return "hint: back";
        }
        return {};
    }

    /// Follows hints from this state. Returns an empty list if they lead to the end, or to a state from which
    /// hints are known to lead there. Otherwise returns the hints up to the fault.
    QStringList followHints(const QString& from) {
        QStringList hints;
        std::set<QString> onTheWay;
        Game game = known_[from].game;
        for (QString state = from; !game.over && !known_[state].leadsOn;) {
            if (!onTheWay.insert(state).second)
                return hints.mid(0, 30) + QStringList("! the hints go round in circles");
            known_[state].game = game;
            Turn turn(table_, game);
            const QString hint = obeyHint(turn);
            if (hint.isEmpty())
                return hints.mid(0, 30) +
                       QStringList("! no hint in " + game.place.scene + '/' + game.place.view);
            hints << hint;
            game = settled(turn.game);
            state = key(game);
        }
        for (const QString& state : onTheWay) known_[state].leadsOn = true;
        return {};
    }

    QString lostItem(const Game& game) const {
        Turn turn(table_, game);
        std::set<int> wanted, there;
        for (const Item item : turn.state.items()) there.insert(item.id);
        const auto look = [&](const StepClip& picture) {
            for (size_t step = 0; step < picture.steps.size(); ++step)
                for (const Demand& demand : StepState(picture, turn.state).open(step)) {
                    if (demand.drop) wanted.insert(demand.drop->item.id);
                    if (demand.pickup) there.insert(demand.pickup->item.id);
                }
        };
        for (const View& view : table_.views) std::for_each(view.pictures.begin(), view.pictures.end(), look);
        for (const Room& room : table_.rooms) std::for_each(room.pictures.begin(), room.pictures.end(), look);
        for (const Scene& scene : table_.scenes) look(scene.picture);
        for (const int item : wanted)
            if (!there.contains(item)) return "item " + QString::number(item);
        return {};
    }

    /// The repair of older saved games must change nothing in a game of today.
    QString broughtBack(const Game& game) const {
        Turn turn(table_, game);
        const size_t before = turn.state.items().size();
        turn.rules.bringBack();
        const auto after = turn.state.items();
        return after.size() == before ? QString() : "item " + QString::number(after.front().id);
    }

    // ---- all states

    static QString key(const Game& game) {
        QStringList words{game.place.scene, game.place.view};
        for (const auto& [name, value] : game.record) {
            if (name == "invFrameHint" || name == "labelname") continue;
            words << name + '=' + value.toText();
        }
        std::vector<int> items;
        State state(game.record, [] {});
        for (const Item item : state.items()) items.push_back(item.id);
        std::sort(items.begin(), items.end());
        for (const int item : items) words << QString::number(item);
        return words.join(' ');
    }

    void add(const Game& game, const QString& from, const QString& deed) {
        const QString state = key(game);
        if (known_.contains(state)) return;
        known_[state] = {game, from, deed};
        order_.push_back(state);
    }

    QStringList way(const QString& to) const {
        QStringList deeds;
        for (QString at = to; !at.isEmpty(); at = known_.at(at).from) deeds.prepend(known_.at(at).deed);
        return deeds;
    }

    const Case& table_;
    std::map<QString, Known> known_;
    std::vector<QString> order_;
    QRandomGenerator random_{1};
};
