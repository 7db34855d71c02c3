#pragma once
#include "tools/sound/samples.h"

/// Speaks the words. `manner` is the speaker's line in cast.txt.
Samples speak(const QString& words, const QString& manner);
