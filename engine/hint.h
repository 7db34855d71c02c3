#pragma once
#include "engine/condition.h"
#include "platform/name.h"

struct StepClip;

/// What a hint shows. Inside the open view it is free; what leads elsewhere, or tells a puzzle's answer, is
/// paid once.
struct Hint {
    enum Kind {
        nothing,
        step,     ///< what is to do next in the open view, or in the room itself: a hand on it, the thing to
                  ///< drag there, or the answer that is for sale
        closeUp,  ///< a glow on that close-up's spot in its room
        item,     ///< a thing in the strip that can be looked at closely
        way,      ///< the arrow to another place
        back,     ///< the button that leads out of the view
    };
    Kind kind = nothing;
    int number = 0;                     ///< of the close-up, or the thing
    Name clip = "";                     ///< of the way
    const StepClip* picture = nullptr;  ///< that has the step
};

inline Hint goBack() { return {Hint::back}; }

// What a row of a case can name. Most hints follow from the tables and need none.
inline Hint closeUp(int number) { return {Hint::closeUp, number}; }
inline Hint lookAt(Item item) { return {Hint::item, item.id}; }
inline Hint wayTo(Name place) { return {Hint::way, 0, std::move(place)}; }

/// The first row that leads to something to do, or to an open way, comes before what follows from the tables.
struct HintRow {
    HintRow(Hint shown, Condition from = {}) : hint(std::move(shown)), when(std::move(from)) {}
    Hint hint;
    Condition when;
};

/// Rows that hold from the same moment on.
inline std::vector<HintRow> since(const Condition& moment, const std::vector<Hint>& hints) {
    std::vector<HintRow> rows;
    for (const Hint& hint : hints) rows.push_back({hint, moment});
    return rows;
}

inline std::vector<HintRow> both(std::vector<HintRow> rows, const std::vector<HintRow>& others) {
    rows.insert(rows.end(), others.begin(), others.end());
    return rows;
}
