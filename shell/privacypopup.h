#pragma once

class Shell;

/// Tells the player what the game sends, and to whom: no more than this build does.
void ShowPrivacyPop(Shell& shell);
