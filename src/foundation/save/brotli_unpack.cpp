/*
 * Unpacks a Brotli stream of unknown unpacked size, piece by piece, into a growing vector. The
 * loop runs as long as the decoder has more output; only afterwards is the last result judged, so
 * damaged or incomplete data yields an exception and no partial bytes.
 */
#include <brotli/decode.h>

#include <memory>
#include <stdexcept>
#include <string>

#include "foundation/save/brotli.h"

namespace lumidor {

Bytes BrotliUnpack(std::span<const std::uint8_t> packed)
{
    // Owned by a pointer that destroys it, so the decoder is also freed when one of the throws
    // below is taken.
    std::unique_ptr<BrotliDecoderState, decltype(&BrotliDecoderDestroyInstance)> decoder(
        BrotliDecoderCreateInstance(nullptr, nullptr, nullptr), BrotliDecoderDestroyInstance);

    Bytes bytes;
    const std::uint8_t* in = packed.data();
    std::size_t inLeft = packed.size(), outLeft = 0;
    auto result = BROTLI_DECODER_RESULT_NEEDS_MORE_OUTPUT;
    while (result == BROTLI_DECODER_RESULT_NEEDS_MORE_OUTPUT) {
        // The decoder hands out its own buffer, so that ours needn't be filled with zeros first.
        result = BrotliDecoderDecompressStream(decoder.get(), &inLeft, &in, &outLeft, nullptr, nullptr);
        // A size of 0 asks for all the output that is ready; the call replaces it with the number
        // of bytes handed out.
        std::size_t size = 0;
        auto* part = BrotliDecoderTakeOutput(decoder.get(), &size);
        // Copied at once, because the decoder's buffer is only valid until its next call.
        bytes.insert(bytes.end(), part, part + size);
    }
    if (result == BROTLI_DECODER_RESULT_ERROR)
        throw std::runtime_error(std::string("Damaged Brotli data: ") +
                                 BrotliDecoderErrorString(BrotliDecoderGetErrorCode(decoder.get())));
    // A stream cut short ends the loop by asking for more input; bytes behind a complete stream
    // remain in inLeft.
    if (result != BROTLI_DECODER_RESULT_SUCCESS || inLeft > 0)
        throw std::runtime_error("Brotli data with a wrong end");
    return bytes;
}

}  // namespace lumidor
