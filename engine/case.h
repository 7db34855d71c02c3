#pragma once
#include "engine/hint.h"
#include "engine/steps.h"

// A place is named by its label: a room ("main1"), a scene ("zoom51"), a close-up ("a7"), or a thing looked
// at closely ("iner2"). The picture of close-up "a7" is `n7`, that of "iner2" is `iner2`.

/// How loud the rest still is while somebody speaks: 0 to 1.
struct Hush {
    double music = 0.1, ambience = 0.1;
    double sounds = 1;  ///< of the case
};

/// A spot of a room, the unseen `mov<N>`, opens close-up N.
struct Spot {
    Spot(int number, std::optional<Condition> while_ = {}, std::optional<Condition> search = {})
        : closeUp(number), open(std::move(while_)), marked(std::move(search)) {}
    int closeUp;
    std::optional<Condition> open;    ///< as a rule, while something is to be done in the view
    std::optional<Condition> marked;  ///< for the search button; default: while it is open
};

/// What a clip shows, and when. The last row that is true wins.
struct Shows {
    Name clip;
    Name label;  ///< `gone`: nothing
    Condition when;
};
inline const char* const gone = "";

/// An arrow, named like the room or the scene it leads to.
struct Way {
    Name to;
    Condition open = {};
};

/// A room. What it shows follows from the case's variables alone.
struct Room {
    Name scene;
    Name music;          ///< goes round for ever, also in scenes after it
    Name ambience = "";  ///< a second loop beside it
    Hush speech = {};
    std::vector<Spot> spots;  ///< in the order in which hints show them
    std::vector<Shows> shows;
    std::vector<Way> ways;
    std::vector<StepClip> pictures = {};  ///< that the player brings on in the room itself
    std::vector<HintRow> hints = {};      ///< where these are to come in another order
    Name welcome = "";  ///< a sound of the case, whenever the player comes into the room or back from a view,
    Condition welcomes = {};  ///< from then on
};

/// A close-up, or a thing looked at closely.
struct View {
    Name label;
    std::vector<StepClip> pictures;
    std::vector<HintRow> hints = {};
    bool framed = true;  ///< else it stands in the room as it is drawn
};

/// A place beside the rooms, with a picture that is brought on there: a film, or a puzzle that fills the
/// screen. When nothing is left to do in it, it leads on.
struct Scene {
    Name scene;
    StepClip picture;
    Name next;                       ///< the place after it,
    Name opens = "";                 ///< and the view that opens there
    Name back = "";                  ///< `butt` leads there before; none: a film, which its `skipbtn` ends
    bool hands = false;              ///< the player keeps buttons and strip
    bool wide = false;               ///< it leaves no room beside it: a note stands above it, as in a room
    std::optional<Name> music = {};  ///< if not what is heard already; "": none
    Name ambience = "";
    Hush speech = {};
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
    std::optional<Condition> open = {};    ///< the card may announce it; as a rule, until it is reached
    Name card = "";                        ///< the card's text, if not the list's, `task.<n>`
    std::optional<Condition> ticked = {};  ///< in the list; as a rule, when the card has ticked it
    Name remark = "";                      ///< said before the card ticks it: `message.<word>`
};

/// A thing that a tap in the bag opens: it isn't dragged. The first row that holds counts.
struct LookedAt {
    Item item;
    Name view;
    Condition when = {};
    Name room = "";   ///< if set, the player is taken to this room first
    Name early = "";  ///< said before to who taps it, or brings what belongs to it: `message.<word>`
};

/// When a thing has done its work and leaves the bag. One that is looked at leaves, as a rule, when nothing
/// is left to do in its view.
struct Spent {
    Condition when;
    Item item;
};

/// A variable that follows from others.
struct Follows {
    Condition when;
    Mark mark;
};

/// A place where the player is taken when a condition holds.
struct Leads {
    Condition when;
    Name place;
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

/// How loud the loops are when nobody speaks: 0 to 1. A room without spots is only a desk in one: elsewhere.
struct Volumes {
    double elsewhere = 0.5;  ///< the music, but in the open room and in films
    double ambience = 0.5;
};

/// The progress meter. Things taken and things used are a step each, if their row doesn't say otherwise.
struct Meter {
    int (*points)(int before);           ///< of the next step
    int taps = 0;                        ///< steps per tap
    Points puzzles = {1, 0};             ///< steps per puzzle
    std::optional<Condition> full = {};  ///< as a rule, with the last objective
};

/// A whole case: everything that sets it apart from the others.
struct Case {
    int number;
    std::vector<Leads> start = {};  ///< where play begins, if not where it was left
    std::vector<Room> rooms;
    std::vector<View> views;
    std::vector<Scene> scenes = {};
    std::vector<LookedAt> lookedAt = {};
    std::vector<Spent> spent = {};
    std::vector<Follows> follows = {};
    std::vector<Leads> onwards = {};  ///< what opens by itself, from any room, until it no longer holds
    std::vector<Story> stories = {};
    std::vector<Objective> objectives;
    Condition objectivesKnown = {};  ///< then their list opens by itself, and the first card comes
    std::vector<int> hintIds = {};   ///< what the application knows the hint on close-up k by, if not by k
    Meter meter;
    Condition achievement = never();  ///< earns coins, once
    Volumes volumes = {};
    int closeDelay = 0;  ///< milliseconds that a close-up's button stays down
    std::optional<Tutorial> tutorial = {};
};
