#pragma once
#include <optional>
#include <variant>

#include "engine/condition.h"
#include "engine/puzzle.h"

/// The message, and perhaps a sound, for a tap that can't do anything yet.
struct Answer {
    Name message = "";  ///< shown in the message bar: the text `message.<word>`
    Name rattle = "";   ///< the sound of a padlock that shakes; empty: no padlock
    Condition when = {};
};
inline Answer says(Name message, Condition when = {}) { return {std::move(message), "", std::move(when)}; }
inline Answer rattles(Name sound, Condition when = {}) {
    return {"keyWanted", std::move(sound), std::move(when)};
}

/// The first answer that applies is shown. Most steps have only one: `.otherwise = says("liveWire")`.
struct Answers : std::vector<Answer> {
    using vector::vector;
    Answers(Answer only) : vector{std::move(only)} {}
};

/// A variable, and the value at which something counts as done: `letterRead`, or `Mark(drawerSteps, 3)`.
struct Mark {
    Mark(Variable counted, int to = 1) : variable(counted), value(to) {}
    Variable variable;
    int value;
};

/// Steps of the progress meter that a puzzle is worth: if solved, and if the player paid to skip it.
struct MeterSteps {
    MeterSteps(int always) : solved(always), skipped(always) {}
    MeterSteps(int bySolving, int bySkipping) : solved(bySolving), skipped(bySkipping) {}
    int solved, skipped;
};

// ---- Deeds: what happens at a step. Sounds are the case's own. Clip names are relative to the picture.

/// Nothing: the picture rests here.
struct Rest {
    Answers otherwise = {};  ///< answers to a tap, or to an item that is dropped there
};

/// The picture plays on by itself, while the player is free to do other things. The step is done when the
/// picture arrives at the next step.
struct PlayOn {
    Name sound = "";
};

/// The picture waits for something to happen elsewhere. Then it plays on with input locked, so that the
/// player sees the movement. Without a condition, opening the view is enough.
struct Wait {
    Condition until;
    Name sound = "";
    Answers otherwise;  ///< answers to a tap while the picture waits
};

/// A tap on the picture, or on a part of it.
struct Tap {
    Name sound = "";
    Name on = "";
    Name from = "";        ///< the label to play on from; default: the step's own
    bool again = false;    ///< can be tapped any number of times, and never counts
    Condition ready = {};  ///< until this is true, a tap only gets an answer
    Answers otherwise;
    std::optional<int> meterSteps = {};  ///< steps of the progress meter; default: `Meter::taps`
};

/// An item dropped on the picture, or on a part of it.
struct Drop {
    Item item{0};
    Answers otherwise;  ///< answers to a tap without the item
    Name on = "";
    Name sound = "";
    bool comesBack = false;  ///< the item returns to the bag when the picture has played on
    Condition ready = {};    ///< until this is true, the item isn't accepted
    bool anyCorner = false;  ///< any corner of the item may touch the spot; default: only the item's middle
    int meterSteps = 1;
};

/// Several items dropped on the picture, in any order.
struct Collect {
    struct Entry {
        Drop drop;
        Mark given;
        Name lies = "";  ///< the part that shows the item once it was dropped; if it has the labels "a1" and
                         ///< "a2", it plays from one to the other as the item arrives
    };
    std::vector<Entry> entries;
};

/// Items that the player takes, in any order. All but one need a variable of their own, `taken`.
struct Take {
    struct Pickup {
        Name clip;
        Item item;
        std::optional<Mark> taken = {};
        int meterSteps = 1;
    };
    std::vector<Pickup> pickups;
};

/// A puzzle. It is a part of the picture, or all of it.
struct Solve {
    MakePuzzle puzzle;
    Name board = "";                     ///< the puzzle's clip; default: the whole picture
    Name sound = "";                     ///< played when the puzzle is solved
    std::optional<Name> skipSound = {};  ///< played when the puzzle was skipped for coins; default: `sound`
    Condition ready = {};  ///< until this is true, a shade covers the puzzle, and a tap only gets an answer
    Answers otherwise;
    /// True if the puzzle works before `ready`, so that players can guess the solution. Until then, only a
    /// tap on the shade shows an answer.
    bool guessed = false;
    std::optional<MeterSteps> meterSteps = {};  ///< steps of the progress meter; default: `Meter::puzzles`

    /// The three buttons beside the puzzle: start over, skip, and explain.
    struct Bar {
        int skip;        ///< the application's number for this skip
        Name explains;   ///< the explanation: the text `hint.<word>`
        Name clip = "";  ///< the buttons' clip in the view; default: the toolbar of a puzzle screen
    };
    std::optional<Bar> bar = {};
};

/// Something that somebody says.
struct Line {
    Name text;
    Name speaker;        ///< the speaker's name is the text `who.<speaker>`
    Name voice;          ///< the sound of the spoken line
    Name mood = "calm";  ///< a label of the person's picture, such as "amused", "worried" or "grim"
    Name evidence = "";  ///< a picture shown beside the speaker
};

