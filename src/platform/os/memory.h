// Handing memory back to the system.
#pragma once
#include <cstdint>
#include <span>

namespace lumidor {

// Of a file that is mapped read-only: its pages come back when they are looked at again.
void ReleasePages(std::span<const std::uint8_t> mapped);
// What has been freed, but is still kept by the allocator. Worth it after something large has ended.
void ReleaseFreeMemory();
// From now on large blocks, such as a software driver's textures, go back as soon as they are freed.
void ReleaseLargeBlocksAtOnce();

}  // namespace lumidor
