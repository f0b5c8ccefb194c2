/*
 * Measures each letter once, then breaks the result into lines of any width without asking the
 * font again. The constructor fills the placed letters; Break calls TakeLine from where the line
 * before left off, and adds up the distances between baselines. SizeOf needs at least one line,
 * which Break gives even for an empty text.
 */
#include "platform/draw/paragraph.h"

#include "platform/draw/font.h"
#include "platform/draw/text.h"

namespace lumidor {
namespace {

constexpr float underLine = 0.15f;  // from a baseline to the lower edge of its line: centres capitals

}  // namespace

Paragraph::Paragraph(std::string_view source, const TextStyle& style)
    : text(MarkedText::Read(source)), placed(text.letters.size()), lineHeight_(style.lineHeight)
{
    auto& letters = text.letters;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        auto [letter, marking] = letters[i];
        if (letter == '\n') continue;
        auto& mark = text.marks[marking];
        auto& face = Font::House().Face(mark.bold || mark.highlighted || style.weight == Weight::Bold);
        auto* glyph = &face.Find(letter);
        float advance = glyph->advance, inset = 0;
        if (style.evenDigits && letter >= '0' && letter <= '9') {
            // Digits share one width and stand in its middle: a glyph of 0.5 in a width of 0.6 is
            // moved in by 0.05.
            advance = face.DigitWidth();
            inset = (advance - glyph->advance) / 2;
        } else if (i + 1 < letters.size() && letters[i + 1].mark == marking) {
            // Only within one mark, since across marks the next letter may have another face or
            // size.
            advance += face.Kerning(letter, letters[i + 1].code);
        }
        placed[i] = {glyph, advance * mark.size, inset * mark.size};
    }
}

void Paragraph::Break(float width, bool cuts, std::vector<Line>& lines) const
{
    lines.clear();
    float down = 0;
    for (std::size_t first = 0; first <= placed.size(); first = lines.back().next) {
        Line line = TakeLine(first, width, cuts);
        if (!lines.empty()) down += Pitch(lines.back(), line);
        line.down = down;
        lines.push_back(line);
    }
}

Paragraph::Line Paragraph::TakeLine(std::size_t first, float width, bool cuts) const
{
    Line tillSpace;  // the line as it is when it ends at its last space
    float pen = 0;
    for (std::size_t i = first; i < placed.size(); ++i) {
        auto letter = text.letters[i].code;
        float advance = placed[i].advance;
        if (letter == '\n') return {first, i, i + 1, pen};
        if (letter == ' ') {
            // Further spaces of a run only move the next line's start. Without i > first, a space
            // that begins the text would pass for one, as next is 0 at first.
            bool oneMore = tillSpace.next == i && i > first;
            if (!oneMore) tillSpace = {first, i, 0, pen};
            tillSpace.next = i + 1;
        } else if (width > 0 && pen + advance > width) {
            if (tillSpace.next > 0) return tillSpace;
            // At least one letter stays in the line, or Break would never get on.
            if (cuts && i > first) return {first, i, i, pen};
        }
        pen += advance;
    }
    // One past the end, which stops Break. A newline as the last letter gives the end itself, and
    // so one more, empty line.
    return {first, placed.size(), placed.size() + 1, pen};
}

Vec2 Paragraph::SizeOf(const std::vector<Line>& lines) const
{
    float width = 0;
    for (auto& line : lines) width = std::max(width, line.width);
    return {width, Rise(lines.front()) + lines.back().down + Largest(lines.back()) * underLine};
}

float Paragraph::Rise(const Line& line) const
{
    return Largest(line) * (1 - underLine);
}

// The size of letters in a line; 1 unless tags say otherwise.
float Paragraph::Largest(const Line& line) const
{
    float largest = 0;
    for (std::size_t i = line.first; i < line.end; ++i) largest = std::max(largest, MarkOf(i).size);
    return largest > 0 ? largest : 1;
}

float Paragraph::Pitch(const Line& above, const Line& below) const
{
    float told = below.first < placed.size() ? MarkOf(below.first).lineHeight : 0;
    // The mean of both sizes: 1 above 2 with a line height of 1.2 gives 1.8.
    return lineHeight_ * (told > 0 ? told : (Largest(above) + Largest(below)) / 2);
}

}  // namespace lumidor
