#include "platform/draw/png.h"

#include <array>

namespace lumidor {
namespace {

std::uint32_t Checksum(std::uint32_t sum, std::span<const std::uint8_t> bytes)
{
    static const auto table = [] {
        std::array<std::uint32_t, 256> made;
        for (std::uint32_t i = 0; i < 256; ++i) {
            std::uint32_t value = i;
            for (int bit = 0; bit < 8; ++bit) value = value >> 1 ^ (value & 1 ? 0xEDB88320 : 0);
            made[i] = value;
        }
        return made;
    }();
    for (std::uint8_t byte : bytes) sum = table[(sum ^ byte) & 255] ^ sum >> 8;
    return sum;
}

std::array<std::uint8_t, 4> BigEndian(std::uint32_t value)
{
    return {std::uint8_t(value >> 24), std::uint8_t(value >> 16), std::uint8_t(value >> 8),
            std::uint8_t(value)};
}

std::span<const std::uint8_t> AsBytes(const char* text, std::size_t length)
{
    return {reinterpret_cast<const std::uint8_t*>(text), length};
}

}  // namespace

PngWriter::PngWriter(const std::string& file, int width, int height)
    : out_(file, std::ios::binary), above_(std::size_t(width) * 3)
{
    out_.write("\x89PNG\r\n\x1A\n", 8);
    auto wide = BigEndian(std::uint32_t(width)), high = BigEndian(std::uint32_t(height));
    std::vector<std::uint8_t> header(wide.begin(), wide.end());
    header.insert(header.end(), high.begin(), high.end());
    for (std::uint8_t fact : {8, 2, 0, 0, 0}) header.push_back(fact);  // 8 bits each of red, green and blue
    WriteChunk("IHDR", header);
    packed_ = {0x78, 0x01};
    Bits(0b011, 3);  // one block with the fixed codes
}

void PngWriter::WriteChunk(const char* name, std::span<const std::uint8_t> content)
{
    auto write = [&](std::span<const std::uint8_t> bytes) {
        out_.write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
    };
    auto title = AsBytes(name, 4);
    write(BigEndian(std::uint32_t(content.size())));
    write(title);
    write(content);
    write(BigEndian(~Checksum(Checksum(~0u, title), content)));
}

void PngWriter::Add(std::span<const std::uint8_t> rows)
{
    constexpr std::uint8_t asDifference = 2;  // to the row above
    for (; !rows.empty(); rows = rows.subspan(above_.size())) {
        Deflate(asDifference);
        for (std::size_t i = 0; i < above_.size(); ++i) {
            Deflate(std::uint8_t(rows[i] - above_[i]));
            above_[i] = rows[i];
        }
    }
    WriteChunk("IDAT", packed_);
    packed_.clear();
}

bool PngWriter::Finish()
{
    EndRun();
    Code(0, 7);
    Bits(0, 7);  // fills up the last byte
    for (std::uint8_t byte : BigEndian(sumOfSums_ << 16 | sum_)) packed_.push_back(byte);
    WriteChunk("IDAT", packed_);
    WriteChunk("IEND", {});
    return bool(out_.flush());
}

void PngWriter::Deflate(std::uint8_t byte)
{
    sum_ += byte;
    if (sum_ >= 65521) sum_ -= 65521;
    sumOfSums_ += sum_;
    if (sumOfSums_ >= 65521) sumOfSums_ -= 65521;
    if (byte == last_) {
        ++run_;
        return;
    }
    EndRun();
    last_ = byte;
    Literal(byte);
}

void PngWriter::EndRun()
{
    constexpr std::size_t shortest = 3, longest = 258;
    while (run_ >= shortest) {
        std::size_t taken = std::min(run_, longest);
        run_ -= taken;
        if (taken == longest) {
            Code(0xC5, 8);
        } else {
            // Lengths come in groups of four codes, each group with one more bit behind its codes.
            auto more = std::uint32_t(taken - shortest);
            int extra = 0;
            while (more >= 8u << extra) ++extra;
            std::uint32_t code = std::uint32_t(extra) * 4 + (more >> extra);
            code < 23 ? Code(code + 1, 7) : Code(0xC0 + code - 23, 8);
            Bits(more & ((1u << extra) - 1), extra);
        }
        Code(0, 5);  // the byte just before
    }
    for (; run_ > 0; --run_) Literal(std::uint8_t(last_));
}

void PngWriter::Literal(std::uint8_t byte)
{
    byte < 144 ? Code(0x30u + byte, 8) : Code(0x190u + byte - 144, 9);
}

void PngWriter::Bits(std::uint32_t value, int count)
{
    held_ |= std::uint64_t(value) << heldCount_;
    for (heldCount_ += count; heldCount_ >= 8; heldCount_ -= 8, held_ >>= 8)
        packed_.push_back(std::uint8_t(held_));
}

// Codes go with their highest bit first.
void PngWriter::Code(std::uint32_t code, int length)
{
    std::uint32_t turned = 0;
    for (int i = 0; i < length; ++i) turned |= (code >> i & 1) << (length - 1 - i);
    Bits(turned, length);
}

}  // namespace lumidor
