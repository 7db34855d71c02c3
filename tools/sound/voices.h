#pragma once
#include "tools/sound/samples.h"

/// Speaks words as a line of cast.txt says.
Samples speak(const QString& words, const QString& manner);
