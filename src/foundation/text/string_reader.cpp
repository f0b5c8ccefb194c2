/*
 * Cuts pieces off a text by moving one cursor, which the single-character reads share. Both
 * separator reads go through TryReadToSeparator, which falls back on ReadToEnd.
 */
#include "foundation/text/string_reader.h"

#include <algorithm>

namespace lumidor {

std::string MyStringReader::ReadToEnd()
{
    // A ReadChar that threw has still advanced the cursor past the end, where substr would throw
    // too.
    std::size_t from = std::min(position_, text_.size());
    position_ = text_.size();
    return text_.substr(from);
}

std::string MyStringReader::ReadToSeparator(char separator, bool consumeSeparator)
{
    std::string result;
    TryReadToSeparator(result, separator, consumeSeparator);
    return result;
}

bool MyStringReader::TryReadToSeparator(std::string& result, char separator, bool consumeSeparator)
{
    std::size_t end = text_.find(separator, position_);
    if (end == text_.npos) {
        result = ReadToEnd();
        return false;
    }
    result = text_.substr(position_, end - position_);
    // Unconsumed, the separator is the next character to be read.
    position_ = end + consumeSeparator;
    return true;
}

}  // namespace lumidor
