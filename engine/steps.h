#pragma once
#include <optional>
#include <variant>

#include "engine/condition.h"
#include "engine/puzzle.h"

/// What a spot answers to a finger that can't do anything there yet.
struct Answer {
    Name message = "";  ///< the text `message.<word>` on the strip
    Name rattle = "";   ///< a shaken lock, with this sound
    Condition when = {};
};
inline Answer says(Name message, Condition when = {}) { return {std::move(message), "", std::move(when)}; }
inline Answer rattles(Name sound, Condition when = {}) {
    return {"keyWanted", std::move(sound), std::move(when)};
}

/// The first that holds is given. Most spots have only one: `.otherwise = says("liveWire")`.
struct Answers : std::vector<Answer> {
    using vector::vector;
    Answers(Answer only) : vector{std::move(only)} {}
};

/// A row's own variable, and the value that marks it done: `puzzle4a`, or `Mark(puzzle4, 3)`.
struct Mark {
    Mark(Variable counted, int to = 1) : variable(counted), value(to) {}
    Variable variable;
    int value;
};

/// Steps of the progress meter that a puzzle is worth; another number if the way past it was bought.
struct Points {
    Points(int always) : solved(always), skipped(always) {}
    Points(int bySolving, int bySkipping) : solved(bySolving), skipped(bySkipping) {}
    int solved, skipped;
};

// ---- What happens at a step. Sounds are keys of the case's own sounds; a clip is named from the picture on.

/// Nothing: here the picture rests.
struct Rest {};

/// It plays on by itself, and counts when it has arrived. The player is free meanwhile.
struct PlayOn {
    Name sound = "";
};

/// Nothing, until something has happened elsewhere: then it plays on by itself, and nobody can miss it. With
/// nothing to wait for, having opened the view is the deed.
struct Wait {
    Condition until;
    Name sound = "";
    Answers otherwise;  ///< to a finger until then
};

/// A tap on the picture, or on a part of it.
struct Tap {
    Name sound = "";
    Name on = "";
    Name from = "";        ///< the label it plays on from, if not its own
    bool again = false;    ///< any number of times, without counting
    Condition ready = {};  ///< before, a tap is only answered
    Answers otherwise;
    std::optional<int> points = {};  ///< if not as many as any tap of the case
};

/// A thing dropped on the picture, or on a part of it.
struct Drop {
    Item item{0};
    Answers otherwise;  ///< to a finger without the thing
    Name on = "";
    Name sound = "";
    bool comesBack = false;  ///< it is in the bag again when the picture has played on
    Condition ready = {};    ///< before, the spot takes nothing
    bool anyCorner = false;  ///< of the thing may touch the spot, not only its middle
    int points = 1;
};

/// Several things dropped there, in any order.
struct Collect {
    struct Thing {
        Drop drop;
        Mark given;
        Name lies = "";  ///< the part that shows it there afterwards; if it has "a1" and "a2", it is missing
                         ///< at "a1" and there at "a2"
    };
    std::vector<Thing> things;
};

/// Things to take, in any order. All but one need a variable of their own.
struct Take {
    struct Object {
        Name clip;
        Item item;
        std::optional<Mark> taken = {};
        int points = 1;
    };
    std::vector<Object> objects;
};

/// A puzzle in the picture, or the picture itself.
struct Solve {
    MakePuzzle puzzle;
    Name board = "";                     ///< the clip it stands on, if not the whole picture
    Name sound = "";                     ///< when it is solved,
    std::optional<Name> skipSound = {};  ///< if another one when the way past it was bought
    Condition ready = {};                ///< until then a shade lies over it, and the spot only answers
    Answers otherwise;
    bool guessed = false;               ///< who knows the answer may give it before: only the shade answers
    std::optional<Points> points = {};  ///< if not as many as any puzzle of the case

    /// The three buttons beside it: start over, skip, and what the puzzle is about.
    struct Bar {
        int skip;        ///< what the application knows the skip by
        Name explains;   ///< the text `hint.<word>`
        Name clip = "";  ///< in the view; a scene that the puzzle fills has a toolbar of its own
    };
    std::optional<Bar> bar = {};
};

/// Something that somebody says.
struct Line {
    Name text;
    Name speaker;        ///< the name is the text `who.<speaker>`
    Name voice;          ///< the sound that speaks it
    Name mood = "calm";  ///< or "amused", "worried", "grim", or what the person's picture has besides
    Name evidence = "";  ///< a picture shown beside the speaker
};

