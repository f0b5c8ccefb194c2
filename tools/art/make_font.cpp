// Turns the weights of a typeface into one font file for the app: make_font FONT MEDIUM.ttf BOLD.ttf
//
// Every letter becomes a distance field, which stays sharp at any size, with its width and its kerning.
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_MODULE_H
#include <hb.h>

#include <iostream>

#include "asset_writer.h"
#include "packing.h"

namespace {

constexpr int letterSize = 96;  // pixels in an em
constexpr int spread = 4;       // pixels on either side of the outline in which the distance is told

// Both ends belong to it.
struct Range {
    char32_t first, last;
};
// English, Portuguese, German, Italian, Spanish and French, with the signs that their texts use.
constexpr Range letters[] = {
    {U' ', U'~'}, {0xa0, 0xac}, {0xae, 0xb4}, {0xb6, 0xff},  // no soft hyphen, no micro sign
    {U'Œ', U'œ'}, {U'Ÿ', U'Ÿ'}, {U'ẞ', U'ẞ'}, {U'–', U'—'}, {U'‘', U'‚'}, {U'“', U'„'},
    {U'•', U'•'}, {U'…', U'…'}, {U'‰', U'‰'}, {U'‹', U'›'}, {U'€', U'€'}, {U'™', U'™'},
    {U'−', U'−'}, {U'∞', U'∞'}, {U'≈', U'≈'}, {U'≠', U'≠'}, {U'≤', U'≥'},
};

// A space keeps a size of 0 and no pixels, but has an advance like the others.
struct Glyph {
    char32_t letter;
    float advance = 0;                             // em
    // The top counts upwards from the baseline, so a glyph spans top - height to top.
    int left = 0, top = 0, width = 0, height = 0;  // pixels from the pen on the baseline
    std::vector<unsigned char> pixels;
};

// What to add to the first letter's advance when the second follows; below 0 they move closer.
struct Kerning {
    char32_t first, second;
    float distance;  // em
};

struct Face {
    float ascender, descender;  // em
    std::vector<Glyph> glyphs;
    std::vector<Kerning> kernings;
};

void Check(FT_Error error, const std::string& what)
{
    if (error) throw std::runtime_error(what + ": FreeType error " + std::to_string(error));
}

// Leaves the advance at 0; ReadFace fills it in from PairMeter, so that it matches the widths of
// the pairs.
Glyph DrawGlyph(FT_Face face, char32_t letter)
{
    // Hinting would bend the outline to fit this one pixel size, but the field is shown at many.
    Check(FT_Load_Char(face, letter, FT_LOAD_NO_HINTING), "a letter can't be loaded");
    auto& slot = *face->glyph;
    Glyph glyph{letter};
    if (slot.outline.n_points == 0) return glyph;  // a space
    Check(FT_Render_Glyph(&slot, FT_RENDER_MODE_SDF), "a letter can't be drawn");
    glyph.left = slot.bitmap_left;
    glyph.top = slot.bitmap_top;
    glyph.width = int(slot.bitmap.width);
    glyph.height = int(slot.bitmap.rows);
    for (int y = 0; y < glyph.height; ++y) {
        // The pitch is the distance between rows in memory and may differ from the width. The slot
        // is reused for the next letter, so its pixels have to be copied now.
        auto* row = slot.bitmap.buffer + y * slot.bitmap.pitch;
        glyph.pixels.insert(glyph.pixels.end(), row, row + glyph.width);
    }
    return glyph;
}

// Typefaces hold kerning in rules that only a text shaper reads, so each pair is set once to see its width.
class PairMeter {
public:
    explicit PairMeter(const char* path) : pair_(hb_buffer_create())
    {
        auto* file = hb_blob_create_from_file(path);
        auto* face = hb_face_create(file, 0);
        unit_ = int(hb_face_get_upem(face));
        font_ = hb_font_create(face);  // measures in the face's own units
        // The font holds its own reference to the face, and the face to the file, so both can be
        // released here.
        hb_face_destroy(face);
        hb_blob_destroy(file);
    }
    ~PairMeter()
    {
        hb_buffer_destroy(pair_);
        hb_font_destroy(font_);
    }
    // A copy would destroy the same buffer and font a second time.
    PairMeter(const PairMeter&) = delete;

    float Width(std::u32string_view text) const
    {
        // Clearing also forgets direction and script, which is why they are set anew for every
        // text.
        hb_buffer_clear_contents(pair_);
        hb_buffer_add_utf32(pair_, reinterpret_cast<const std::uint32_t*>(text.data()), int(text.size()), 0,
                            -1);
        hb_buffer_set_direction(pair_, HB_DIRECTION_LTR);
        hb_buffer_set_script(pair_, HB_SCRIPT_LATIN);
        // With ligatures "fi" could turn into a single glyph, whose different width would pass for
        // kerning. The range 0 to ~0u covers the whole text.
        constexpr hb_feature_t noLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, 0, ~0u};
        hb_shape(font_, pair_, &noLigatures, 1);
        unsigned count = 0;
        auto* places = hb_buffer_get_glyph_positions(pair_, &count);
        int width = 0;
        // The shaper has already worked kerning into the advances, so their sum is the width as
        // set.
        for (unsigned i = 0; i < count; ++i) width += places[i].x_advance;
        return float(width) / float(unit_);
    }

private:
    hb_font_t* font_;
    hb_buffer_t* pair_;
    int unit_;
};

