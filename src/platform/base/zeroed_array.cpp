#include "platform/base/zeroed_array.h"

#include <sys/mman.h>

#include <algorithm>
#include <new>

namespace lumidor {
namespace {

// A system that doesn't take the advice given here is only slower.
std::byte* Map(std::size_t bytes)
{
    void* start = mmap(nullptr, bytes, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
    if (start == MAP_FAILED) throw std::bad_alloc();
    madvise(start, bytes, MADV_HUGEPAGE);
    return static_cast<std::byte*>(start);
}

}  // namespace

ZeroedPages::ZeroedPages(std::size_t bytes) : pages_(Map(bytes), Unmap{bytes}) {}

void ZeroedPages::Unmap::operator()(std::byte* start) const
{
    munmap(start, bytes);
}

// In steps, because no other thread can map memory during one.
void ZeroedPages::Populate() const
{
    constexpr std::size_t step = 2 << 20;
    for (std::size_t done = 0; done < ByteCount(); done += step)
        madvise(pages_.get() + done, std::min(step, ByteCount() - done), MADV_POPULATE_WRITE);
}

}  // namespace lumidor
