/*
 * Draws a tile whose colours follow the exponent of its value and whose letters shrink as the
 * label grows. `Show` works out exponent and label from a number and hands them to `ShowAs`, which
 * does the drawing for both.
 */
#include "games/numbers/shared/number_tile.h"

#include <algorithm>
#include <bit>

#include "platform/scene/object.h"

namespace lumidor::numbers {
namespace {

struct Look {
    Tint color, textColor = Palette::white;
};
// Deep enough for white digits, or pale enough for dark ones.
constexpr Look looks[] = {
    {Color::Hex(0xFCF1D8), Palette::darkInk},  // 2
    {Color::Hex(0xF8D68A), Palette::darkInk},
    {Palette::honey, Palette::darkInk},
    {Color::Hex(0xEE8A3C), Palette::darkInk},
    {Color::Hex(0xD63F45)},
    {Color::Hex(0xBC3680)},
    {Color::Hex(0x8657CF)},  // 128
    {Color::Hex(0x4F5FD6)},
    {Color::Hex(0x2873CC)},
    {Color::Hex(0x1B8095)},
    {Color::Hex(0x24806A)},  // 2048
    {Color::Hex(0x1C5F4D)},
    {Color::Hex(0x1A5A6C)},
    {Color::Hex(0x2A4F96)},
    {Color::Hex(0x61409A)},
    {Color::Hex(0x93294F)},
    {Color::Hex(0x4A4F6E), Palette::honey},  // 131072
};

// A tile of 110 gets half of each length.
constexpr float usualSize = 220;                                  // the lengths below are for such a tile
// Labels of up to two characters share the first size, and those of six or more the last.
constexpr float letterSizes[] = {112, 112, 112, 96, 78, 64, 54};  // by the length of the label

int IndexOf(int exponent)
{
    // Exponents 0 and 1 both take the first look. There are 17 looks, so 17 takes the last and 18
    // starts over.
    return std::max(exponent - 1, 0) % int(std::size(looks));
}

const Look& LookOf(int exponent)
{
    return looks[IndexOf(exponent)];
}

}  // namespace

NumberTile::NumberTile(float size)
{
    object.SetSize({size, size});
    face_ = object.With<Shape>(Palette::white, 36 * size / usualSize, 8.f);
    text_ = object.Add("Number", {.size = {size - 16 * size / usualSize, size}})
                .With<Text>("", TextStyle{.weight = Weight::Bold});
}

void NumberTile::Show(std::uint64_t value)
{
    // 8 has a bit width of 4, so its exponent is 3. Zero comes out as -1 and takes the first look.
    ShowAs(int(std::bit_width(value)) - 1, std::to_string(value));
}

void NumberTile::ShowAs(int exponent, const std::string& label)
{
    face_->tint = ColorOf(exponent);
    text_->tint = LookOf(exponent).textColor;
    text_->style.size =
        letterSizes[std::min(label.size(), std::size(letterSizes) - 1)] * object.Size().x / usualSize;
    text_->Set(label);
}

Tint NumberTile::ColorOf(int exponent)
{
    return LookOf(exponent).color;
}

Tint NumberTile::SparkColorOf(int exponent)
{
    constexpr int firstVivid = 2;
    // The two palest looks give way to honey, also when the colours repeat.
    return looks[std::max(IndexOf(exponent), firstVivid)].color;
}

}  // namespace lumidor::numbers
