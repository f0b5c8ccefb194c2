// Parses the rich-text tags in a text into letters and the style of each.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/color.h"

namespace lumidor {

// How a stretch of letters differs from the text's own style.
struct Mark {
    float size = 1;        // share of the text's letter size
    float raise = 0;       // in em, upwards
    float lineHeight = 0;  // of the lines that begin with it; 0: the usual one
    bool bold = false, highlighted = false;
    std::optional<Color> color;
    int link = -1;
};

struct MarkedText {
    struct Letter {
        std::uint32_t code;
        std::uint32_t mark;
    };
    std::vector<Letter> letters;
    std::vector<Mark> marks;
    std::vector<std::string> links;

    // What is no known tag stays as it is written.
    static MarkedText Read(std::string_view text);
    std::string Plain() const;
};

}  // namespace lumidor
