#pragma once

class Shell;

/// A strip comes down from the upper edge for a moment: what the player wanted of an online service is done.
void ShowNotiPop(Shell& shell);
