#pragma once
#include <fluidsynth.h>

#include <memory>

#include "tools/sound/samples.h"

/// Plays tunes written in ABC on the instruments of a soundfont.
class Band {
public:
    Band();

    struct Played {
        Samples sound;   ///< till its last note has died away
        double seconds;  ///< to its last beat
    };
    [[nodiscard]] Played play(const QString& abc);

private:
    template <auto remove>
    struct Removed {
        void operator()(auto* thing) const { remove(thing); }
    };
    std::unique_ptr<fluid_settings_t, Removed<delete_fluid_settings>> settings_;
    std::unique_ptr<fluid_synth_t, Removed<delete_fluid_synth>> synth_;
};
