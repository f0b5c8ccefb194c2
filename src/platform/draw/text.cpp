/*
 * Turns a string with markup into placed glyph boxes and draws them, with a line under each link.
 * The work is done lazily: measuring, hit tests and drawing all reach the layout through Laid(). A
 * change of text or style builds a new layout, while a change of the object's rectangle only
 * arranges the present one again. Arranging first settles the letter size by breaking and
 * measuring, then places the letters; the paragraph's measures count in letter sizes and are
 * multiplied by `size` to get the object's units.
 */
#include "platform/draw/text.h"

#include "platform/draw/canvas.h"
#include "platform/draw/draw_list.h"
#include "platform/draw/font.h"
#include "platform/draw/paragraph.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

constexpr float smallest = 32;  // letters on a canvas never shrink below this

}  // namespace

struct Text::Layout {
    Paragraph paragraph;
    TextStyle style;
    Rect within;     // the object's rectangle
    float size = 0;  // of the letters, after shrinking
    Vec2 measured;
    std::vector<Paragraph::Line> lines;
    struct Letter {
        Rect box;
        const Glyph* glyph;
        std::uint32_t mark;
    };
    std::vector<Letter> letters;
    struct Link {  // the part of one that stands on one line
        Rect box;
        int link;
        std::uint32_t mark;
    };
    std::vector<Link> links;

    Layout(const std::string& text, const TextStyle& style) : paragraph(text, style), style(style) {}

    bool Fits() const
    {
        // At size 48 a text may stick out by 0.48 units, so that rounding doesn't set off more
        // shrinking. A side of 0 or less sets no limit.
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
            // Without wrapping the size follows at once from the tighter side: 400 wide in a room
            // of 300 takes 48 to 36.
            if (!style.wraps)
                by = std::min(Ratio(within.Width(), measured.x), Ratio(within.Height(), measured.y));
            BreakAt(std::max(least, size * by), false);
        }
        // Cutting is left until the least size has failed too.
        if (style.wraps && style.shrinks && !Fits()) BreakAt(size, true);
        PlaceLetters();
    }

private:
    static float Ratio(float room, float needed) { return room > 0 && needed > room ? room / needed : 1; }

    void BreakAt(float letterSize, bool cuts)
    {
        size = letterSize;
        paragraph.Break(style.wraps ? within.Width() / size : 0, cuts, lines);
        measured = paragraph.SizeOf(lines) * size;
    }

    void PlaceLetters()
    {
        letters.clear();
        links.clear();
        float space = within.Height() - measured.y;
        float top = within.max.y;
        // y grows upwards. With a height of 100 and 60 measured, the top moves down by 20; for a
        // text that is too high `space` is negative, and it sticks out evenly above and below.
        if (style.vertical == VerticalAlign::Middle) top -= space / 2;
        if (style.vertical == VerticalAlign::Bottom) top -= space;
        // Needs at least one line, also for an empty text.
        float firstBaseline = top - paragraph.Rise(lines.front()) * size;
        for (auto& line : lines) {
            float left = within.min.x, free = within.Width() - line.width * size;
            if (style.align == Align::Centre) left += free / 2;
            if (style.align == Align::Right) left += free;
            PlaceLine(line, {left, firstBaseline - line.down * size});
        }
    }

    void PlaceLine(const Paragraph::Line& line, Vec2 pen)
    {
        for (std::size_t i = line.first; i < line.end; ++i) {
            auto& mark = paragraph.MarkOf(i);
            auto& placed = paragraph.placed[i];
            // The glyph's box counts in the letter's own size, while inset, raise and advance
            // count in that of the text.
            float scale = size * mark.size;
            if (placed.glyph->box.Width() > 0) {
                Vec2 at = pen + Vec2{placed.inset, mark.raise} * size;
                letters.push_back({{at + placed.glyph->box.min * scale, at + placed.glyph->box.max * scale},
                                   placed.glyph,
                                   paragraph.text.letters[i].mark});
            }
            // At size 40 and line height 1.25 a link's box is 50 high and begins 15 below the
            // baseline. A glyph without width isn't drawn but still widens the link.
            Vec2 low = pen - Vec2{0, size * style.lineHeight * 0.3f};
            pen.x += placed.advance * size;
            if (mark.link < 0) continue;
            if (links.empty() || links.back().link != mark.link || links.back().box.min.y != low.y)
                links.push_back({{low, low + Vec2{0, size * style.lineHeight}},
                                 mark.link,
                                 paragraph.text.letters[i].mark});
            links.back().box.max.x = pen.x;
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
        // A style of size 24 on a canvas has 24 as its least size and so doesn't shrink; elsewhere
        // 48 may go down to 12.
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
    std::vector<Paragraph::Line> lines;
    paragraph.Break(width / style.size, true, lines);
    return paragraph.SizeOf(lines) * style.size;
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
    // The point is taken at the object's depth and brought into its own space, where the link
    // boxes lie.
    Vec2 point = object.ToLocal(camera->ScreenToWorld(screen, object.Position().z)).xy();
    for (auto& link : Laid().links)
        if (link.box.Contains(point)) return layout_->paragraph.text.links[link.link];
    return {};
}

void Text::Draw(DrawList& list)
{
    auto& layout = Laid();
    Color own = Shown();
    auto paintOf = [&](const Mark& mark) {
        Color color = own;
        if (mark.highlighted && highlight) color = highlight->In(list.dark).WithAlpha(own.a);
        // A mark's own colour wins over the highlight, and its alpha is multiplied: 0.5 in a text
        // faded to 0.5 gives 0.25.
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
    for (auto& link : layout.links) {
        // The box begins 0.3 line heights below the baseline, so this lands 0.16 letter sizes
        // below it: 6.4 at size 40.
        Vec2 from = link.box.min + Vec2{0, 0.3f * style.lineHeight - 0.16f} * layout.size;
        float thickness =
            std::max(0.05f * layout.size, list.LocalPixel());  // thinner, it could miss all pixels
        Rect line{from, {link.box.max.x, from.y + thickness}};
        Vec2 half = line.Size() * 0.5f;
        auto color = paintOf(layout.paragraph.text.marks[link.mark]).color;
        list.Box(line, {-half, half}, {DrawList::Rounded, color, half.x, half.y, 0, 0, color});
    }
}

}  // namespace lumidor
