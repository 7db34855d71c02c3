#include "tools/sound/loudness.h"

#include <ebur128.h>

#include <algorithm>
#include <cmath>

static constexpr std::size_t moment = Samples::rate * 4 / 10;

static ebur128_state* meter(int mode) { return ebur128_init(2, Samples::rate, mode); }

double loudness(const Samples& sound) {
    ebur128_state* state = meter(EBUR128_MODE_I);
    ebur128_add_frames_float(state, sound.data(), sound.frames());
    double result = -HUGE_VAL;
    ebur128_loudness_global(state, &result);
    ebur128_destroy(&state);
    return result;
}

double loudestMoment(const Samples& sound) {
    Samples whole = sound;
    whole.extend(std::max(moment, sound.frames()));
    ebur128_state* state = meter(EBUR128_MODE_M);
    double result = -HUGE_VAL;
    for (std::size_t done = 0, step = moment / 20; done + step <= whole.frames(); done += step) {
        ebur128_add_frames_float(state, whole.data() + done * 2, step);
        double now = 0;
        ebur128_loudness_momentary(state, &now);
        result = std::max(result, now);
    }
    ebur128_destroy(&state);
    return result;
}
