/*
 * Turns what a game's function writes into a block of bytes, hands those bytes to a reading
 * function, and converts them to and from Base64. Both ways of creating share Written, which turns
 * an exception into an empty result; they differ in the writer and in the size that gets logged.
 */
#include "foundation/save/binary_checkpoint.h"

#include "foundation/log/log.h"
#include "foundation/save/base64.h"
#include "foundation/text/format.h"

namespace lumidor {
namespace {

// What the function wrote, or nothing when it failed.
template<class Writer>
std::optional<Bytes> Written(const std::function<void(Writer&)>& writeAction)
{
    try {
        Writer writer;
        writeAction(writer);
        // An exception before this point discards the writer with all it holds, so a half-written
        // checkpoint is never returned.
        return writer.Finish();
    } catch (...) {
        Log::Exception();
        return {};
    }
}

}  // namespace

std::optional<BinaryCheckPoint> BinaryCheckPoint::CreateOfValues(
    const std::function<void(BinaryWriter&)>& writeAction)
{
    auto data = Written(writeAction);
    if (!data) return {};
    // Size is only reported: a larger checkpoint is still returned.
    if (data->size() > 512) Log::Warning(Format("Checkpoint written. size={0} bytes", data->size()));
    return BinaryCheckPoint(*std::move(data));
}

std::optional<BinaryCheckPoint> BinaryCheckPoint::CreateOfBits(
    const std::function<void(BitWriter&)>& writeAction)
{
    auto data = Written(writeAction);
    if (!data) return {};
    if (data->size() > 2048)
        Log::Error(Format("BinaryCheckpoint really large, size: {0} bytes!", data->size()));
    return BinaryCheckPoint(*std::move(data));
}

bool BinaryCheckPoint::Restore(const std::function<bool(BitReader&)>& readAction) const
{
    try {
        // Each call makes a new reader over the unchanged bytes. Changes the function made before
        // throwing are not undone here.
        BitReader reader(checkpointData_);
        return readAction(reader);
    } catch (...) {
        Log::Exception();
        return false;
    }
}

std::string BinaryCheckPoint::ToBase64String() const
{
    return Base64::Encode(checkpointData_);
}

BinaryCheckPoint BinaryCheckPoint::FromBase64String(std::string_view text)
{
    // Errors of Decode reach the caller unlogged. An empty text gives a checkpoint without bytes.
    return BinaryCheckPoint(Base64::Decode(text));
}

}  // namespace lumidor
