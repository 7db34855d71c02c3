#pragma once
#include <QString>
#include <map>
#include <memory>

#include "platform/clock.h"
#include "platform/sound.h"

class Mixer;
class Speaker;

/// One playing sound. After its end, or if the sound is missing, these functions do nothing.
class Channel {
public:
    Channel() = default;

    bool playing() const;
    void setVolume(double volume);  ///< 0 to 1; a playing sound fades to it
    void stop();                    ///< the `ended` action of Mixer::play isn't called

private:
    friend class Mixer;
    Channel(Mixer* mixer, int id) : mixer_(mixer), id_(id) {}

    Mixer* mixer_ = nullptr;
    int id_ = 0;
};

enum class Repeat { once, endless };

/// Plays each sound on a channel of its own. The game's clock, not the audio device, decides when a sound has
/// ended. So the game runs the same on a machine without an audio device.
class Mixer {
public:
    enum class Output { device, none };  ///< none: for a clock that doesn't run in real time

    explicit Mixer(Clock& clock, Output output = Output::device);
    ~Mixer();

    /// `file` is a path from Library::soundFile. If it is empty or can't be played, the channel is silent.
    Channel play(const QString& file, Repeat repeat = Repeat::once);

    /// Plays once, then calls `ended`, unless `listener` is destroyed by then. If the sound is missing,
    /// `ended` is called at once, but never before this function returns.
    Channel play(const QString& file, Scope& listener, Action ended);

    void click(const QString& file);  ///< a button's sound, audible even while all others are paused

    void stopAll();             ///< no `ended` action is called
    [[nodiscard]] Hold hold();  ///< pauses all sounds; they resume later where they were
    bool silent() const { return !hold_.expired() || playing_.empty(); }

private:
    friend class Channel;

    struct Started {
        Channel channel;
        int milliseconds;
    };
    Started start(const QString& file, Repeat repeat);
    void forget(int id);

    Scope scope_;
    SoundCache sounds_;
    std::unique_ptr<Speaker> speaker_;  ///< null without output
    std::map<int, int> playing_;        ///< channel id -> id of the timer for its end; 0 for a loop
    int lastId_ = 0;
    std::weak_ptr<const void> hold_;
};
