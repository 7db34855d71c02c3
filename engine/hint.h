#pragma once
#include "engine/condition.h"
#include "platform/name.h"

struct StepClip;

/// What a hint shows. A hint is free if it points at something to tap in the same place, at an arrow, or at
/// the way back. All others cost coins, once each.
struct Hint {
    enum Kind {
        nothing,
        step,     ///< the next step in the open view, room or scene: shown as a glow, as an item to drag
                  ///< there, or as the answer that is for sale
        closeUp,  ///< a glow on the close-up's spot in its room
        item,     ///< an item in the strip that can be looked at closely
        way,      ///< the arrow to another place
        back,     ///< the button that leads out of the view or the scene
    };
    Kind kind = nothing;
    int number = 0;                     ///< number of the close-up or the item
    Name clip = "";                     ///< the arrow's clip
    const StepClip* picture = nullptr;  ///< the picture that has the step
};

inline Hint goBack() { return {Hint::back}; }

// Hints that a case can list in its rows. Most hints are derived from the tables and need no row.
inline Hint closeUp(int number) { return {Hint::closeUp, number}; }
inline Hint lookAt(Item item) { return {Hint::item, item.id}; }
inline Hint wayTo(Name place) { return {Hint::way, 0, std::move(place)}; }

/// A hint that comes before those derived from the tables. The first row that leads to something to do, or to
/// an open way, is shown.
struct HintRow {
    HintRow(Hint shown, Condition from = {}) : hint(std::move(shown)), when(std::move(from)) {}
    Hint hint;
    Condition when;
};

/// Makes rows for several hints that apply once `moment` is true.
inline std::vector<HintRow> since(const Condition& moment, const std::vector<Hint>& hints) {
    std::vector<HintRow> rows;
    for (const Hint& hint : hints) rows.push_back({hint, moment});
    return rows;
}

inline std::vector<HintRow> both(std::vector<HintRow> rows, const std::vector<HintRow>& others) {
    rows.insert(rows.end(), others.begin(), others.end());
    return rows;
}
