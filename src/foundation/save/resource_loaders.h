// Resource loaders: level packs, word lists and tables, most of them packed with Brotli.
//
// Names are those of platform/store/resources.h, such as "118_RINGSORT/levels_all_1". Whatever is missing or
// damaged throws.
#pragma once
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/save/bit_stream.h"
#include "foundation/save/json.h"
#include "platform/store/resources.h"

namespace lumidor {

Bytes LoadBytes(std::string_view filename);

std::string LoadFromBrotliFile(std::string_view filename);
BitReader LoadFromBrotliFileToBitReader(std::string_view filename);
BinaryReader LoadFromBrotliFileToBinaryReader(std::string_view filename);
// For packs that hold many small ones.
BinaryReader LoadFromBrotliCompressedBytesToBinaryReader(std::span<const std::uint8_t> buffer);

std::string LoadResource(std::string_view filename, bool isCompressed);
// The lines of a text. A line feed at the end gives a last, empty line.
std::vector<std::string> LoadFile(std::string_view filename, bool isCompressed);
// Cells without the blanks around them; quotes mean nothing.
std::vector<std::vector<std::string>> LoadCsv(std::string_view filename);

template<class T>
T LoadFromJsonFile(std::string_view filename, bool isCompressed)
{
    return FromJson<T>(LoadResource(filename, isCompressed));
}

// A packed resource whose type reads itself:  explicit Book(BitReader&).  Null when there is none.
template<class T>
std::unique_ptr<T> LoadScriptableAsset(std::string_view filename)
{
    if (!Resources::Has(filename)) return nullptr;
    BitReader reader = LoadFromBrotliFileToBitReader(filename);
    return std::make_unique<T>(reader);
}

}  // namespace lumidor
