#pragma once
#include "engine/condition.h"
#include "platform/name.h"

/// What a hint shows. Inside the open view it is free; what leads elsewhere, or tells a puzzle's answer, is
/// paid once.
struct Hint {
    enum Kind {
        nothing,
        step,     ///< what is to do next in the open view, or in a picture of the room: a hand on it, or the
                  ///< thing to drag there
        closeUp,  ///< a glow on that close-up's spot in its room
        item,     ///< a thing in the strip that can be looked at closely
        way,      ///< the arrow to another room
        back,     ///< the view's close button
        text,     ///< the hint box
    };
    Kind kind = nothing;
    int number = 0;  ///< of the close-up, the thing or the text
    int paidId = 0;  ///< of a text
    Name clip = "";  ///< of a way
};

inline Hint noHint() { return {}; }
inline Hint thisStep() { return {Hint::step}; }
inline Hint closeUp(int number) { return {Hint::closeUp, number}; }
inline Hint lookAt(Item item) { return {Hint::item, item.id}; }
inline Hint wayTo(Name arrow) { return {Hint::way, 0, 0, std::move(arrow)}; }
inline Hint goBack() { return {Hint::back}; }
inline Hint readHint(int text, int paidId) { return {Hint::text, text, paidId}; }

/// The first row that holds is shown, unless its spot is hidden or its thing not there: then the next one.
struct HintRow {
    Condition when;
    Hint hint;
};
