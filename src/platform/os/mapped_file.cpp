/*
 * Maps a whole file into memory for reading; if it can't be opened or mapped, or is empty, the
 * bytes stay empty.
 */
#include "platform/os/mapped_file.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

namespace lumidor {

MappedFile::MappedFile(const std::string& path)
{
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return;
    struct stat facts {};
    auto size = fstat(file, &facts) == 0 ? std::size_t(facts.st_size) : 0;
    // mmap refuses a length of 0.
    void* start = size > 0 ? mmap(nullptr, size, PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
    // The mapping outlives the descriptor.
    close(file);
    if (start != MAP_FAILED) bytes_ = {static_cast<std::uint8_t*>(start), size};
}

MappedFile::~MappedFile()
{
    if (!bytes_.empty()) munmap(bytes_.data(), bytes_.size());
}

void MappedFile::ReleasePages() const
{
    // The addresses stay valid; the next access reads the pages from the file again.
    if (!bytes_.empty()) madvise(bytes_.data(), bytes_.size(), MADV_DONTNEED);
}

}  // namespace lumidor
