#pragma once

class Clip;
class Shell;

/// Slides `strip` down from the upper edge until its y is `to`, and back up after `staying` milliseconds.
void comeDown(Clip& strip, double to, int staying);

/// Shows for a moment that signing in or out, or loading the online copy, has worked.
void ShowNotiPop(Shell& shell);
