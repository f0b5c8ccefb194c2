#include "games/numbers/merge_2048/block.h"

#include <algorithm>
#include <iterator>

#include "platform/draw/particles.h"
#include "platform/scene/object.h"

namespace lumidor::merge_2048 {
namespace {

struct BlockType {
    int value;
    Tint color, textColor = Palette::white;
};
constexpr BlockType types[] = {
    {2, Color::Hex(0xF7E9C8), Palette::darkInk},
    {4, Color::Hex(0xF5D99A), Palette::darkInk},
    {8, Palette::honey},
    {16, Color::Hex(0xEE8A3C)},
    {32, Palette::coral},
    {64, Color::Hex(0xD8437E)},
    {128, Palette::plum},
    {256, Color::Hex(0x5B6FE0)},
    {512, Palette::azure},
    {1024, Palette::teal},
    {2048, Palette::leaf},
    {4096, Color::Hex(0x25735D)},
    {8192, Color::Hex(0x1D6F82)},
    {16384, Color::Hex(0x2B59A6)},
    {32768, Color::Hex(0x61409A)},
    {65536, Color::Hex(0xA3305E)},
    {131072, Color::Hex(0x4A4F6E), Palette::honey},
};

constexpr float letterSizes[] = {104, 104, 84, 68, 56, 48};  // for one digit, two digits...

const Burst newHighStars{.count = 24,
                         .picture = "spark",
                         .tints = {Palette::honey, Palette::white, Palette::coral},
                         .seconds = 0.9f,
                         .size = 44,
                         .sizeSpread = 16,
                         .speed = 620,
                         .gravity = -500,
                         .drag = 2,
                         .area = {150, 150}};

}  // namespace

Block::Block()
{
    object.SetSize({tileSize, tileSize});
    face_ = object.With<Shape>(Palette::white, 36.f, 8.f);
    auto& number = object.Add("Number", {.size = {tileSize - 16, tileSize}});
    text_ = number.With<Text>("", TextStyle{.weight = Weight::Bold});
    newHigh_ = object.Add("NewHigh", {.active = false});
    newHigh_->With<Particles>(newHighStars).order = 1;  // over the tiles around
}

void Block::Init(int value)
{
    auto& type = *std::find_if(std::begin(types), std::end(types), [=](auto& t) { return t.value == value; });
    std::string digits = std::to_string(value);
    face_->tint = type.color;
    text_->tint = type.textColor;
    text_->style.size = letterSizes[digits.size() - 1];
    text_->Set(digits);
    newHigh_->SetActive(false);
    object.SetScale(1);
}

void Block::ShowNewHigh()
{
    newHigh_->SetActive(true);
}

}  // namespace lumidor::merge_2048
