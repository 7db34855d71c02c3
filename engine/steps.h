#pragma once
#include <optional>
#include <variant>

#include "engine/condition.h"
#include "engine/puzzle.h"

/// What a spot answers to a finger that can't do anything there yet.
struct Answer {
    Name message = "";  ///< the text `message.<word>` on the strip
    Name rattle = "";  ///< or a shaken lock, with this sound
    Condition when = {};
};
inline Answer says(Name message, Condition when = {}) { return {std::move(message), "", std::move(when)}; }
inline Answer rattles(Name sound, Condition when = {}) { return {"", std::move(sound), std::move(when)}; }

/// The first that holds is given. Most spots have only one: `.otherwise = says(3)`.
struct Answers : std::vector<Answer> {
    using vector::vector;
    Answers(Answer only) : vector{std::move(only)} {}
};

// ---- What the player does at a step. Sounds are keys of the case's own sounds; a clip is named from the
// step clip on.

/// Nothing: here the picture rests.
struct Rest {};

/// It plays on by itself, and counts when it has arrived.
struct PlayOn {
    Name sound = "";
};

/// Nothing, until something has happened elsewhere: then it plays on by itself.
struct Wait {
    Condition until;
    Name sound = "";
    Answers otherwise;  ///< to a finger until then
};

/// A tap on the clip, or on a part of it.
struct Tap {
    Name sound = "";
    Name on = "";
    Name from = "";      ///< the label it plays on from, if not its own
    bool again = false;  ///< any number of times, without counting
};

/// A thing dropped on the clip, or on a part of it.
struct Drop {
    Item item{0};
    Answers otherwise;  ///< to a finger without the thing
    Name on = "";
    Name sound = "";
    bool comesBack = false;  ///< it is in the bag again when the picture has played on
    Condition ready = {};    ///< before, the spot takes nothing
    bool anyCorner = false;  ///< of the thing may touch the spot, not only its middle
    bool scores = true;
};

/// Several things dropped there, in any order. Each has a variable of its own.
struct Collect {
    struct Thing {
        Drop drop;
        Variable given;
        Name lies = "";  ///< the part that shows it there afterwards
    };
    std::vector<Thing> things;
};

/// Things to take, in any order. With several, each has a variable of its own.
struct Take {
    struct Object {
        Name clip;
        Item item;
        std::optional<Variable> taken;
    };
    std::vector<Object> objects;
};

/// A puzzle in the picture.
struct Solve {
    MakePuzzle puzzle;
    Name board = "";  ///< the clip it stands on, if not the step clip itself
    Name sound = "";  ///< when it is solved
    Condition ready;  ///< until then a shade lies over it, and the spot only answers
    Answers otherwise;

    /// The three buttons beside it: start over, skip, hint.
    struct Bar {
        Name clip;        ///< in the overlay
        int skip = 0;     ///< what the application knows the skip by
        int hint = 0;     ///< the text `hint.<n>`
        Name slide = "";  ///< a picture that helps, in the overlay; shown once a paid hint was read
        std::optional<Variable> slideShown;
    };
    std::optional<Bar> bar;
};

/// Something that somebody says.
struct Line {
    Name text;
    Name speaker;  ///< the name is the text `who.<speaker>`
    Name voice;    ///< the sound that speaks it
};

/// A page of a film: a line, and the button that goes on when it has been spoken.
struct Page {
    Line line;
    Name button;
    Name sound = "";
};

/// The view closes by itself.
struct Leave {};

/// A view opens by itself, once.
struct Open {
    Name view;
};

using Deed = std::variant<Rest, PlayOn, Wait, Tap, Drop, Collect, Take, Solve, Page, Leave, Open>;

inline PlayOn play(Name sound = "") { return {std::move(sound)}; }
inline Tap tap(Name sound = "") { return {std::move(sound)}; }
inline Take take(Name object, Item item) { return {{{std::move(object), item, {}}}}; }

/// A label of the picture, and what leads on from there.
struct Step {
    Name label;
    Deed deed = Rest{};
    Answer arrival = {};               ///< said whenever the picture comes to rest here
    std::optional<Variable> own = {};  ///< counts this step alone
};

/// When the picture plays past this label, something is heard, or said.
struct Cue {
    Name at;
    Name sound = "";
    Name message = "";
};

/// A small movement that goes round for as long as something waits: smoke, a spark, a drip.
struct Loop {
    Name clip;  ///< from the step clip on; it plays from "a1" to "a2", again and again
    Name sound;
    Name at = "a1";  ///< where the sound begins
    Condition lasts;
};

/// The heart of a case: a picture that the player brings on step by step. One variable counts the steps done,
/// and whenever the picture is opened it stands at the first one that isn't.
///
///     const StepClip drawer{.clip = "n7.mc7.mc7a", .counts = puzzle7, .steps = {
///         {"a1", Drop{.item = Key, .otherwise = says(3), .sound = "key"}},
///         {"a2", take("obj4", Letter)},
///     }};
struct StepClip {
    Name clip;  ///< from the overlay on in close-ups and inner views, from the scene on elsewhere
    Variable counts;
    std::vector<Step> steps;
    std::vector<Cue> cues;
    std::vector<Loop> loops;
    Condition there;  ///< the picture around it has this clip only then
};
