// A file that the build made, read from front to back without copying.
#pragma once
#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <string_view>

#include "platform/os/mapped_file.h"

namespace lumidor {

class AssetFile {
public:
    using Bytes = std::span<const std::uint8_t>;

    // Throws when there is no such file, or when it doesn't begin with the four letters of its format.
    AssetFile(const std::string& path, std::string_view format);
    void ReleasePages() const { file_.ReleasePages(); }

    // Each of these reads on from where the last one ended, and throws beyond the file's end.
    template<class T>
    T Take()
    {
        T value;
        std::memcpy(&value, TakeBytes(sizeof value).data(), sizeof value);
        return value;
    }
    std::string_view TakeText(std::size_t length);
    Bytes TakeBytes(std::size_t length);
    void Align(std::size_t step) { at_ = (at_ + step - 1) / step * step; }

private:
    MappedFile file_;
    Bytes all_ = file_.Bytes();
    std::size_t at_ = 0;
};

}  // namespace lumidor
