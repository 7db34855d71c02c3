#pragma once

class Shell;

/// Tells the player what this build sends, and to whom.
void ShowPrivacyPop(Shell& shell);
