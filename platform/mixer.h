#pragma once
#include <QString>
#include <map>
#include <memory>

#include "platform/clock.h"
#include "platform/sound.h"

class Mixer;
class Speaker;

/// One playing sound. Once it has ended, or if there was no such sound, all of this does nothing.
class Channel {
public:
    Channel() = default;

    bool playing() const;
    void setVolume(double volume);  ///< 0 to 1; a playing sound glides there
    void stop();                    ///< its end is not reported

private:
    friend class Mixer;
    Channel(Mixer* mixer, int id) : mixer_(mixer), id_(id) {}

    Mixer* mixer_ = nullptr;
    int id_ = 0;
};

enum class Repeat { once, endless };

/// Plays sounds on channels, each on one of its own. The game's clock, not the audio device, decides
/// when a sound has ended, so all goes on alike on a machine without one.
class Mixer {
public:
    enum class Output { device, none };  ///< none: where the clock doesn't run with real time

    explicit Mixer(Clock& clock, Output output = Output::device);
    ~Mixer();

    /// `file` is a sound of a module, as the library finds it. A missing one gives a channel that doesn't
    /// play.
    Channel play(const QString& file, Repeat repeat = Repeat::once);

    /// Plays once, then does `ended` on behalf of `listener`. With a missing sound that is at once, but never
    /// before this returns: nobody waits for what doesn't play.
    Channel play(const QString& file, Scope& listener, Action ended);

    void click(const QString& file);  ///< the sound of a button: heard also while all others are held

    void stopAll();             ///< no channel reports an end
    [[nodiscard]] Hold hold();  ///< silence, after which every sound goes on where it was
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
    std::unique_ptr<Speaker> speaker_;  ///< none without output
    std::map<int, int> playing_;        ///< channel -> the timer of its end; 0 for a loop
    int lastId_ = 0;
    std::weak_ptr<const void> hold_;
};
