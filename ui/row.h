#pragma once

class Clip;

/// Closes the gaps that hidden buttons leave in the rows inside a clip. A row is a clip called `row` or
/// `…Row`, and its buttons are beside or below each other. The visible ones are centred, at the same
/// distances as in the picture. In `…RowLeft` and `…RowRight` they close up towards that end. An empty row is
/// hidden, with everything else drawn in it.
///
/// Call this whenever a button in a row was shown or hidden.
void closeGaps(Clip& around);
