#pragma once
#include "engine/hint.h"
#include "engine/steps.h"

// A place is named by its label: a room ("main1"), a scene ("zoom51"), a close-up ("a7"), or an item looked
// at closely ("iner2"). The picture of close-up "a7" is `n7`; the picture of "iner2" is `iner2`.

/// How loud everything else may be while somebody speaks: 0 to 1.
struct Ducking {
    double music = 0.1, ambience = 0.1;
    double sounds = 1;  ///< the case's own sounds
};

/// A spot in a room: the invisible clip `mov<N>`. A tap on it opens close-up N.
struct Spot {
    Spot(int number, std::optional<Condition> while_ = {}, std::optional<Condition> search = {})
        : closeUp(number), open(std::move(while_)), marked(std::move(search)) {}
    int closeUp;
    std::optional<Condition> open;    ///< default: while the close-up has something left to do
    std::optional<Condition> marked;  ///< when the search button marks the spot; default: while it is open
};

/// What a clip shows, and when. If several rows for the clip are true, the last one counts.
struct Shows {
    Name clip;
    Name label;  ///< `gone` hides the clip
    Condition when;
};
inline const char* const gone = "";

/// An arrow to another place. Its clip is named like the room or scene it leads to.
struct Way {
    Name to;
    Condition open = {};
    /// When the search button marks the arrow, if it is open. An arrow to a finished scene is never marked.
    Condition marked = {};
};

/// A room. What it shows depends only on the case's variables.
struct Room {
    Name scene;
    Name music;          ///< loops forever, and continues in scenes that have no music of their own
    Name ambience = "";  ///< a second loop, played along with the music
    Ducking speech = {};
    std::vector<Spot> spots;  ///< in the order in which hints show them
    std::vector<Shows> shows;
    std::vector<Way> ways;
    std::vector<StepClip> pictures = {};  ///< pictures that the player works on in the room itself
    std::vector<HintRow> hints = {};      ///< hints to show before those derived from the tables
    Name welcome = "";        ///< a sound of the case, played when the player enters or returns from a view
    Condition welcomes = {};  ///< when `welcome` is played; default: always
};

/// A close-up, or an item looked at closely.
struct View {
    Name label;
    std::vector<StepClip> pictures;
    std::vector<HintRow> hints = {};
    bool framed = true;  ///< in a window frame; otherwise only the picture, as it is drawn
};

/// A place that isn't a room. It has one picture: a film, or a puzzle that fills the screen. When nothing is
/// left to do in it, `next` opens.
struct Scene {
    Name scene;
    StepClip picture;
    Name next;           ///< the place that opens after the scene
    Name opens = "";     ///< the view that opens in `next` after the scene; empty: none
    Name back = "";      ///< where the back button `butt` leads; empty: a film, which may have a `skipbtn`
    bool hands = false;  ///< the buttons and the bag stay on the screen, as in a room
    bool wide = false;   ///< no space beside the picture: the hint box appears at the top, as in a room
    std::optional<Name> music = {};  ///< default: what is already playing; "": none
    Name ambience = "";
    Ducking speech = {};
};

/// A conversation over the room, line by line. It is due until it has been read once. Several conversations
/// can share a panel.
struct Story {
    Name panel;  ///< its clip `talk` has a label for each speaker
    Variable read;
    std::vector<Line> lines;
    std::vector<Name> places;  ///< the rooms or views in which it begins
    Condition when;
    int after = 200;            ///< milliseconds until it opens
    bool skipSilences = false;  ///< skipping the conversation also stops the line that is being spoken
};

/// Something that the player has to find out. Its `state` is 1 once it is reached, and 2 once it is ticked.
struct Objective {
    Variable state;
    Condition reached;
    std::optional<Condition> open = {};    ///< when a card may announce it; default: until it is reached
    Name card = "";                        ///< text key for the card; default: `task.<n>`, as in the list
    std::optional<Condition> ticked = {};  ///< when the list shows a tick; default: once a card shows it
    Name remark = "";                      ///< shown before the card with the tick: the text `message.<word>`
};

/// An item that can be looked at closely. While `when` is true, a tap in the bag opens its view, and the item
/// can't be dragged. If several rows for an item are true, the first one counts.
struct LookedAt {
    Item item;
    Name view;
    Condition when = {};
    Name room = "";   ///< if set, the player is taken to this room first
    Name early = "";  ///< until `when` is true, a tap or a matching item gets this answer: `message.<word>`
};

/// When an item is used up and leaves the bag. By default, an item that can be looked at leaves when nothing
/// is left to do in its view.
struct Spent {
    Condition when;
    Item item;
};

/// Raises a variable to a value as soon as a condition is true.
struct Follows {
    Condition when;
    Mark mark;
};

/// A place that the player is taken to when a condition is true.
struct Leads {
    Condition when;
    Name place;
};

/// The guide through the first minutes of the first case.
struct Tutorial {
    Condition offered;    ///< when the first page asks whether the player wants the guide
    Name room;            ///< the only room in which the guide appears
    Name lessonView;      ///< the view whose puzzle has its own lesson
    Condition lessonDue;  ///< when the lesson about the puzzle is due
    Variable lesson;
    Condition learned;  ///< when the player can continue alone, and the guide ends
};

/// How loud the loops are when nobody speaks: 0 to 1. A room without spots is only a detail of another room,
/// such as a desk, so `elsewhere` applies to it.
struct Volumes {
    double elsewhere = 0.5;  ///< the music in views, on puzzle screens, and in rooms without spots
    double ambience = 0.5;
};

/// The progress meter. By default, taking an item counts as one step, and so does using an item.
struct Meter {
    int (*points)(int before);           ///< points for the next step, given the points so far
    int taps = 0;                        ///< steps per tap
    MeterSteps puzzles = {1, 0};         ///< meter steps for a puzzle: when solved, when skipped
    std::optional<Condition> full = {};  ///< when the meter is full; default: once all objectives are ticked
};

/// A whole case: everything that sets it apart from the others.
struct Case {
    int number;
    std::vector<Leads> start = {};  ///< where the game opens; default: where the player left it
    std::vector<Room> rooms;
    std::vector<View> views;
    std::vector<Scene> scenes = {};
    std::vector<LookedAt> lookedAt = {};
    std::vector<Spent> spent = {};
    std::vector<Follows> follows = {};
    std::vector<Leads> onwards = {};  ///< places that open by themselves, from anywhere, while `when` is true
    std::vector<Story> stories = {};
    std::vector<Objective> objectives;
    Condition objectivesKnown = {};  ///< when the list of objectives opens by itself, before the first card
    std::vector<int> hintIds = {};   ///< [k]: the application's number for the hint on close-up k; default: k
    Meter meter;
    Condition achievement = never();  ///< when the player earns coins for an achievement, once
    Volumes volumes = {};
    int closeDelay = 150;  ///< milliseconds that the close button stays down before a close-up closes
    std::optional<Tutorial> tutorial = {};
};
