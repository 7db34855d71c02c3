#pragma once
#include "bridge/level.h"
#include "engine/advice.h"
#include "engine/bag.h"
#include "engine/display.h"
#include "engine/guide.h"
#include "engine/haste.h"
#include "engine/hinter.h"
#include "engine/objectives.h"
#include "engine/overlay.h"
#include "engine/roompicture.h"
#include "engine/sounds.h"
#include "engine/speech.h"
#include "engine/storyteller.h"

/// A case while it is played. Each of its parts is one idea, and they find each other here. It moves the
/// player from place to place, and after every deed it lets what follows follow: `goOn`.
class Play : public Scope, Presence {
public:
    Play(LevelHost& host, const Case& table, State& state, Clip& scene);

    void start();
    void finish();  ///< nothing of it is heard or happens any more

    LevelHost& host() const { return host_; }
    const Rules& rules() const { return rules_; }
    const Case& table() const { return rules_.table(); }
    State& state() const { return rules_.state(); }
    Clip& scene() const { return scene_; }  ///< `gameMc`

    // Where the player is
    void goTo(const Name& place);  ///< a room, a scene, a view, or the end
    Place place() const { return {scene_.label(), overlay.label()}; }
    const Room* room() const { return rules_.room(scene_.label()); }  ///< none in a scene
    bool inOpenRoom() const { return room() && !room()->spots.empty() && !overlay.isOpen(); }
    const Pictures& pictures() const;  ///< those that the player has before them
    bool inFilm() const;
    bool canSkip() const;  ///< a film that has a button for it
    bool isDone(const Name& scene) const { return rules_.isDone(*rules_.scene(scene)); }

    /// Something has come to rest. Things that have done their work leave, the room shows how it is now, and
    /// what is due begins: first what a picture waited for, then a conversation, another place, an objective,
    /// and the guide.
    void goOn();
    void score(int steps);  ///< of the progress meter

    /// The player can do nothing until the result is let go.
    InputLock lockInput() { return scene_.lockInput(); }

    using Presence::whileHere;  ///< for an answer that the application gives later

private:
    void hideAtFirst();
    void enterRoom(const Room& room);
    void enterScene(const Scene& scene);
    void leaveScene(const Scene& scene);
    void tick();
    std::optional<Haste::Stroke> pressedEarly(const Finger& finger);

    LevelHost& host_;
    Rules rules_;
    Clip& scene_;
    Pictures filling_;  ///< the picture of a scene

public:
    Sounds sounds{*this};
    Speech speech{*this};
    Display display{*this};
    Bag bag{*this};
    Overlay overlay{*this};
    RoomPicture roomPicture{*this};
    Hinter hinter{*this};
    Storyteller stories{*this};
    Objectives objectives{*this};
    Guide guide{*this};
    Haste haste;
};
