/*
 * Appends characters, texts and raw bytes to a growing buffer and reads them back in the same
 * order. Characters are stored as UTF-8 and texts behind a length of variable size.
 */
#include "foundation/save/binary_stream.h"

namespace lumidor {

void BinaryWriter::WriteBytes(std::span<const std::uint8_t> bytes)
{
    // No length is stored: the reader must know the count for ReadBytes.
    data_.insert(data_.end(), bytes.begin(), bytes.end());
}

void BinaryWriter::WriteChar(char32_t value)
{
    if (value < 0x80) return WriteByte(std::uint8_t(value));
    int following = value < 0x800 ? 1 : value < 0x10000 ? 2 : 3;
    // The shift leaves the lead marker in the low byte: C0, E0 or F0 for one, two or three
    // following bytes. U+20AC becomes E2 82 AC.
    WriteByte(std::uint8_t(0xFF80 >> following | value >> 6 * following));
    while (following-- > 0) WriteByte(std::uint8_t(0x80 | (value >> 6 * following & 0x3F)));
}

// The length comes first, seven bits a byte, lowest first; the top bit tells that more follow.
void BinaryWriter::WriteText(std::string_view value)
{
    std::size_t length = value.size();
    // A length of 300 is written as AC 02, and an empty text as a single 0.
    for (; length >= 0x80; length >>= 7) WriteByte(std::uint8_t(length | 0x80));
    WriteByte(std::uint8_t(length));
    data_.insert(data_.end(), value.begin(), value.end());
}

char32_t BinaryReader::ReadChar()
{
    std::uint8_t first = ReadByte();
    if (first < 0x80) return first;
    int following = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    // The shift binds first, so the mask keeps the 5, 4 or 3 value bits of the lead byte.
    char32_t value = first & 0x3F >> following;
    while (following-- > 0) value = value << 6 | (ReadByte() & 0x3F);
    return value;
}

std::string BinaryReader::ReadText()
{
    std::size_t length = 0;
    std::uint8_t part = 0x80;
    for (int shift = 0; part & 0x80; shift += 7) {
        // Five bytes are the most a length may take; a sixth throws.
        if (shift > 28) throw std::runtime_error("Damaged length of a text");
        part = ReadByte();
        length |= std::size_t(part & 0x7F) << shift;
    }
    auto* text = Advance(length);
    return std::string(text, text + length);
}

Bytes BinaryReader::ReadBytes(std::size_t count)
{
    auto* bytes = Advance(count);
    return Bytes(bytes, bytes + count);
}

}  // namespace lumidor
