// A text measured in em, ready to be broken into lines of any width.
#pragma once
#include <string_view>
#include <vector>

#include "platform/base/math.h"
#include "platform/draw/markup.h"

namespace lumidor {

struct Glyph;
struct TextStyle;

class Paragraph {
public:
    struct Placed {
        const Glyph* glyph = nullptr;  // none for the end of a line
        float advance = 0, inset = 0;
    };
    struct Line {
        std::size_t first = 0, end = 0, next = 0;  // letters; `next` begins the next line
        float width = 0;
        float down = 0;  // from the first baseline
    };
    MarkedText text;
    std::vector<Placed> placed;  // by letter

    Paragraph(std::string_view source, const TextStyle& style);

    // Into lines no wider than `width`, or only where the text itself breaks when that is 0. A word that is
    // wider stands out, unless it may be cut.
    void Break(float width, bool cuts, std::vector<Line>& lines) const;
    Vec2 SizeOf(const std::vector<Line>& lines) const;
    float Rise(const Line& line) const;  // from its baseline to its upper edge
    const Mark& MarkOf(std::size_t letter) const { return text.marks[text.letters[letter].mark]; }

private:
    Line TakeLine(std::size_t first, float width, bool cuts) const;
    float Largest(const Line& line) const;
    float Pitch(const Line& above, const Line& below) const;
    float lineHeight_;
};

}  // namespace lumidor
