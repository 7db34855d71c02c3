#pragma once
#include "tools/sound/samples.h"

// Loudness as EBU R128 measures it, in LUFS
double loudness(const Samples& sound);       ///< loudness of the whole sound, without its pauses
double loudestMoment(const Samples& sound);  ///< loudness of the loudest 400 ms: for short sounds
