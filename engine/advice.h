#pragma once
#include "engine/rules.h"

/// Works out the next thing to do, from the tables and the record alone. The first of these that exists:
/// 1. a hint that the case lists for this place;
/// 2. a step that can be done here;
/// 3. in a view or a scene, the place where the player finds what a picture here needs, or else the way back;
///    in a room, an item in the bag, or the nearest place, where something can be done now.
class Advice {
public:
    explicit Advice(const Rules& rules) : rules_(rules) {}

    Hint next(const Place& here) const;

private:
    /// A picture and its place. Null picture: going to the place is enough.
    struct Site {
        const StepClip* picture;
        Place place;
    };
    using Found = std::optional<Site>;
    using Seen = std::vector<const void*>;  ///< pictures that were already examined, so that the search ends

    bool canGoOn(const StepClip& picture) const;  ///< true if something can be done in the picture now
    bool canGoOn(const View& view) const;
    const StepClip* asking(const Place& here) const;  ///< the first picture here that the player can advance
    /// True if the hint leads to something that can be done now, or to an open way.
    bool leadsOn(const Hint& hint, const Place& here) const;

    std::vector<Site> sites() const;
    Condition entrance(const Place& place) const;  ///< what must be true to get there
    Found entering(const Place& place) const;      ///< the picture that is the only way there, if any
    Found whatHelps(const StepClip& picture, Seen& seen) const;
    Found whatHelps(const Condition& condition, Seen& seen) const;
    Found whatHelps(const Need& need, Seen& seen) const;
    Found ableToGoOn(const Site& site, Seen& seen) const;

    std::optional<Hint> inBag(const Place& here) const;
    std::optional<Hint> inRoom(const Room& room, const Place& here) const;
    std::optional<Hint> behindWay(const Room& room, const Place& here) const;

    Hint to(const Place& there, const Place& here) const;
    struct Reached {
        const Room* room;
        const Way* by;  ///< the first arrow on the way there; null: the player is in the room
    };
    std::vector<Reached> roomsInReach(const Place& here) const;  ///< through open ways, nearest first
    Hint wayToRoom(const Room& room, const Place& here) const;

    const Rules& rules_;
};
