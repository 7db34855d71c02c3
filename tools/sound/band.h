#pragma once
#include <fluidsynth.h>

#include <memory>
#include <mutex>

#include "tools/sound/samples.h"

/// Plays tunes written in ABC on the instruments of a soundfont. There is one for all threads: of two
/// synthesizers, one may take away the samples that the other still plays.
class Band {
public:
    struct Played {
        Samples sound;   ///< till its last note has died away
        double seconds;  ///< to its last beat
    };
    [[nodiscard]] Played play(const QString& abc);  ///< one tune after the other

private:
    void gather();  ///< for the first tune: it has many instruments to carry

    template <auto remove>
    struct Removed {
        void operator()(auto* thing) const { remove(thing); }
    };
    std::mutex playing_;
    std::unique_ptr<fluid_settings_t, Removed<delete_fluid_settings>> settings_;
    std::unique_ptr<fluid_synth_t, Removed<delete_fluid_synth>> synth_;
};
