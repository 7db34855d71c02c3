#pragma once
#include "engine/steps.h"

class Clip;
class Play;

/// Starts what goes round in a picture: smoke, a spark, a drip. It ends with the picture, or when it no
/// longer lasts.
void runLoops(Play& play, const std::vector<Loop>& loops, Clip& picture);
