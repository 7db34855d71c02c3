#pragma once
#include <functional>

#include "platform/library.h"
#include "platform/mixer.h"
#include "platform/value.h"

/// Told the answer: whether the player wants it, or whether a help was paid, now or before.
using Granted = std::function<void(bool)>;

/// What the application does for the level that runs in it. It is handed over at the start, and it is all
/// that a level knows of the application.
class LevelHost {
public:
    virtual ~LevelHost() = default;

    virtual Library& library() = 0;
    virtual Mixer& mixer() = 0;
    virtual Clip& stage() = 0;  ///< the layer that the level stands on

    // What the player wants to hear
    virtual bool effctsound() const = 0;
    virtual bool bgsoundon() const = 0;
    virtual bool voicesound() const = 0;

    // The level's record, shared with the application, which keeps it in its file
    virtual Object record(int level) = 0;
    virtual void storeData1(const Object& record) = 0;  ///< takes its place, also in the file
    virtual void recordChanged() = 0;                   ///< it reaches the file within a second

    /// An element of the interface, with its buttons already connected to the application.
    virtual ClipPointer getClass(const Name& name) = 0;
    virtual void eneryadded() = 0;  ///< the level's title page stands, and shows the balance
    virtual void askToStartOver(Clip& holder, Granted answer) = 0;  ///< what was done would be lost

    // Paid help. Each is the player's for good once it is paid, and then granted at once. Who turns to
    // something else meanwhile gets no answer.
    virtual int totalHintCount() const = 0;
    virtual void deductHintPuzzleCoins(Granted granted, int hint) = 0;    ///< what to do next
    virtual void deductnewHintPuzzleCoins(Granted granted) = 0;           ///< marks the room's open spots
    virtual void deductSkipPuzzleCoins(Granted granted, int puzzle) = 0;  ///< the way past it
    virtual void showPrices(Clip& toolbar, int hint) = 0;                 ///< of what isn't paid yet

    virtual void achievementrewards1() {}                    ///< coins for an achievement, once a level
    virtual void shared_object(int level, Clip& panel) = 0;  ///< completed; fills the level-complete panel
};

/// A running level, as the application sees it.
class Level {
public:
    virtual ~Level() = default;  ///< ends its timers, tweens and sounds

    virtual void getAccess(LevelHost& host,
        int number) = 0;         ///< at the start, and after a change of language
    virtual Clip& gameMc() = 0;  ///< its scene; the label tells where the player is
    bool inPlay() {
        static const QStringList outside{"add", "start", "inst", "cong", "empty"};
        return !outside.contains(gameMc().label());
    }

    virtual void begin() = 0;   ///< a new game opens on its instructions, a saved one where it was left
    virtual void resets() = 0;  ///< forgets what was done, here
    virtual void clear() = 0;   ///< an empty record goes to the application
    virtual Object record() const = 0;    ///< to be stored
    virtual int timeCount() const = 0;    ///< seconds played
    virtual int progress() const = 0;     ///< per cent, as the player sees it
    virtual bool helpIsFree() const = 0;  ///< while a guide leads
    virtual int videoID1() const = 0;     ///< the puzzle that fills the screen; 0: none

    virtual void removel() = 0;  ///< it is being left: nothing more happens in it, or is heard

    // After a change in the application
    virtual void gamesound() = 0;  ///< the music switch
    virtual void updateCoins() = 0;
};

/// The one function that a level's module offers: `createLevel`.
using CreateLevel = Level*();