/// A page of a film: a line, and the button that comes when it has been spoken. That, or a press on whoever
/// speaks, goes on.
struct Page {
    Line line;
    Name button;
    Name sound = "";
};

/// Nothing is left to do, but it is worth a look: the view stays until it is touched, and no card comes over
/// it.
struct Stay {};

/// The view closes by itself.
struct Leave {};

/// A view or a scene opens by itself, once.
struct Open {
    Name place;
};

/// A part of the picture leads to a scene. When that is done, the picture plays on.
struct Enter {
    Name scene;
    Name on = "";          ///< none: it leads there by itself, until that is done
    Condition ready = {};  ///< before, the part isn't there, and a finger is only answered
    Answers otherwise = {};
};

/// It can be moved to and fro for ever, and counts the first time: a tap on the part `a1` plays it to "a2",
/// one on `a2` to "a3", which looks like "a1". Nothing comes after it in its picture. It stands as it was
/// left: its variable is 1 while it is at "a2", and 2 when it has gone back.
struct Lever {
    Name sound = "";
};

using Deed =
    std::variant<Rest, PlayOn, Wait, Tap, Drop, Collect, Take, Solve, Page, Stay, Leave, Open, Enter, Lever>;

inline PlayOn play(Name sound = "") { return {std::move(sound)}; }
inline Tap tap(Name sound = "") { return {std::move(sound)}; }
inline Take take(Name object, Item item, int points = 1) { return {{{std::move(object), item, {}, points}}}; }

/// What the player can buy at a step.
struct Help {
    Name text;                             ///< `hint.<word>`: the answer in words
    int paidId;                            ///< what the application knows it by
    std::optional<Variable> picture = {};  ///< a part of the view with the same name, seen once that was read
};

/// A label of the picture, and what leads on from there.
struct Step {
    Name label;
    Deed deed = Rest{};
    Answer arrival = {};           ///< said whenever the picture comes to rest here
    std::optional<Mark> own = {};  ///< counts this step alone
    std::optional<Help> help = {};
};

/// When the picture plays past this label, something is heard, or said.
struct Cue {
    Name at;
    Name sound = "";
    Name message = "";
};

/// A small movement that goes round for as long as something waits: smoke, a spark, a drip.
struct Loop {
    Name clip;  ///< it plays from "a1" to "a2", again and again
    Name sound;
    Name at = "a1";  ///< where the sound begins
    Condition lasts;
};

/// The heart of a case: a picture that the player brings on step by step. One variable counts the steps done,
/// and whenever the picture is opened it stands at the first one that isn't.
///
///     const StepClip drawer{.clip = "mc7.mc7a", .counts = puzzle7, .steps = {
///         {"a1", Drop{.item = Key, .otherwise = says("locked"), .sound = "key"}},
///         {"a2", take("obj4", Letter)},
///     }};
struct StepClip {
    Name clip = "";       ///< in the view, the room or the scene; none: that itself
    Variable counts{""};  ///< none: each step has a variable of its own
    std::vector<Step> steps;
    std::vector<Cue> cues = {};
    std::vector<Loop> loops = {};
    Condition there = {};  ///< the picture around it has this clip only then
    bool anew = false;     ///< it begins at its first step whenever it is opened; own variables stay,
    Name anewBy = "";      ///< and by this button in the view, which is seen from the second step on
    bool toy = false;      ///< nobody needs it: no points, no sparkle, no hint
};

/// A part that shows what was done elsewhere: it stands at "a2" from then on, and at "a1" before.
inline StepClip following(Name clip, Mark done, Condition there = {}) {
    const Wait elsewhere{.until = never()};
    return {.clip = std::move(clip),
        .steps = {{"a1", elsewhere, {}, done}, {"a2"}},
        .there = std::move(there),
        .toy = true};
}

/// A part that is good for nothing, but whoever touches it, or brings a thing, is answered.
inline StepClip answering(Name clip, Answers answers, Condition there = {}) {
    const Tap touched{.again = true, .ready = never(), .otherwise = std::move(answers)};
    return {.clip = std::move(clip), .steps = {{"", touched}}, .there = std::move(there), .toy = true};
}
