// Writes pictures as PNG files.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace lumidor {

// Rows from the top, three bytes (red, green, blue) for each pixel. False when the file can't be written.
bool WritePng(const std::string& file, int width, int height, const std::vector<std::uint8_t>& pixels);

}  // namespace lumidor
