#include "platform/os/memory.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

namespace lumidor {

void ReleasePages(std::span<const std::uint8_t> mapped)
{
    auto start = reinterpret_cast<std::uintptr_t>(mapped.data());
    auto intoPage = start % std::uintptr_t(getpagesize());
    madvise(reinterpret_cast<void*>(start - intoPage), intoPage + mapped.size(), MADV_DONTNEED);
}

void ReleaseFreeMemory()
{
    malloc_trim(0);
}

// Left alone, the allocator raises both limits to the largest block that was ever freed.
void ReleaseLargeBlocksAtOnce()
{
    constexpr int large = 1 << 20;
    mallopt(M_MMAP_THRESHOLD, large);
    mallopt(M_TRIM_THRESHOLD, 2 * large);
}

}  // namespace lumidor
