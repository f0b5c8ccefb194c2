#include "platform/draw/text.h"

#include "platform/draw/canvas.h"
#include "platform/draw/draw_list.h"
#include "platform/draw/font.h"
#include "platform/draw/markup.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

constexpr float smallest = 32;      // letters on a canvas never shrink below this
constexpr float underLine = 0.15f;  // em between a baseline and the lower edge of its line: centres capitals

struct Line {
    std::size_t first = 0, end = 0, next = 0;  // letters; `next` begins the next line
    float width = 0;                           // em
    float down = 0;                            // em from the first baseline
};

// A text measured in em, ready to be broken into lines of any width.
class Paragraph {
public:
    struct Placed {
        const Glyph* glyph = nullptr;
        float advance = 0, inset = 0;
    };
    MarkedText text;
    std::vector<Placed> placed;  // by letter
    float lineHeight;

    Paragraph(std::string_view source, const TextStyle& style)
        : text(MarkedText::Read(source)), placed(text.letters.size()), lineHeight(style.lineHeight)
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
                advance = face.DigitWidth();
                inset = (advance - glyph->advance) / 2;
            } else if (i + 1 < letters.size() && letters[i + 1].mark == marking) {
                advance += face.Kerning(letter, letters[i + 1].code);
            }
            placed[i] = {glyph, advance * mark.size, inset * mark.size};
        }
    }

    const Mark& MarkOf(std::size_t letter) const { return text.marks[text.letters[letter].mark]; }

    // Into lines no wider than `width`, or only where the text itself breaks when that is 0. A word that is
    // wider stands out, unless it may be cut.
    void Break(float width, bool cuts, std::vector<Line>& lines) const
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

    // The size of letters in a line; 1 unless tags say otherwise.
    float Largest(const Line& line) const
    {
        float largest = 0;
        for (std::size_t i = line.first; i < line.end; ++i) largest = std::max(largest, MarkOf(i).size);
        return largest > 0 ? largest : 1;
    }

private:
    Line TakeLine(std::size_t first, float width, bool cuts) const
    {
        Line tillSpace;
        float pen = 0;
        for (std::size_t i = first; i < placed.size(); ++i) {
            auto letter = text.letters[i].code;
            float advance = placed[i].advance;
            if (letter == '\n') return {first, i, i + 1, pen};
            if (letter == ' ') {
                bool more = tillSpace.next == i && i > first;
                if (!more) tillSpace = {first, i, 0, pen};
                tillSpace.next = i + 1;
            } else if (width > 0 && pen + advance > width) {
                if (tillSpace.next > 0) return tillSpace;
                if (cuts && i > first) return {first, i, i, pen};
            }
            pen += advance;
        }
        return {first, placed.size(), placed.size() + 1, pen};
    }

    float Pitch(const Line& above, const Line& below) const
    {
        float told = below.first < placed.size() ? MarkOf(below.first).lineHeight : 0;
        return lineHeight * (told > 0 ? told : (Largest(above) + Largest(below)) / 2);
    }
};

Vec2 SizeOf(const Paragraph& paragraph, const std::vector<Line>& lines)
{
    float width = 0;
    for (auto& line : lines) width = std::max(width, line.width);
    float above = paragraph.Largest(lines.front()) * (1 - underLine);
    return {width, above + lines.back().down + paragraph.Largest(lines.back()) * underLine};
}

}  // namespace

struct Text::Layout {
    Paragraph paragraph;
    TextStyle style;
    Rect within;     // the object's rectangle
    float size = 0;  // of the letters, after shrinking
    Vec2 measured;
    std::vector<Line> lines;
    struct Letter {
        Rect box;
        const Glyph* glyph;
        std::uint32_t mark;
    };
    std::vector<Letter> letters;
    struct Link {
        Rect box;
        int link;
    };
    std::vector<Link> links;

    Layout(const std::string& text, const TextStyle& style) : paragraph(text, style), style(style) {}

    bool Fits() const
    {
        constexpr float tolerance = 0.01f;  // in em
        Vec2 room = within.Size() + Vec2{size, size} * tolerance;
        return (within.Width() <= 0 || measured.x <= room.x) &&
               (within.Height() <= 0 || measured.y <= room.y);
    }

