#pragma once
#include "engine/rules.h"

/// Knows what to do next, from the tables and the record alone. A row of the case comes first. Without one,
/// it is the next step here; or what that step lacks, wherever it comes from; or the way back. In a room
/// without anything open, it is the first place where something can be done now.
class Advice {
public:
    explicit Advice(const Rules& rules) : rules_(rules) {}

    Hint next(const Place& here) const;

private:
    /// A picture, and where it stands. None: going there is enough.
    struct Site {
        const StepClip* picture;
        Place place;
    };
    using Found = std::optional<Site>;
    using Seen = std::vector<const void*>;  ///< what is looked into already

    bool canGoOn(const StepClip& picture) const;  ///< something can be done in it now
    bool canGoOn(const View& view) const;
    const StepClip* asking(const Place& here) const;          ///< the first that the player can bring on here
    bool leadsOn(const Hint& hint, const Place& here) const;  ///< there is something to do

    std::vector<Site> sites() const;
    Condition entrance(const Place& place) const;  ///< what must hold to get there
    Found entering(const Place& place) const;      ///< the picture that alone leads there, if one does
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
        const Way* by;  ///< the first arrow on the way there; none: the player is there
    };
    std::vector<Reached> roomsInReach(const Place& here) const;  ///< through open ways, nearest first
    Hint wayToRoom(const Room& room, const Place& here) const;

    const Rules& rules_;
};
