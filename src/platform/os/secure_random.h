// Random bytes that nobody can predict.
#pragma once
#include <cstdint>
#include <span>

namespace lumidor {

// From the system's cryptographically strong source. In scripted runs they follow the seed instead.
void FillWithSecureRandom(std::span<std::uint8_t> bytes);

}  // namespace lumidor
