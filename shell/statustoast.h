#pragma once

class Clip;
class Shell;

/// Slides `strip` down from the upper edge until its y is `to`, and back up after `staying` milliseconds.
void comeDown(Clip& strip, double to, int staying);

/// Shows that an online service has done what the player wanted.
void ShowNotiPop(Shell& shell);
