/*
 * Loads named resources whole and hands them on as text, lines, table cells or binary readers. The
 * loaders by name all go through LoadBytes, whose exception for a missing resource passes through
 * them to the caller; the packed ones then run BrotliUnpack on the result. Their timers live until
 * the function returns, so they cover loading, unpacking and building the result.
 */
#include "foundation/save/resource_loaders.h"

#include <stdexcept>

#include "foundation/log/timed_log.h"
#include "foundation/save/brotli.h"
#include "foundation/text/format.h"
#include "foundation/text/texts.h"

namespace lumidor {
namespace {

// Copies byte for byte without decoding, so carriage returns or a byte order mark stay in the
// text.
std::string TextOfBytes(const Bytes& bytes)
{
    return std::string(bytes.begin(), bytes.end());
}

}  // namespace

Bytes LoadBytes(std::string_view filename)
{
    auto bytes = Resources::Load(filename);
    if (!bytes) throw std::runtime_error("There is no resource " + std::string(filename));
    // Moves the bytes out of the optional, which saves copying a whole level pack.
    return *std::move(bytes);
}

std::string LoadFromBrotliFile(std::string_view filename)
{
    DisposableTimer timer(Format("LoadFromBrotliFile({0})", filename));
    return TextOfBytes(BrotliUnpack(LoadBytes(filename)));
}

BitReader LoadFromBrotliFileToBitReader(std::string_view filename)
{
    DisposableTimer timer(Format("LoadFromBrotliFileToBitReader({0})", filename));
    return BitReader(BrotliUnpack(LoadBytes(filename)));
}

BinaryReader LoadFromBrotliFileToBinaryReader(std::string_view filename)
{
    DisposableTimer timer(Format("LoadFromBrotliFileToBinaryReader({0})", filename));
    return BinaryReader(BrotliUnpack(LoadBytes(filename)));
}

BinaryReader LoadFromBrotliCompressedBytesToBinaryReader(std::span<const std::uint8_t> buffer)
{
    DisposableTimer timer("LoadFromBrotliCompressedBytesToBinaryReader()");
    return BinaryReader(BrotliUnpack(buffer));
}

// The caller must know how the resource is stored; nothing here detects packing.
std::string LoadResource(std::string_view filename, bool isCompressed)
{
    return isCompressed ? LoadFromBrotliFile(filename) : TextOfBytes(LoadBytes(filename));
}

std::vector<std::string> LoadFile(std::string_view filename, bool isCompressed)
{
    return Split(LoadResource(filename, isCompressed), '\n');
}

// Each line becomes a row, so a line feed at the end of the file adds one more row for the empty
// last line. The line "a, b" gives the cells "a" and "b".
std::vector<std::vector<std::string>> LoadCsv(std::string_view filename)
{
    std::vector<std::vector<std::string>> rows;
    for (auto& line : LoadFile(filename, false)) {
        auto& cells = rows.emplace_back(Split(line, ','));
        for (auto& cell : cells) cell = Trimmed(cell);
    }
    return rows;
}

}  // namespace lumidor
