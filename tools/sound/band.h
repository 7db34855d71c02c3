#pragma once
#include <fluidsynth.h>

#include <memory>
#include <mutex>

#include "tools/sound/samples.h"

/// Plays tunes in ABC notation on the instruments of a soundfont. All threads share one band: with two
/// synthesizers, one might unload samples that the other still plays.
class Band {
public:
    struct Played {
        Samples sound;   ///< until the last note has died away
        double seconds;  ///< up to the last beat
    };
    [[nodiscard]] Played play(const QString& abc);  ///< plays one tune at a time: other threads wait

private:
    void gather();  ///< sets up the synthesizer; called only when a tune needs it, as it is slow

    template <auto remove>
    struct Removed {
        void operator()(auto* thing) const { remove(thing); }
    };
    std::mutex playing_;
    std::unique_ptr<fluid_settings_t, Removed<delete_fluid_settings>> settings_;
    std::unique_ptr<fluid_synth_t, Removed<delete_fluid_synth>> synth_;
};
