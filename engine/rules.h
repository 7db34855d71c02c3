#pragma once
#include "engine/case.h"
#include "engine/stepstate.h"

/// Where the player is: a room or a scene, and the view that is open over the room.
struct Place {
    QString scene, view;
    friend bool operator==(const Place&, const Place&) = default;
};

/// What begins by itself when the pictures around the player have come to rest.
struct Due {
    enum Kind {
        nothing,
        wayOn,       ///< out of a scene in which nothing is left to do
        story,       ///< the one that Rules::story names
        onwards,     ///< another place opens, or the end
        tick,        ///< of an objective that was reached
        objectives,  ///< the player gets to know them
    };
    Kind kind = nothing;
    Name place = "";
    size_t objective = 0;
};

/// What a case's tables make of its record, without pictures and clock: what is open, what follows, what is
/// due. The game shows it, hints look for a way through it, and tests play whole cases with nothing else.
class Rules {
public:
    Rules(const Case& table, State& state) : table_(table), state_(state) {}

    const Case& table() const { return table_; }
    State& state() const { return state_; }

    // What the tables say of a place
    const Room* room(const QString& scene) const;
    const Scene* scene(const QString& scene) const;
    const View* view(const QString& label) const;
    const Room* roomOf(const QString& view) const;  ///< none: it opens wherever the player is
    std::vector<const StepClip*> pictures(const Place& place) const;  ///< that are there now

    // What is open
    bool isFinished(const StepClip& picture) const;
    bool isFinished(const View& view) const;
    bool isDone(const Scene& scene) const;
    bool isOpen(const Spot& spot) const;
    bool takes(const Spot& spot, Item item) const;  ///< its close-up has a use for the thing, now or soon
    bool isOpen(const Way& way) const { return way.open.isTrue(state_); }
    bool isMarked(const Spot& spot) const;  ///< by the search button
    bool isMarked(const Way& way) const;
    const LookedAt* lookedAt(Item item) const;  ///< null if it can only be dragged
    /// What is looked at when the second is brought to the first: one of them, which wants the other, or a
    /// third that wants both, and the row need not hold yet; or the first, if something is still to be taken
    /// there. None: they don't belong together. Who taps a thing brings it to itself.
    const LookedAt* lookedAtWith(Item item, Item brought) const;

    // What follows, and what is due
    Name beginning() const;  ///< where play begins, or goes on
    void tidy();             ///< spent things leave, variables follow, objectives are reached
    Due due(const Place& place) const;
    const Story* story(const Place& place) const;
    std::optional<size_t> nextObjective() const;  ///< the next one open, not yet reached
    bool allTicked() const;                       ///< the objectives: the case is over

private:
    bool wants(const StepClip& picture, Item item) const;  ///< at a step that isn't done
    bool gives(const StepClip& picture) const;             ///< something can be taken there
    bool isSpent(Item item) const;
    const Name* onwards(const Place& place) const;

    const Case& table_;
    State& state_;
};

/// Close-up 7 is the view "a7", its picture `n7`, and the spot that opens it `mov7`. For a thing looked at,
/// picture and view share a name.
inline QString closeUpLabel(int number) { return 'a' + QString::number(number); }
inline Name spotOf(int closeUp) { return Name("mov" + QString::number(closeUp)); }
inline Name pictureOf(const Name& view) {
    return view.text().startsWith('a') ? view.as('n' + view.text().mid(1)) : view;
}