    void Arrange(const Rect& rect, float least)
    {
        within = rect;
        BreakAt(style.size, !style.shrinks);
        while (style.shrinks && !Fits() && size > least) {
            // Smaller letters may also break into fewer lines, so those are tried step by step.
            float by = 0.96f;
            if (!style.wraps)
                by = std::min(Ratio(within.Width(), measured.x), Ratio(within.Height(), measured.y));
            BreakAt(std::max(least, size * by), false);
        }
        if (style.wraps && style.shrinks && !Fits()) BreakAt(size, true);
        PlaceLetters();
    }

private:
    static float Ratio(float room, float needed) { return room > 0 && needed > room ? room / needed : 1; }

    void BreakAt(float letterSize, bool cuts)
    {
        size = letterSize;
        paragraph.Break(style.wraps ? within.Width() / size : 0, cuts, lines);
        measured = SizeOf(paragraph, lines) * size;
    }

    void PlaceLetters()
    {
        letters.clear();
        links.clear();
        float space = within.Height() - measured.y;
        float top = within.max.y;
        if (style.vertical == VerticalAlign::Middle) top -= space / 2;
        if (style.vertical == VerticalAlign::Bottom) top -= space;
        float firstBaseline = top - paragraph.Largest(lines.front()) * (1 - underLine) * size;
        for (auto& line : lines) {
            float left = within.min.x, free = within.Width() - line.width * size;
            if (style.align == Align::Centre) left += free / 2;
            if (style.align == Align::Right) left += free;
            PlaceLine(line, {left, firstBaseline - line.down * size});
        }
    }

    void PlaceLine(const Line& line, Vec2 pen)
    {
        for (std::size_t i = line.first; i < line.end; ++i) {
            auto& mark = paragraph.MarkOf(i);
            auto& placed = paragraph.placed[i];
            float scale = size * mark.size;
            if (placed.glyph->box.Width() > 0) {
                Vec2 at = pen + Vec2{placed.inset, mark.raise} * size;
                letters.push_back({{at + placed.glyph->box.min * scale, at + placed.glyph->box.max * scale},
                                   placed.glyph,
                                   paragraph.text.letters[i].mark});
            }
            Vec2 low = pen - Vec2{0, size * style.lineHeight * 0.3f};
            pen.x += placed.advance * size;
            if (mark.link >= 0) links.push_back({{low, {pen.x, low.y + size * style.lineHeight}}, mark.link});
        }
    }
};

Text::Text(std::string text, TextStyle style) : Graphic(style.tint), style(style), text_(std::move(text)) {}

void Text::Set(std::string text)
{
    if (text == text_) return;
    text_ = std::move(text);
    layout_.reset();
}

const Text::Layout& Text::Laid() const
{
    bool made = !layout_ || layout_->style != style;
    if (made) layout_ = std::make_shared<Layout>(text_, style);
    Rect rect = object.LocalRect();
    if (made || layout_->within != rect) {
        bool onCanvas = object.FindAbove<Canvas>();
        layout_->Arrange(rect, onCanvas ? std::min(style.size, smallest) : style.size / 4);
    }
    return *layout_;
}

Vec2 Text::Measured() const
{
    return Laid().measured;
}

Vec2 Text::Preferred(float width) const
{
    auto& paragraph = Laid().paragraph;
    std::vector<Line> lines;
    paragraph.Break(width / style.size, true, lines);
    return SizeOf(paragraph, lines) * style.size;
}

bool Text::Fits() const
{
    return Laid().Fits();
}

std::string Text::Plain() const
{
    return Laid().paragraph.text.Plain();
}

std::string Text::LinkAt(Vec2 screen) const
{
    auto* canvas = object.FindAbove<Canvas>();
    auto* camera = canvas ? canvas->View() : Camera::Main();
    if (!camera) return {};
    Vec2 point = object.ToLocal(camera->ScreenToWorld(screen, object.Position().z)).xy();
    for (auto& [box, link] : Laid().links)
        if (box.Contains(point)) return layout_->paragraph.text.links[std::size_t(link)];
    return {};
}

void Text::Draw(DrawList& list)
{
    auto& layout = Laid();
    Color own = Shown();
    auto paintOf = [&](const Mark& mark) {
        Color color = own;
        if (mark.highlighted && highlight) color = highlight->In(list.dark).WithAlpha(own.a);
        if (mark.color) color = mark.color->WithAlpha(mark.color->a * own.a);
        return DrawList::Paint{DrawList::Lettered, list.Pack(color)};
    };
    DrawList::Paint paint{};
    std::uint32_t painted = ~0u;
    for (auto& letter : layout.letters) {
        if (letter.mark != painted) paint = paintOf(layout.paragraph.text.marks[letter.mark]);
        painted = letter.mark;
        list.Box(letter.box, list.sheet.PlaceOf(*letter.glyph), paint);
    }
}

}  // namespace lumidor
