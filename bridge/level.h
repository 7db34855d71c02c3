#pragma once
#include <functional>

#include "platform/library.h"
#include "platform/mixer.h"
#include "platform/value.h"

/// Called with an answer: true if the player agreed, or if the help is paid for, now or earlier.
using Granted = std::function<void(bool)>;

/// What the application does for the running level. The level gets this object at the start, and knows
/// nothing else about the application.
class LevelHost {
public:
    virtual ~LevelHost() = default;

    virtual Library& library() = 0;
    virtual Mixer& mixer() = 0;
    virtual Clip& stage() = 0;  ///< the layer that holds the level's clips

    // The player's sound settings
    virtual bool effctsound() const = 0;
    virtual bool bgsoundon() const = 0;
    virtual bool voicesound() const = 0;

    // The level's record, shared with the application, which saves it
    virtual Object record(int level) = 0;
    virtual void storeData1(const Object& record) = 0;  ///< replaces the record, and saves it at once
    virtual void recordChanged() = 0;                   ///< saves the changed record within a second

    /// Creates an element of the interface, with its buttons connected to the application.
    virtual ClipPointer getClass(const Name& name) = 0;
    /// Called when the level's title page opens. Saves the coins, and updates what shows them.
    virtual void eneryadded() = 0;
    virtual void askToStartOver(Clip& holder, Granted answer) = 0;  ///< asks before progress is lost

    // Help that costs coins. Help that was paid for before is granted at once, and costs nothing. If the
    // player turns to something else instead of answering the question, `granted` is never called.
    virtual int totalHintCount() const = 0;                             ///< the player's coins
    virtual void deductHintPuzzleCoins(Granted granted, int hint) = 0;  ///< sells a hint: what to do next
    virtual void deductnewHintPuzzleCoins(Granted granted) = 0;  ///< sells marks on all that is worth a look
    virtual void deductSkipPuzzleCoins(Granted granted, int puzzle) = 0;  ///< sells skipping the puzzle
    virtual void showPrices(Clip& toolbar, int hint) = 0;  ///< shows the prices of help that isn't paid for

    virtual void achievementrewards1() {}  ///< offers coins for an achievement; paid once per level
    /// Called when the level is completed. Shows the results in `panel`.
    virtual void shared_object(int level, Clip& panel) = 0;
};

/// A running level, as the application sees it.
class Level {
public:
    virtual ~Level() = default;  ///< cancels its timers and tweens, and stops its sounds

    virtual void getAccess(LevelHost& host,
        int number) = 0;         ///< called at the start, and after a change of language
    virtual Clip& gameMc() = 0;  ///< holds all the level's places; its label says where the player is
    bool inPlay() {
        static const QStringList outside{"add", "start", "inst", "cong", "empty"};
        return !outside.contains(gameMc().label());
    }

    virtual void begin() = 0;             ///< shows a new game's instructions, or continues a saved game
    virtual void resets() = 0;            ///< empties the level's own record
    virtual void clear() = 0;             ///< gives the application an empty record
    virtual Object record() const = 0;    ///< the record to save
    virtual int timeCount() const = 0;    ///< seconds played
    virtual int progress() const = 0;     ///< per cent, as shown to the player
    virtual bool helpIsFree() const = 0;  ///< true if help is free now, as in the first case's guide
    virtual int videoID1() const = 0;     ///< number of the puzzle that fills the screen; 0: none

    virtual void removel() = 0;  ///< called before the level is left: stops everything in it, sounds too

    // Called after a change in the application
    virtual void gamesound() = 0;  ///< the music was switched on or off
    virtual void updateCoins() = 0;
};

/// The type of `createLevel`, the one function that a level's module exports.
using CreateLevel = Level*();
