// How often memory was asked for since the program started: a frame should not do it at all.
#pragma once
#include <cstdint>

std::int64_t CountAllocations();
