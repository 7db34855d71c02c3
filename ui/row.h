#pragma once

class Clip;

/// Closes up the rows inside a clip, beside or below each other, in which buttons may be missing. A row is a
/// clip called `row` or `…Row`: what is shown of it stands about its middle, at the distance in which the
/// picture has all of it. `…RowLeft` and `…RowRight` close up towards that end. An empty row is hidden, with
/// whatever else is drawn in it.
///
/// Call it whenever a button in a row was shown or hidden.
void closeGaps(Clip& around);
