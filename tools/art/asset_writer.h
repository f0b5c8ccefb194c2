// Writes a file for the app: plain little-endian values one after the other.
#pragma once
#include <bit>
#include <cstddef>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>
#include <string_view>

// Collects the bytes of a file in memory, starting with the format text, and writes them out in
// one go; values are copied as they lie in memory, hence this check.
static_assert(std::endian::native == std::endian::little);

class AssetWriter {
public:
    explicit AssetWriter(std::string_view format) : bytes_(format) {}

    // The argument's type decides the size: an int takes four bytes, a char one.
    template<class T>
    void Put(T value)
    {
        bytes_.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
    template<class... T>
    void PutFloats(T... values)
    {
        (Put(float(values)), ...);
    }
    void PutText(std::string_view text) { bytes_ += text; }
    // Fills up with zero bytes to a multiple of step, which can't be 0: 13 bytes with step 4
    // become 16.
    void Align(std::size_t step) { bytes_.resize((bytes_.size() + step - 1) / step * step); }

    // The file appears whole or not at all.
    void Save(const std::filesystem::path& path) const
    {
        if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path());
        std::filesystem::path unfinished = path;
        unfinished += ".part";
        std::ofstream file(unfinished, std::ios::binary);
        // Flushed here so that a failed write throws before the rename.
        if (!file.write(bytes_.data(), std::streamsize(bytes_.size())).flush())
            throw std::runtime_error("can't write " + unfinished.string());
        std::filesystem::rename(unfinished, path);
    }

private:
    std::string bytes_;
};
