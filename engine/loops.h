#pragma once
#include "engine/steps.h"

class Clip;
class Play;

/// Starts the small repeating movements of a picture: smoke, a spark, a drip. Each stops when the
/// picture is destroyed, or when its condition is no longer true.
void runLoops(Play& play, const std::vector<Loop>& loops, Clip& picture);
