// A file mapped read-only into memory: only what is looked at is read from the disk.
#pragma once
#include <cstdint>
#include <span>
#include <string>

namespace lumidor {

class MappedFile {
public:
    explicit MappedFile(const std::string& path);  // without bytes when it is missing or can't be read
    MappedFile(const MappedFile&) = delete;
    ~MappedFile();

    std::span<const std::uint8_t> Bytes() const { return bytes_; }
    // Takes what was read out of the process's memory. It comes back when it is looked at again.
    void ReleasePages() const;

private:
    std::span<std::uint8_t> bytes_;
};

}  // namespace lumidor
