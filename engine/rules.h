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
        wayOn,       ///< the player leaves a finished scene
        story,       ///< a conversation begins: the one from Rules::story
        onwards,     ///< another place opens, or the case ends
        tick,        ///< an objective that was reached is ticked
        objectives,  ///< the player is shown the objectives
    };
    Kind kind = nothing;
    Name place = "";
    size_t objective = 0;
};

/// Works out what is open, what a deed leads to and what is due, from a case's tables and its record alone,
/// without pictures or a clock. The game shows the result, hints use it to find the next step, and tests play
/// whole cases with it.
class Rules {
public:
    Rules(const Case& table, State& state) : table_(table), state_(state) {}

    const Case& table() const { return table_; }
    State& state() const { return state_; }

    // What the tables say about a place
    const Room* room(const QString& scene) const;
    const Scene* scene(const QString& scene) const;
    const View* view(const QString& label) const;
    const Room* roomOf(const QString& view) const;  ///< null if the view opens wherever the player is
    std::vector<const StepClip*> pictures(const Place& place) const;  ///< the pictures that the place has now

    // What is open
    bool isFinished(const StepClip& picture) const;
    bool isFinished(const View& view) const;
    bool isDone(const Scene& scene) const;
    bool isOpen(const Spot& spot) const;
    bool takes(const Spot& spot, Item item) const;  ///< true if its close-up needs the item, now or later
    bool isOpen(const Way& way) const { return way.open.isTrue(state_); }
    bool isMarked(const Spot& spot) const;  ///< true if the search button marks the spot
    bool isMarked(const Way& way) const;
    const LookedAt* lookedAt(Item item) const;  ///< null if the item can only be dragged
    /// Returns the row whose view is meant when the player drops `brought` on `item`. Null: the items don't
    /// belong together. It is the first of these rows:
    /// - a row of either item, if its view needs the other one;
    /// - a row of a third item, if its view needs both;
    /// - a row of `item` whose condition is true, if something can be taken in its view now.
    /// A tap counts as dropping an item on itself, which returns the item's first row.
    const LookedAt* lookedAtWith(Item item, Item brought) const;

    // Consequences, and what is due
    Name beginning() const;  ///< where play begins or continues
    void bringBack();        ///< repairs a record that lacks an item which comes back after use
    void tidy();             ///< removes used-up items, sets dependent variables, marks reached objectives
    Due due(const Place& place) const;
    const Story* story(const Place& place) const;
    std::optional<size_t> nextObjective() const;  ///< the next open objective that isn't reached yet
    bool allTicked() const;                       ///< true when all objectives are ticked: the case is over

private:
    bool wants(const StepClip& picture, Item item) const;  ///< true if an unfinished step needs the item
    bool gives(const StepClip& picture) const;  ///< true if something can be taken from the picture now
    bool isSpent(Item item) const;
    std::vector<const StepClip*> allPictures() const;
    const Name* onwards(const Place& place) const;

    const Case& table_;
    State& state_;
};

/// Close-up 7 is the view "a7", its picture `n7`, and the spot that opens it `mov7`. For an item looked at,
/// picture and view share a name.
inline QString closeUpLabel(int number) { return 'a' + QString::number(number); }
inline Name spotOf(int closeUp) { return Name("mov" + QString::number(closeUp)); }
inline Name pictureOf(const Name& view) {
    return view.text().startsWith('a') ? view.as('n' + view.text().mid(1)) : view;
}
