// A cursor over a text, for parsers. Reading past the end throws std::out_of_range.
#pragma once
#include <string>

namespace lumidor {

class MyStringReader {
public:
    explicit MyStringReader(std::string text) : text_(std::move(text)) {}

    char ReadChar() { return text_.at(position_++); }
    char PeekChar() const { return text_.at(position_); }
    char Read() { return ReadChar(); }
    char Peek() const { return PeekChar(); }
    bool Finished() const { return position_ >= text_.size(); }

    std::string ReadToEnd();
    // The text up to the separator, or up to the end when there is none.
    std::string ReadToSeparator(char separator, bool consumeSeparator);
    // The same, and tells whether there was a separator.
    bool TryReadToSeparator(std::string& result, char separator, bool consumeSeparator);

private:
    std::string text_;
    std::size_t position_ = 0;
};

}  // namespace lumidor
