// The letters that the build made of the house's typeface: widths, kerning and one picture of distances.
#pragma once
#include <cstdint>
#include <unordered_map>
#include <vector>

#include "platform/base/math.h"
#include "platform/draw/asset_file.h"

namespace lumidor {

// All measures are in em: shares of the letter size.
struct Glyph {
    float advance = 0;
    Rect box;   // from the pen on the baseline
    Rect area;  // its lower left and upper right in the font's picture, as shares from the top left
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

    // One byte a pixel: 128 is a letter's outline, more is inside. Empty when there is no font file.
    AssetFile::Bytes pixels;
    int width = 0, height = 0;
    float spread = 4;  // pixels from the outline to a value of 0 or 255

private:
    void Read();
    FontFace faces_[2];
    std::unique_ptr<AssetFile> file_;
};

}  // namespace lumidor
