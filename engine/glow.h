#pragma once
#include <QRgb>

/// The glow around what the player has chosen, pressed, placed correctly or won: brass, like the interface.
inline constexpr QRgb brassGlow = 0xf2ca7f;
