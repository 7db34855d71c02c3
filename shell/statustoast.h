#pragma once

class Clip;
class Shell;

/// Slides a strip down from the upper edge until its y is `to`, and back after `staying` milliseconds.
void comeDown(Clip& strip, double to, int staying);

/// Shows that an online service has done what the player wanted.
void ShowNotiPop(Shell& shell);
