#pragma once
#include "engine/bag.h"
#include "engine/case.h"
#include "engine/display.h"
#include "engine/guide.h"
#include "engine/hinter.h"
#include "engine/objectives.h"
#include "engine/overlay.h"
#include "engine/roompicture.h"
#include "engine/sounds.h"
#include "engine/state.h"
#include "engine/storyteller.h"
#include "platform/level.h"

/// A case while it is played. Each of its parts is one idea, and they find each other here. It moves the
/// player from place to place, and after every deed it lets what follows follow: `goOn`.
class Play : public Scope {
public:
    Play(LevelHost& host, const Case& table, State& state, Clip& scene);

    void start();
    void pause();
    void resume();

    LevelHost& host() const { return host_; }
    const Case& table() const { return table_; }
    State& state() const { return state_; }
    Clip& scene() const { return scene_; }  ///< `gameMc`

    // Where the player is
    void goTo(const Name& scene);  ///< a room, a film, a puzzle, or the end
    const Room* room() const;      ///< none outside the rooms
    const PuzzleScreen* puzzleScreen() const;
    bool inOpenRoom() const { return room() && !overlay.isOpen(); }
    const Pictures& pictures() const {
        return overlay.isOpen() ? overlay.pictures() : roomPicture.pictures();
    }

    /// Something has come to rest. Things that have done their work leave, the room shows how it is now, and
    /// what is due begins: first what a picture waited for, then a conversation, a film, an objective, and
    /// the guide.
    void goOn();
    void score();  ///< a step of the progress meter

    /// The player can do nothing until the result is let go.
    InputLock lockInput() { return scene_.lockInput(); }

    /// For an answer that the application gives later: nothing happens when the play is over by then.
    template <class Handler>
    auto whileAlive(Handler handler) {
        return [alive = std::weak_ptr<int>(alive_), handler = std::move(handler)](auto... values) {
            if (!alive.expired()) handler(values...);
        };
    }

private:
    void hideAtFirst();
    void enterRoom(const Room& room);
    void enterFilm(const CutScene& film);
    void enterPuzzle(const PuzzleScreen& screen);
    void tick();
    void tidy();
    bool goOnwards();

    LevelHost& host_;
    const Case& table_;
    State& state_;
    Clip& scene_;
    std::shared_ptr<int> alive_ = std::make_shared<int>();
    int clock_ = 0;
    std::shared_ptr<StepPlayer> film_;
    std::shared_ptr<Solver> solver_;

public:
    Sounds sounds{*this};
    Display display{*this};
    Bag bag{*this};
    Overlay overlay{*this};
    RoomPicture roomPicture{*this};
    Hinter hinter{*this};
    Storyteller stories{*this};
    Objectives objectives{*this};
    Guide guide{*this};
};
