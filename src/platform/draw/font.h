// The glyphs that the build made of the app's typeface: widths, kerning and a signed distance field.
#pragma once
#include <cstdint>
#include <memory>
#include <unordered_map>

#include "platform/base/math.h"
#include "platform/draw/asset_file.h"

namespace lumidor {

// All measures are in em: shares of the letter size.
struct Glyph {
    float advance = 0;
    Rect box;  // from the pen on the baseline
    int number = 0;
    int x = 0, y = 0, columns = 0, rows = 0;  // pixels within the font's picture, from its top left

    static constexpr int edge = 1;  // empty pixels around it, where it is copied to
    int CellWidth() const { return columns + 2 * edge; }
    int CellHeight() const { return rows + 2 * edge; }
};

class FontFace {
public:
    const Glyph& Find(std::uint32_t letter) const;  // "?" for one that the face lacks, reported once
    float Kerning(std::uint32_t first, std::uint32_t second) const;
    float DigitWidth() const { return digitWidth_; }  // of the widest one

private:
    friend class Font;
    std::unordered_map<std::uint32_t, Glyph> glyphs_;
    std::unordered_map<std::uint64_t, float> kerning_;
    float digitWidth_ = 0;
};

class Font {
public:
    static const Font& House();
    const FontFace& Face(bool bold) const { return faces_[bold]; }

    // A letter's pixels and the empty ones around, four times the same byte for each: 128 is the outline,
    // more is inside.
    void CopyCell(const Glyph& glyph, std::span<std::uint8_t> pixels) const;
    void ReleasePages() const;
    float Spread() const { return spread_; }  // pixels from the outline to a value of 0 or 255

private:
    void Read();
    AssetFile::Bytes pixels_;
    std::size_t width_ = 0;
    float spread_ = 4;
    FontFace faces_[2];
    std::unique_ptr<AssetFile> file_;
};

}  // namespace lumidor
