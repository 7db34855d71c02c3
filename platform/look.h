#pragma once
#include <QStringList>

/// Shows one picture file alone and saves it as a PNG: for whoever draws. Prints where the picture lies.
///
///     --look levels/level1/art/n7.svg                    as it stands on its first frame
///     --look FILE a2                                     at a label, of the file or of the first clip in it
///     that has it
///     --look FILE a2 mc7.mc7a:a2                         and a clip inside it at a label of its own
///     --look FILE s1+250                                 250 ms after it started to play from there
///     --look FILE 380                                    on a frame, of the first clip that has so many
int look(const QStringList& arguments);
