#pragma once
#include <QRgb>

/// The glow around what the player has chosen, pressed, put right or won: the brass colour of the interface.
inline constexpr QRgb brassGlow = 0xf2ca7f;
