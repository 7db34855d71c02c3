#pragma once

class Clip;
class Shell;

/// A strip comes down from the upper edge for a moment.
void comeDown(Clip& strip, double to, int staying);

/// What the player wanted of an online service is done.
void ShowNotiPop(Shell& shell);
