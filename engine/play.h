#pragma once
#include "bridge/level.h"
#include "engine/advice.h"
#include "engine/bag.h"
#include "engine/display.h"
#include "engine/guide.h"
#include "engine/hinter.h"
#include "engine/inputqueue.h"
#include "engine/objectives.h"
#include "engine/overlay.h"
#include "engine/roompicture.h"
#include "engine/sounds.h"
#include "engine/speech.h"
#include "engine/storyteller.h"

/// A case while it is played. It moves the player from place to place, and connects the parts listed below.
/// After every deed, `goOn` works out the consequences.
class Play : public Scope, LifetimeGuard {
public:
    Play(LevelHost& host, const Case& table, State& state, Clip& scene);

    void start();
    void finish();  ///< stops all sounds and timers

    LevelHost& host() const { return host_; }
    const Rules& rules() const { return rules_; }
    const Case& table() const { return rules_.table(); }
    State& state() const { return rules_.state(); }
    Clip& scene() const { return scene_; }  ///< the clip `gameMc`, which holds all places

    // Where the player is
    void goTo(const Name& place);  ///< to a room, a scene, a view, or the end
    Place place() const { return {scene_.label(), overlay.label()}; }
    const Room* room() const { return rules_.room(scene_.label()); }  ///< null in a scene
    bool inOpenRoom() const { return room() && !room()->spots.empty() && !overlay.isOpen(); }
    const Pictures& pictures() const;  ///< the pictures of the open view, room or scene
    bool inFilm() const;
    bool canSkip() const;  ///< true in a film that has a skip button
    bool isDone(const Name& scene) const { return rules_.isDone(*rules_.scene(scene)); }

    /// Called when something has come to rest. Removes used-up items, redraws the room, and begins what is
    /// due: first what a picture waited for, then a conversation, another place, an objective, or the guide.
    void goOn();
    void score(int steps);  ///< adds steps to the progress meter

    /// Locks the player's input until the result is released.
    InputLock lockInput() { return scene_.lockInput(); }
    /// Plays the clip from one label to another with input locked, and stops there. Then calls `arrived`.
    void playLocked(Clip& clip, const Name& from, const Name& to, Action arrived);

    using LifetimeGuard::whileAlive;  ///< for answers that may come after the play has ended

private:
    void hideAtFirst();
    void enterRoom(const Room& room);
    void enterScene(const Scene& scene);
    void leaveScene(const Scene& scene);
    void tick();
    std::optional<InputQueue::Stroke> pressedEarly(const Finger& finger);

    LevelHost& host_;
    Rules rules_;
    Clip& scene_;
    Pictures filling_;  ///< the picture of the open scene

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
    InputQueue inputQueue;
};
