#include "platform/os/memory.h"

#include <malloc.h>

namespace lumidor {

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
