// Base64 encoding of bytes and numbers.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "foundation/save/binary_stream.h"

namespace lumidor {

struct Base64 {
    static constexpr std::string_view base64Chars =
        "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

    // The usual form, padded with "=".
    static std::string Encode(const Bytes& bytes);
    // Throws std::invalid_argument for anything but that form.
    static Bytes Decode(std::string_view text);

    // A number below 2^30 as five characters, highest first.
    static std::string UIntToBase64String(std::uint32_t value);
    static std::uint32_t Base64ToUInt32(std::string_view text);
};

}  // namespace lumidor
