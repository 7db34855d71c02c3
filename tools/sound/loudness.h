#pragma once
#include "tools/sound/samples.h"

/// As EBU R128 measures it, in LUFS.
double loudness(const Samples& sound);       ///< of the whole, pauses left out
double loudestMoment(const Samples& sound);  ///< of the loudest 400 ms: for what is over sooner than heard
