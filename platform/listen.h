#pragma once
#include <QString>

/// Plays one sound of the build as the game does, and saves it as a WAV file in build/look/, for tools that
/// measure sounds and for machines without sound:
///
///     --listen bgSnd
int listen(const QString& name);
