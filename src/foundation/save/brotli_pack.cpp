/*
 * Compresses a whole block of bytes in one call, and can pass the result on to a file, which then
 * holds the bare Brotli stream without a header or a length.
 */
#include <brotli/encode.h>

#include <stdexcept>

#include "foundation/save/brotli.h"
#include "foundation/save/file_util.h"

namespace lumidor {

// The highest, 11, saves a few percent more, but then unpacking takes twice as long.
constexpr int quality = 9;

Bytes BrotliPack(std::span<const std::uint8_t> bytes)
{
    // Room for the worst case. The encoder takes size as the space available and overwrites it
    // with the length really used, to which the buffer is cut below.
    std::size_t size = BrotliEncoderMaxCompressedSize(bytes.size());
    Bytes packed(size);
    if (!BrotliEncoderCompress(quality, BROTLI_DEFAULT_WINDOW, BROTLI_MODE_GENERIC, bytes.size(),
                               bytes.data(), &size, packed.data()))
        throw std::runtime_error("Brotli can't pack " + std::to_string(bytes.size()) + " bytes");
    packed.resize(size);
    return packed;
}

void SaveToBrotliFile(const std::string& filename, std::span<const std::uint8_t> bytes)
{
    Bytes packed = BrotliPack(bytes);
    FileUtil::WriteAll(filename, std::string(packed.begin(), packed.end()));
}

void SaveToBrotliFile(const std::string& filename, std::string_view text)
{
    // The explicit span selects the overload for bytes; passing the text itself would call this
    // function again without end.
    SaveToBrotliFile(filename, std::span(reinterpret_cast<const std::uint8_t*>(text.data()), text.size()));
}

}  // namespace lumidor
