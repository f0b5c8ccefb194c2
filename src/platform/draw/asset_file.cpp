/*
 * Walks a mapped file with one position, which each read checks and then advances; the bytes and
 * texts handed out point into the mapping.
 */
#include "platform/draw/asset_file.h"

namespace lumidor {

AssetFile::AssetFile(const std::string& path, std::string_view format) : file_(path)
{
    if (all_.empty()) throw std::runtime_error("missing or unreadable: " + path);
    if (all_.size() < format.size() || TakeText(format.size()) != format)
        throw std::runtime_error("not of the format " + std::string(format) + ": " + path);
}

AssetFile::Bytes AssetFile::TakeBytes(std::size_t length)
{
    // Compared by subtraction, as a sum could overflow; Align may already have moved the position
    // past the end.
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
