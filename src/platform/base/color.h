// Colours, and the pair of colours that something has in light and in dark mode.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace lumidor {

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    constexpr Color() = default;
    constexpr Color(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}
    // 0xRRGGBB, as a designer writes it.
    static constexpr Color Hex(std::uint32_t rgb, float alpha = 1)
    {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha};
    }
    // "RRGGBB" or "#RRGGBB", with or without two digits of alpha; white when it is anything else.
    static Color Parse(std::string_view text);
    std::string ToHex() const;  // "RRGGBB"

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr Color Mixed(const Color& o, float share) const
    {
        return {r + (o.r - r) * share, g + (o.g - g) * share, b + (o.b - b) * share, a + (o.a - a) * share};
    }
    friend constexpr bool operator==(const Color&, const Color&) = default;
};

// What a widget is painted with. The drawing picks the side that fits the current mode, so a screen that
// names its tints follows the mode by itself.
struct Tint {
    Color light, dark;

    constexpr Tint() = default;
    constexpr Tint(Color both) : light(both), dark(both) {}
    constexpr Tint(Color light, Color dark) : light(light), dark(dark) {}
    constexpr Color In(bool darkMode) const { return darkMode ? dark : light; }
    constexpr Tint WithAlpha(float alpha) const { return {light.WithAlpha(alpha), dark.WithAlpha(alpha)}; }
    // A tone darker (share > 0), for lower edges; lighter when below 0.
    constexpr Tint Shaded(float share) const
    {
        Color to = share > 0 ? Color{0, 0, 0} : Color{1, 1, 1};
        float by = share > 0 ? share : -share;
        return {light.Mixed(to.WithAlpha(light.a), by), dark.Mixed(to.WithAlpha(dark.a), by)};
    }
    friend constexpr bool operator==(const Tint&, const Tint&) = default;
};

}  // namespace lumidor
