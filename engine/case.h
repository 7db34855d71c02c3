#pragma once
#include "engine/hint.h"
#include "engine/steps.h"

/// How loud the rest still is while somebody speaks: 0 to 1.
struct Hush {
    double music = 0.1, ambience = 0.1;
    double sounds = 1;  ///< of the case
};

/// A spot of a room that opens a close-up: the unseen `mov<N>` over the picture `mc<N>`.
struct Spot {
    int closeUp;
    Condition done = never();                       ///< nothing is left to do there: the finger goes through
    std::vector<std::pair<Name, Condition>> shows;  ///< labels of the picture; the last that holds is seen
    std::optional<Condition> marked = {};           ///< by the search button; as a rule, while it is open
};

/// A room. What it shows follows from the case's variables alone.
struct Room {
    Name scene;
    Name music;          ///< goes round for ever, also in films and puzzles after it
    Name ambience = "";  ///< a second loop beside it
    Hush speech = {};
    std::vector<Spot> spots;
    std::vector<std::pair<Name, Condition>> taken;  ///< things in its pictures, and when they are gone
    std::vector<std::pair<Name, Condition>> ways;   ///< arrows, named like the scene they lead to; when open
    std::vector<StepClip> pictures;                 ///< that the player brings on in the room itself
    std::vector<HintRow> hints;
};

/// A close-up ("a7") or an item looked at closely ("iner2").
struct View {
    Name label;
    std::vector<StepClip> pictures;  ///< hints speak of the first in which there is something to do
    std::vector<HintRow> hints;      ///< before what goes without saying: this step, then back
};

/// A film with pages, before or between the rooms. It can be skipped.
struct CutScene {
    Name scene;
    StepClip film;
    Name next;        ///< the scene after it
    Name music = "";  ///< if not the room's
    Name ambience = "";
    Hush speech = {.sounds = 0.3};
};

/// A puzzle that fills the screen.
struct PuzzleScreen {
    Name scene;
    Solve puzzle;  ///< the board is a clip of the scene
    Variable solved;
    int skip;          ///< what the application knows the skip by,
    int hint, paidId;  ///< and the text with the answer
    int instructions;  ///< the text that explains it
    Name back;         ///< the room around it
    Name opens = "";   ///< the view there that solving it opens
};

/// A conversation over the room, line by line, until it has been read once. A panel may serve several of
/// them.
struct Story {
    Name panel;  ///< its labels are the speakers
    Variable read;
    std::vector<Line> lines;
    std::vector<Name> places;  ///< the rooms or views in which it begins
    Condition when;
    int after = 200;            ///< milliseconds
    bool skipSilences = false;  ///< skipping it also cuts the line that is being spoken
};

/// What the player is to find out. Its variable is 1 when it is reached and 2 when it has been ticked.
struct Objective {
    Variable state;
    Condition reached;
    Condition open;  ///< there is still something to do for it: the card may announce it
    Name card = "";  ///< the card's text, if not the list's, `task.<n>`
    std::optional<Condition> ticked = {};  ///< in the list; as a rule, when the card has ticked it
};

/// A thing that a tap in the bag opens: it isn't dragged. The first row that holds counts.
struct LookedAt {
    Item item;
    Name view;
    Condition when = {};
    Name room = "";  ///< where that is possible; the player is taken there
};

/// A thing that has done its work and leaves the bag.
struct Spent {
    Condition when;
    Item item;
};

/// A variable that follows from others.
struct Follows {
    Condition when;
    Variable variable;
    int value = 1;
};

/// The guided first minutes of the first case.
struct Tutorial {
    Condition offered;    ///< the first page asks whether the player wants it
    Name room;            ///< where it guides
    Name lessonView;      ///< a puzzle there has a lesson of its own,
    Condition lessonDue;  ///< once it is reached
    Variable lesson;
    Condition learned;  ///< the player can go on alone
};

/// How loud the loops are when nobody speaks: 0 to 1.
struct Volumes {
    std::optional<double> room = 1;  ///< the music where nothing is open; none: as loud as it was
    double elsewhere = 0.5;
    double ambience = 0.5;
};

/// A whole case: everything that sets it apart from the others.
struct Case {
    int number;
    std::vector<std::pair<Condition, Name>> start;  ///< where play begins, if not where it was left
    std::vector<Room> rooms;
    std::vector<View> views;
    std::vector<CutScene> cutScenes;
    std::vector<PuzzleScreen> puzzleScreens;
    std::vector<LookedAt> lookedAt;
    std::vector<Spent> spent;
    std::vector<Follows> follows;
    std::vector<std::pair<Condition, Name>> onwards = {};  ///< scenes that begin by themselves, from any room
    std::vector<Story> stories;
    std::vector<Objective> objectives;
    Condition objectivesKnown;  ///< the first card may come
    std::vector<int> hintIds;   ///< what the application knows the hint on close-up k by; [0] unused
    int (*progressStep)(int points);
    std::optional<Condition> meterFull = {};  ///< as a rule, with the last objective
    bool tapsScore = false;                   ///< also a tap that brings a picture on is a step of the meter
    bool touchScores = false;                 ///< a thing counts when it is touched, not when it has landed
    Condition achievement = never();          ///< earns coins, once
    Volumes volumes = {};
    int closeDelay = 150;  ///< milliseconds that a close-up's button stays down
    std::optional<Tutorial> tutorial = {};
};
