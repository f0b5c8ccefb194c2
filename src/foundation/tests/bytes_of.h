// A text as bytes.
#pragma once
#include <string_view>

#include "foundation/save/binary_stream.h"

namespace lumidor {

inline Bytes BytesOf(std::string_view text)
{
    return Bytes(text.begin(), text.end());
}

}  // namespace lumidor