Face ReadFace(FT_Library library, const char* path)
{
    FT_Face face;
    Check(FT_New_Face(library, path, 0, &face), path);
    // A width of 0 means the same as the height, so an em is letterSize pixels both ways.
    Check(FT_Set_Pixel_Sizes(face, 0, letterSize), path);
    auto unit = float(face->units_per_EM);
    Face result{float(face->ascender) / unit, float(face->descender) / unit, {}, {}};
    for (auto range : letters)
        for (auto letter = range.first; letter <= range.last; ++letter) {
            // Index 0 means that the typeface has no such letter. That is reported and skipped, so
            // faces may differ in their number of glyphs.
            if (FT_Get_Char_Index(face, letter))
                result.glyphs.push_back(DrawGlyph(face, letter));
            else
                std::cerr << path << " lacks U+" << std::hex << unsigned(letter) << std::dec << '\n';
        }

    PairMeter meter(path);
    // All advances must be known before the pairs are measured, since both letters' advances are
    // taken off each pair.
    for (auto& glyph : result.glyphs) glyph.advance = meter.Width({&glyph.letter, 1});
    for (auto& first : result.glyphs)
        for (auto& second : result.glyphs) {
            char32_t pair[] = {first.letter, second.letter};
            // Letters of 0.60 and 0.55 em that take 1.11 em together give -0.04. Order matters:
            // "AV" and "VA" are measured separately.
            float distance = meter.Width({pair, 2}) - first.advance - second.advance;
            // Smaller differences are rounding errors of the float widths, and would fill the file
            // with pairs that do nothing.
            if (std::abs(distance) > 1e-4f) result.kernings.push_back({pair[0], pair[1], distance});
        }
    return result;
}

// All faces share one sheet. The boxes are made face by face and glyph by glyph, and the second
// pass must walk in the same order, because only the position of box ties a glyph to its place.
void WriteFont(const char* path, const std::vector<Face>& faces)
{
    // Keeps a free column and row behind each glyph, so that smooth sampling doesn't pick up its
    // neighbour. It also gives a space a box of 1 x 1 instead of an empty one.
    constexpr int gap = 1;
    std::vector<Box> boxes;
    for (auto& face : faces)
        for (auto& glyph : face.glyphs) boxes.push_back({glyph.width + gap, glyph.height + gap});
    auto sheet = Pack(boxes);

    AssetWriter file("LFN1");
    file.Put(std::uint32_t(sheet.width));
    file.Put(std::uint32_t(sheet.height));
    file.PutFloats(letterSize, spread);
    file.Put(std::uint32_t(faces.size()));
    std::string pixels(std::size_t(sheet.width) * std::size_t(sheet.height), '\0');
    auto box = boxes.begin();
    for (auto& face : faces) {
        file.PutFloats(face.ascender, face.descender);
        file.Put(std::uint32_t(face.glyphs.size()));
        for (auto& glyph : face.glyphs) {
            for (int y = 0; y < glyph.height; ++y)
                std::copy_n(glyph.pixels.begin() + y * glyph.width, glyph.width,
                            pixels.begin() + (box->y + y) * sheet.width + box->x);
            auto em = [](int size) { return float(size) / letterSize; };
            file.Put(std::uint32_t(glyph.letter));
            file.PutFloats(glyph.advance);
            // Left, bottom, right and top around the pen, with y upwards: a top of 70 and a height
            // of 78 pixels put the bottom at -8 / 96 em.
            file.PutFloats(em(glyph.left), em(glyph.top - glyph.height), em(glyph.left + glyph.width),
                           em(glyph.top));
            // The same corners on the sheet, in pixels and with y downwards; the gap is left out.
            file.PutFloats(box->x, box->y, box->x + glyph.width, box->y + glyph.height);
            ++box;
        }
        file.Put(std::uint32_t(face.kernings.size()));
        for (auto& kerning : face.kernings) {
            file.Put(std::uint32_t(kerning.first));
            file.Put(std::uint32_t(kerning.second));
            file.PutFloats(kerning.distance);
        }
    }
    file.Align(16);
    file.PutText(pixels);
    file.Save(path);
}

}  // namespace

int main(int count, char** arguments)
{
    if (count < 3) return std::cerr << "Usage: make_font FONT FACE.ttf...\n", 2;
    try {
        FT_Library library;
        Check(FT_Init_FreeType(&library), "FreeType");
        // Has to be set before the first letter is drawn, as it decides how far each field reaches
        // beyond its outline.
        Check(FT_Property_Set(library, "sdf", "spread", &spread), "distance fields");
        std::vector<Face> faces;
        for (int i = 2; i < count; ++i) faces.push_back(ReadFace(library, arguments[i]));
        WriteFont(arguments[1], faces);
    } catch (const std::exception& error) {
        return std::cerr << error.what() << '\n', 1;
    }
}
