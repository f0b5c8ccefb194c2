// The app's colours. A screen takes its colours from here and defines its own only where it has to.
#pragma once
#include "platform/base/color.h"

namespace lumidor::Palette {

constexpr Tint Pair(std::uint32_t light, std::uint32_t dark)
{
    return {Color::Hex(light), Color::Hex(dark)};
}

inline constexpr Tint paper = Pair(0xF4F1EA, 0x191B27);
inline constexpr Tint card = Pair(0xFFFFFF, 0x272A3A);
inline constexpr Tint ink = Pair(0x2B2D42, 0xF2F0EB);
inline constexpr Tint softInk = Pair(0x666980, 0x9B9EB5);
inline constexpr Tint line = Pair(0xE5E0D5, 0x383C50);
inline constexpr Tint well = Pair(0xE1DACB, 0x20222F);
inline constexpr Tint wellLight = Pair(0xF9F7F1, 0x2E3244);
inline constexpr Tint emptyCell = Pair(0xD5CCBA, 0x3D425A);  // of a board on paper
inline constexpr Tint quiet = Pair(0xEAE5DA, 0x383C50);      // bars and quiet buttons
inline constexpr Tint veil = {Color::Hex(0x2B2D42, 0.62f), Color::Hex(0x0B0C13, 0.60f)};  // behind popups

inline constexpr Tint coral = Color::Hex(0xEF5D60);
inline constexpr Tint azure = Color::Hex(0x3F7FE0);
inline constexpr Tint leaf = Color::Hex(0x35A385);
inline constexpr Tint honey = Color::Hex(0xF2AE2E);
inline constexpr Tint plum = Color::Hex(0x8B5FD3);
inline constexpr Tint teal = Color::Hex(0x2A9DB5);
inline constexpr Tint honeyText = Pair(0xB0730C, 0xF2AE2E);  // honey is too pale for text in light mode
inline constexpr Tint white = Color{1, 1, 1};
inline constexpr Tint darkInk = Color::Hex(0x2B2D42);  // on accents, in both modes

// The face of round buttons, which lie on any background.
inline constexpr Tint disc = {white.light, white.dark.WithAlpha(0.16f)};

// Backgrounds of whole games, deep enough for white text.
inline constexpr Tint coralGround = Pair(0xCB3A43, 0x6A2F3A);
inline constexpr Tint azureGround = Pair(0x336BCB, 0x1C3964);
inline constexpr Tint leafGround = Pair(0x237A62, 0x1D5145);
inline constexpr Tint plumGround = Pair(0x7D51C6, 0x3A2859);

// What can be read on an accent: white, but dark ink on yellow, orange and paler colours.
constexpr Color InkOn(Color ground)
{
    float brightness = 0.21f * ground.r + 0.72f * ground.g + 0.07f * ground.b;
    return brightness > 0.6f ? darkInk.light : white.light;
}

constexpr Tint InkOn(Tint ground)
{
    return {InkOn(ground.light), InkOn(ground.dark)};
}

}  // namespace lumidor::Palette
