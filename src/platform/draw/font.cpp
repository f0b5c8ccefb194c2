#include "platform/draw/font.h"

#include <set>

#include "platform/base/report.h"
#include "platform/store/resources.h"

namespace lumidor {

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
    width = int(file.Take<std::uint32_t>());
    height = int(file.Take<std::uint32_t>());
    file.Take<float>();  // pixels in an em
    spread = file.Take<float>();
    if (file.Take<std::uint32_t>() != std::size(faces_)) throw std::runtime_error("the font needs two faces");
    Vec2 all{float(width), float(height)};
    for (auto& face : faces_) {
        file.Take<float>(), file.Take<float>();  // ascender and descender
        for (auto count = file.Take<std::uint32_t>(); count > 0; --count) {
            auto letter = file.Take<std::uint32_t>();
            Glyph glyph;
            glyph.advance = file.Take<float>();
            for (float* edge : {&glyph.box.min.x, &glyph.box.min.y, &glyph.box.max.x, &glyph.box.max.y,
                                &glyph.area.min.x, &glyph.area.max.y, &glyph.area.max.x, &glyph.area.min.y})
                *edge = file.Take<float>();
            glyph.area = {glyph.area.min / all, glyph.area.max / all};
            if (letter >= '0' && letter <= '9') face.digitWidth_ = std::max(face.digitWidth_, glyph.advance);
            face.glyphs_.emplace(letter, glyph);
        }
        for (auto count = file.Take<std::uint32_t>(); count > 0; --count) {
            std::uint64_t first = file.Take<std::uint32_t>(), second = file.Take<std::uint32_t>();
            face.kerning_.emplace(first << 32 | second, file.Take<float>());
        }
    }
    file.Align(16);
    pixels = file.TakeBytes(std::size_t(width) * std::size_t(height));
}

const Glyph& FontFace::Find(std::uint32_t letter) const
{
    if (auto found = glyphs_.find(letter); found != glyphs_.end()) return found->second;
    static std::set<std::uint32_t> missing;
    if (!glyphs_.empty() && missing.insert(letter).second)
        WriteReport(ReportLevel::Error, "The font lacks the letter " + std::to_string(letter));
    if (auto found = glyphs_.find('?'); found != glyphs_.end()) return found->second;
    static const Glyph blank{0.6f, {}, {}};
    return blank;
}

float FontFace::Kerning(std::uint32_t first, std::uint32_t second) const
{
    auto found = kerning_.find(std::uint64_t(first) << 32 | second);
    return found != kerning_.end() ? found->second : 0;
}

}  // namespace lumidor
