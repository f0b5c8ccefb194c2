#include "platform/draw/asset_file.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

namespace lumidor {

AssetFile::AssetFile(const std::string& path, std::string_view format)
{
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) throw std::runtime_error("missing: " + path);
    struct stat facts {};
    void* start = MAP_FAILED;
    if (fstat(file, &facts) == 0 && facts.st_size > 0)
        start = mmap(nullptr, std::size_t(facts.st_size), PROT_READ, MAP_PRIVATE, file, 0);
    close(file);
    if (start == MAP_FAILED) throw std::runtime_error("can't be read: " + path);
    all_ = {static_cast<const std::uint8_t*>(start), std::size_t(facts.st_size)};
    if (all_.size() >= format.size() && TakeText(format.size()) == format) return;
    munmap(start, all_.size());
    throw std::runtime_error("not of the format " + std::string(format) + ": " + path);
}

AssetFile::~AssetFile()
{
    munmap(const_cast<std::uint8_t*>(all_.data()), all_.size());
}

AssetFile::Bytes AssetFile::TakeBytes(std::size_t length)
{
    if (at_ > all_.size() || length > all_.size() - at_)
        throw std::runtime_error("an asset file ends too soon");
    at_ += length;
    return all_.subspan(at_ - length, length);
}

std::string_view AssetFile::TakeText(std::size_t length)
{
    return {reinterpret_cast<const char*>(TakeBytes(length).data()), length};
}

}  // namespace lumidor
