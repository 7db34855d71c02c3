#pragma once
#include <QRgb>

/// The light round whatever the player has chosen, pressed, put right or won: the brass of the interface.
inline constexpr QRgb brassGlow = 0xf2ca7f;
