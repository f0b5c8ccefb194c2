// Uncompressed resources that hold one object. Their writers are in file_util.h.
#pragma once
#include <optional>

#include "foundation/log/log.h"
#include "foundation/save/resource_loaders.h"

namespace lumidor {

// The type reads itself:  explicit Book(BinaryReader&).  Nothing when there is no such resource.
template<class T>
std::optional<T> LoadFromBinaryFile(std::string_view filename)
{
    if (!Resources::Has(filename)) return {};
    BinaryReader reader(LoadBytes(filename));
    return T(reader);
}

// A format that the app doesn't read.
template<class T>
T LoadFromMsgPackFile(std::string_view)
{
    Log::Warning("LoadFromMsgPackFile - MessagePack not enabled - doing nothing!");
    return T();
}

}  // namespace lumidor
