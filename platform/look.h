#pragma once
#include <QStringList>

/// Paints one picture file alone, for people who draw. Saves it as a PNG, and prints the path of the PNG.
///
///     --look levels/level1/art/n7.svg    on its first frame
///     --look FILE a2                     at a label of the file, or of the first clip in it with this label
///     --look FILE a2 mc7.mc7a:a2         the same, with the clip mc7.mc7a at its own label a2
///     --look FILE s1+250                 250 ms after it started to play from the label
///     --look FILE 380                    on frame 380 of the first clip that has so many frames
int look(const QStringList& arguments);