/// A page of a film: a line, and a button that appears when the line has been spoken. The button, or a tap on
/// the speaker, continues the film.
struct Page {
    Line line;
    Name button;
    Name sound = "";
};

/// Nothing is left to do, but the view is worth a look: it stays open until it is touched, and no objectives
/// card covers it.
struct Stay {};

/// The view closes by itself.
struct Leave {};

/// A view or a scene opens by itself, once.
struct Open {
    Name place;
};

/// A part of the picture leads to a scene. When the scene is done, the picture plays on.
struct Enter {
    Name scene;
    Name on = "";          ///< the part to tap; empty: the scene opens by itself on every visit until done
    Condition ready = {};  ///< until this is true, the part is hidden, and tapping the picture gets an answer
    Answers otherwise = {};
};

/// A lever: it can be moved to and fro any number of times, but only the first move counts. A tap on the part
/// `a1` plays the picture to "a2". A tap on `a2` plays it to "a3", which looks like "a1". The lever must be
/// the picture's last step. Its position is saved: at "a2", the variable has the value that marks the step as
/// done, and one more after the lever has gone back.
struct Lever {
    Name sound = "";
};

using Deed =
    std::variant<Rest, PlayOn, Wait, Tap, Drop, Collect, Take, Solve, Page, Stay, Leave, Open, Enter, Lever>;

inline PlayOn play(Name sound = "") { return {std::move(sound)}; }
inline Tap tap(Name sound = "") { return {std::move(sound)}; }
inline Take take(Name clip, Item item, int meterSteps = 1) {
    return {{{std::move(clip), item, {}, meterSteps}}};
}

/// Help that the player can buy at a step.
struct Help {
    Name text;   ///< the answer in words: the text `hint.<word>`
    int paidId;  ///< the application's number for this help
    /// Set once `text` was read. Then the part of the view that has the variable's name is shown.
    std::optional<Variable> picture = {};
};

/// A label of the picture, and the deed that leads on from there.
struct Step {
    Name label;
    Deed deed = Rest{};
    Answer arrival = {};           ///< said whenever the picture comes to rest here
    std::optional<Mark> own = {};  ///< a variable for this step alone, instead of the picture's
    std::optional<Help> help = {};
};

/// A sound or a message when the picture plays past a label.
struct Cue {
    Name at;
    Name sound = "";
    Name message = "";
};

/// A small movement that repeats while a condition is true: smoke, a spark, a drip.
struct Loop {
    Name clip;  ///< plays from "a1" to "a2", again and again
    Name sound;
    Name at = "a1";  ///< the label at which the sound begins
    Condition lasts;
};

/// The heart of a case: a picture that the player advances step by step. One variable counts the finished
/// steps. Whenever the picture opens, it shows the first unfinished step.
///
///     const StepClip drawer{.clip = "mc7.mc7a", .counts = drawerSteps, .steps = {
///         {"a1", Drop{.item = Key, .otherwise = says("locked"), .sound = "key"}},
///         {"a2", take("obj4", Letter)},
///     }};
struct StepClip {
    Name clip = "";       ///< a clip in the view, the room or the scene; empty: the whole place
    Variable counts{""};  ///< counts the finished steps; unset if each step has its `own` variable
    std::vector<Step> steps;
    std::vector<Cue> cues = {};
    std::vector<Loop> loops = {};
    Condition existsWhen = {};  ///< when the enclosing picture has this clip
    bool startsOver = false;    ///< begins at its first step whenever it is opened; `own` variables are kept
    Name startOverButton = "";  ///< a button in the view that restarts the picture; hidden at the first step
    bool optional = false;      ///< not needed to solve the case: no points, no sparkle, no hint
};

/// A part that shows what was done elsewhere: it is at "a1" until the first mark is reached, then at "a2"
/// until the second one is, and so on.
inline StepClip following(Name clip, const std::vector<Mark>& marks, Condition existsWhen = {}) {
    StepClip part{.clip = std::move(clip), .existsWhen = std::move(existsWhen), .optional = true};
    const auto label = [&part] { return Name("a" + QString::number(part.steps.size() + 1)); };
    for (const Mark& mark : marks) part.steps.push_back({label(), Wait{.until = never()}, {}, mark});
    part.steps.push_back({label()});
    return part;
}

inline StepClip following(Name clip, Mark done, Condition existsWhen = {}) {
    return following(std::move(clip), std::vector{done}, std::move(existsWhen));
}

/// A part that can't be used. It only shows an answer to a tap, or to an item that is dropped on it.
inline StepClip answering(Name clip, Answers answers, Condition existsWhen = {}) {
    return {.clip = std::move(clip),
        .steps = {{"", Rest{std::move(answers)}}},
        .existsWhen = std::move(existsWhen),
        .optional = true};
}
