#include "platform/draw/png.h"

#include <array>
#include <fstream>

namespace lumidor {
namespace {

using Bytes = std::vector<std::uint8_t>;

// The simplest deflate stream that is worth having: one block with the fixed codes, in which only runs of the
// same byte are shortened. Rows are stored as differences to the row above, so flat pictures are mostly runs.
class Deflater {
public:
    Bytes bytes;

    explicit Deflater(const Bytes& input)
    {
        bytes = {0x78, 0x01};
        Bits(0b011, 3);  // the last block, fixed codes
        for (std::size_t i = 0; i < input.size();) {
            Literal(input[i]);
            std::size_t end = i + 1;
            while (end < input.size() && input[end] == input[i]) ++end;
            Run(end - i - 1, input[i]);
            i = end;
        }
        Code(0, 7);
        Bits(0, 7);  // fills up the last byte
        std::uint32_t a = 1, b = 0;
        for (std::uint8_t byte : input) {
            a = (a + byte) % 65521;
            b = (b + a) % 65521;
        }
        for (std::uint32_t part : {b >> 8, b, a >> 8, a}) bytes.push_back(std::uint8_t(part));
    }

private:
    void Bits(std::uint32_t value, int count)
    {
        held_ |= std::uint64_t(value) << heldCount_;
        for (heldCount_ += count; heldCount_ >= 8; heldCount_ -= 8, held_ >>= 8)
            bytes.push_back(std::uint8_t(held_));
    }

    // Huffman codes go with their highest bit first.
    void Code(std::uint32_t code, int length)
    {
        std::uint32_t turned = 0;
        for (int i = 0; i < length; ++i) turned |= (code >> i & 1) << (length - 1 - i);
        Bits(turned, length);
    }

    void Literal(std::uint8_t byte) { byte < 144 ? Code(0x30u + byte, 8) : Code(0x190u + byte - 144, 9); }

    void Run(std::size_t length, std::uint8_t byte)
    {
        constexpr std::size_t longest = 258;
        while (length >= 3) {
            std::size_t taken = std::min(length, longest);
            if (taken == longest) {
                Code(0xC5, 8);
            } else {
                // Lengths come in groups of four codes, each group with one more bit behind its codes.
                int extra = 0;
                while (taken - 3 >= std::size_t(8) << extra) ++extra;
                auto code = std::uint32_t(extra * 4 + int((taken - 3) >> extra));
                code < 23 ? Code(code + 1, 7) : Code(0xC0 + code - 23, 8);
                Bits(std::uint32_t(taken - 3) & ((1u << extra) - 1), extra);
            }
            Code(0, 5);  // of the byte just before
            length -= taken;
        }
        while (length-- > 0) Literal(byte);
    }

    std::uint64_t held_ = 0;
    int heldCount_ = 0;
};

std::uint32_t Checksum(const Bytes& bytes)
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
    std::uint32_t sum = ~0u;
    for (std::uint8_t byte : bytes) sum = table[(sum ^ byte) & 255] ^ sum >> 8;
    return ~sum;
}

void AppendNumber(Bytes& bytes, std::uint32_t value)
{
    for (int shift = 24; shift >= 0; shift -= 8) bytes.push_back(std::uint8_t(value >> shift));
}

void WriteChunk(std::ofstream& out, const char* name, const Bytes& content)
{
    Bytes length, named(name, name + 4), sum;
    AppendNumber(length, std::uint32_t(content.size()));
    named.insert(named.end(), content.begin(), content.end());
    AppendNumber(sum, Checksum(named));
    for (auto* part : {&length, &named, &sum})
        out.write(reinterpret_cast<const char*>(part->data()), std::streamsize(part->size()));
}

}  // namespace

bool WritePng(const std::string& file, int width, int height, const Bytes& pixels)
{
    Bytes header;
    AppendNumber(header, std::uint32_t(width));
    AppendNumber(header, std::uint32_t(height));
    for (std::uint8_t fact : {8, 2, 0, 0, 0}) header.push_back(fact);  // 8 bits each of red, green and blue

    std::size_t row = std::size_t(width) * 3;
    Bytes rows;
    rows.reserve((row + 1) * std::size_t(height));
    for (std::size_t y = 0; y < std::size_t(height); ++y) {
        const std::uint8_t* here = &pixels[y * row];
        rows.push_back(y > 0 ? 2 : 0);  // 2: differences to the row above
        for (std::size_t x = 0; x < row; ++x)
            rows.push_back(std::uint8_t(here[x] - (y > 0 ? here[x - row] : 0)));
    }

    std::ofstream out(file, std::ios::binary);
    out.write("\x89PNG\r\n\x1A\n", 8);
    WriteChunk(out, "IHDR", header);
    WriteChunk(out, "IDAT", Deflater(rows).bytes);
    WriteChunk(out, "IEND", {});
    return bool(out.flush());
}

}  // namespace lumidor
