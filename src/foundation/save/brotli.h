// Brotli compression and decompression.
#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "foundation/save/binary_stream.h"

namespace lumidor {

// Throws std::runtime_error when the bytes aren't one whole Brotli stream.
Bytes BrotliUnpack(std::span<const std::uint8_t> packed);

// For the build's tools.
Bytes BrotliPack(std::span<const std::uint8_t> bytes);
// Makes or replaces the file, and makes its folder.
void SaveToBrotliFile(const std::string& filename, std::span<const std::uint8_t> bytes);
void SaveToBrotliFile(const std::string& filename, std::string_view text);

}  // namespace lumidor
