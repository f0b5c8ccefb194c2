// Writes pictures as PNG files.
#pragma once
#include <cstdint>
#include <fstream>
#include <span>
#include <string>
#include <vector>

namespace lumidor {

// Takes a picture row by row, so that a large one needs little memory.
class PngWriter {
public:
    PngWriter(const std::string& file, int width, int height);
    void Add(std::span<const std::uint8_t> rows);  // from the top; red, green and blue of each pixel
    bool Finish();                                 // false when something couldn't be written

private:
    void WriteChunk(const char* name, std::span<const std::uint8_t> content);

    // The simplest compression that is worth having: fixed codes, and only runs of the same byte are
    // shortened. Rows are stored as differences to the row above, so flat pictures are mostly runs.
    void Deflate(std::uint8_t byte);
    void EndRun();
    void Bits(std::uint32_t value, int count);
    void Code(std::uint32_t code, int length);
    void Literal(std::uint8_t byte);

    std::ofstream out_;
    std::vector<std::uint8_t> packed_, above_;
    std::uint64_t held_ = 0;  // bits that don't fill a byte yet
    int heldCount_ = 0;
    std::size_t run_ = 0;  // how often the last byte came again
    int last_ = -1;
    std::uint32_t sum_ = 1, sumOfSums_ = 0;
};

}  // namespace lumidor
