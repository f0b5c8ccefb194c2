/*
 * Turns hex text into colour parts from 0 to 1 and back; alpha is read but not written.
 */
#include "platform/base/color.h"

#include <charconv>
#include <cmath>
#include <cstdio>

namespace lumidor {

Color Color::Parse(std::string_view text)
{
    if (text.starts_with('#')) text.remove_prefix(1);
    std::uint32_t value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    // Parsing stops at the first character that is no hex digit, so "12G456" ends early and is
    // refused here.
    if (error != std::errc{} || end != text.data() + text.size()) return {};
    if (text.size() == 6) return Hex(value);
    if (text.size() == 8) return Hex(value >> 8, float(value & 255) / 255);
    return {};
}

std::string Color::ToHex() const
{
    auto byte = [](float v) { return int(std::nearbyint(std::fmin(std::fmax(v, 0.f), 1.f) * 255)); };
    char text[7];
    std::snprintf(text, sizeof text, "%02X%02X%02X", byte(r), byte(g), byte(b));
    return text;
}

}  // namespace lumidor
