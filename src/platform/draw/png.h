// Writes pictures as PNG files.
#pragma once
#include <string>

namespace lumidor {

class Texture;

// Without its alpha. Throws when the file can't be written.
void WritePng(const std::string& file, const Texture& picture);

}  // namespace lumidor
