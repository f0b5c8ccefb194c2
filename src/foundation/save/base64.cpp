/*
 * Converts bytes to padded Base64 text and back, and numbers to and from five characters. Both
 * directions rest on base64Chars: encoding indexes it and ValueOf searches it, so a character's
 * place is its value, and a character without a place throws.
 */
#include "foundation/save/base64.h"

#include <stdexcept>

#include "foundation/text/format.h"

namespace lumidor {
namespace {

std::uint32_t ValueOf(char c)
{
    auto value = Base64::base64Chars.find(c);
    if (value == std::string_view::npos)
        throw std::invalid_argument(Format("Invalid base-64 character:{0} ({1})", c, int(std::uint8_t(c))));
    return std::uint32_t(value);
}

}  // namespace

std::string Base64::Encode(const Bytes& bytes)
{
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (std::size_t i = 0; i < bytes.size(); i += 3) {
        std::uint32_t three = bytes[i] << 16;
        if (i + 1 < bytes.size()) three |= bytes[i + 1] << 8;
        if (i + 2 < bytes.size()) three |= bytes[i + 2];
        for (int shift = 18; shift >= 0; shift -= 6) text += base64Chars[three >> shift & 63];
    }
    // Bytes missing from the last group counted as zeros, and their characters are now
    // overwritten. The single byte 0xFF gives 63, 48, 0, 0 and so "/w==". The outer % 3 leaves
    // full groups and empty input without padding.
    for (std::size_t i = 0; i < (3 - bytes.size() % 3) % 3; ++i) text[text.size() - 1 - i] = '=';
    return text;
}

Bytes Base64::Decode(std::string_view text)
{
    if (text.size() % 4 != 0) throw std::invalid_argument("Incomplete Base64 text");
    // At most two are removed, so a third "=" reaches ValueOf and throws.
    std::size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    text.remove_suffix(padding);

    Bytes bytes;
    bytes.reserve(text.size() * 3 / 4);
    std::uint32_t bits = 0;
    int pending = 0;
    for (char c : text) {
        bits = bits << 6 | ValueOf(c);
        pending += 6;
        if (pending < 8) continue;
        // After "/w" 12 bits are pending: the upper 8 become 0xFF, and the 4 left over are
        // dropped.
        pending -= 8;
        bytes.push_back(std::uint8_t(bits >> pending));
    }
    return bytes;
}

std::string Base64::UIntToBase64String(std::uint32_t value)
{
    std::string text;
    // 64 becomes "AAABA". Bits from 2^30 up are lost.
    for (int shift = 24; shift >= 0; shift -= 6) text += base64Chars[value >> shift & 63];
    return text;
}

std::uint32_t Base64::Base64ToUInt32(std::string_view text)
{
    if (text.size() < 5) throw std::out_of_range("A number takes five Base64 characters");
    std::uint32_t value = 0;
    for (char c : text.substr(0, 5)) value = value * 64 + ValueOf(c);
    return value;
}

}  // namespace lumidor
