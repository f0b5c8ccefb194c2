/*
 * Reads the font file once, on the first call of House, and answers lookups of glyphs and kerning
 * from hash maps. Read takes the values strictly in the order of the file: a header, then glyphs
 * and kerning pairs for each face, then the picture with all letters. Find gives a glyph with its
 * place in that picture, and CopyCell copies the pixels from there into a cell with an empty
 * border.
 */
#include "platform/draw/font.h"

#include <set>

#include "platform/base/report.h"
#include "platform/store/resources.h"

namespace lumidor {

namespace {

Glyph ReadGlyph(AssetFile& file, int number)
{
    Glyph glyph;
    glyph.number = number;
    glyph.advance = file.Take<float>();
    for (float* edge : {&glyph.box.min.x, &glyph.box.min.y, &glyph.box.max.x, &glyph.box.max.y})
        *edge = file.Take<float>();
    glyph.x = int(file.Take<float>());
    glyph.y = int(file.Take<float>());
    // The file holds the right and lower edges, not sizes: from 10 to 34 makes 24 columns.
    glyph.columns = int(file.Take<float>()) - glyph.x;
    glyph.rows = int(file.Take<float>()) - glyph.y;
    return glyph;
}

}  // namespace

const Font& Font::House()
{
    static auto* font = [] {
        auto* made = new Font;
        Guarded("font", [&] { made->Read(); });
        return made;
    }();
    return *font;
}

void Font::Read()
{
    file_ = std::make_unique<AssetFile>(Resources::Folder() + "/font", "LFN1");
    auto& file = *file_;
    width_ = file.Take<std::uint32_t>();
    std::size_t height = file.Take<std::uint32_t>();
    file.Take<float>();  // pixels in an em
    spread_ = file.Take<float>();
    if (file.Take<std::uint32_t>() != std::size(faces_)) throw std::runtime_error("the font needs two faces");
    int number = 0;
    for (auto& face : faces_) {
        // Not used, but they have to be taken so that the next value is read from its right place.
        file.Take<float>(), file.Take<float>();  // ascender and descender
        for (auto count = file.Take<std::uint32_t>(); count > 0; --count) {
            auto letter = file.Take<std::uint32_t>();
            // Numbers run on across both faces, so a regular and a bold letter never share one.
            Glyph glyph = ReadGlyph(file, number++);
            // CopyCell uses these numbers as indices into the pixels without checking them again.
            if (std::size_t(glyph.x + glyph.columns) > width_ || std::size_t(glyph.y + glyph.rows) > height)
                throw std::runtime_error("a letter lies outside the font's picture");
            if (letter >= '0' && letter <= '9') face.digitWidth_ = std::max(face.digitWidth_, glyph.advance);
            face.glyphs_.emplace(letter, glyph);
        }
        for (auto count = file.Take<std::uint32_t>(); count > 0; --count) {
            // Both letters are taken before the call below, because the order in which a call's
            // arguments are evaluated is not fixed. They are 64 bits wide so that the first can
            // move up by 32: the pair A, V gets the key 65 << 32 | 86, a different one from V, A.
            std::uint64_t first = file.Take<std::uint32_t>(), second = file.Take<std::uint32_t>();
            face.kerning_.emplace(first << 32 | second, file.Take<float>());
        }
    }
    file.Align(16);
    pixels_ = file.TakeBytes(width_ * height);
}

void Font::ReleasePages() const
{
    if (file_) file_->ReleasePages();
}

void Font::CopyCell(const Glyph& glyph, std::span<std::uint8_t> pixels) const
{
    // `pixels` has to hold CellWidth * CellHeight * 4 bytes. The border keeps this 0, since only
    // the inner part is written below.
    std::fill(pixels.begin(), pixels.end(), std::uint8_t(0));
    for (int row = 0; row < glyph.rows; ++row) {
        const auto* from = &pixels_[std::size_t(glyph.y + row) * width_ + std::size_t(glyph.x)];
        // Skips the border: with 24 columns a cell is 26 wide, so the first letter pixel lies at
        // (1 * 26 + 1) * 4 = 108.
        auto* to = &pixels[std::size_t((row + Glyph::edge) * glyph.CellWidth() + Glyph::edge) * 4];
        for (int column = 0; column < glyph.columns; ++column, to += 4) std::fill_n(to, 4, from[column]);
    }
}

const Glyph& FontFace::Find(std::uint32_t letter) const
{
    if (auto found = glyphs_.find(letter); found != glyphs_.end()) return found->second;
    static std::set<std::uint32_t> missing;
    // The set is shared by both faces, so a letter that both lack is reported once. A face without
    // any glyphs reports nothing, or it would do so for each letter.
    if (!glyphs_.empty() && missing.insert(letter).second)
        WriteReport(ReportLevel::Error, "The font lacks the letter " + std::to_string(letter));
    if (auto found = glyphs_.find('?'); found != glyphs_.end()) return found->second;
    // The last resort if "?" is missing too: it has no pixels but moves the pen on by 0.6 em.
    static const Glyph blank{0.6f};
    return blank;
}

float FontFace::Kerning(std::uint32_t first, std::uint32_t second) const
{
    auto found = kerning_.find(std::uint64_t(first) << 32 | second);
    return found != kerning_.end() ? found->second : 0;
}

}  // namespace lumidor
