/*
 * Normalises floats before they are mixed, and hashes text as a run of four-byte words followed by
 * a final scramble.
 */
#include "foundation/hashes.h"

#include <bit>
#include <cmath>
#include <cstring>

namespace lumidor {

void Hash64Gen::Add(float value)
{
    // Both zeros count as one number, and so do all kinds of NaN.
    if (value == 0)
        Mix(0);
    else
        Mix(std::isnan(value) ? 0x7F80'0000 : std::bit_cast<std::int32_t>(value));
}

void MurmurHash2::Add(std::uint32_t k)
{
    k *= m;
    k ^= k >> 24;
    k *= m;
    h_ = h_ * m ^ k;
}

std::uint32_t MurmurHash2::ToHashCode() const
{
    std::uint32_t x = h_ ^ h_ >> 13;
    x *= m;
    return x ^ x >> 15;
}

std::uint32_t MurmurHash2::ComputeHash(std::string_view text)
{
    MurmurHash2 hash(0);
    while (!text.empty()) {
        std::uint32_t word = 0;
        std::size_t length = std::min<std::size_t>(text.size(), 4);
        std::memcpy(&word, text.data(), length);
        // The last one to three bytes are padded with zeros and skipped when all are zero: "abcd"
        // followed by one zero byte hashes like "abcd".
        if (length == 4 || word != 0) hash.Add(word);
        text.remove_prefix(length);
    }
    return hash.ToHashCode();
}

}  // namespace lumidor
