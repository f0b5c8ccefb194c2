/*
 * Adds to the plain tile a border for the highest value, fading and bursts of particles.
 * `SetPower` is the centre: it sets label and colours, and the border and the sparks take theirs
 * from what it leaves behind. `MarkAsHighest` fits the label as it stands, so it belongs after
 * `SetPower`.
 */
#include "games/numbers/shared/power_tile.h"

#include <algorithm>

#include "foundation/text/numbers.h"
#include "games/numbers/shared/powers.h"
#include "platform/draw/particles.h"
#include "platform/draw/text.h"
#include "platform/scene/object.h"

namespace lumidor::numbers {
namespace {

// White sparks would not show on the light board.
constexpr Tint brightSpark = Palette::Pair(0x8A5CD0, 0xFFFFFF), smoke = Palette::Pair(0x9A9CAD, 0xC9CBD8);

// By effect. Those without tints take the colour of the tile.
const Burst bursts[] = {
    {.count = 16,
     .tints = {smoke},
     .seconds = 0.4f,
     .size = 36,
     .speed = 110,
     .speedSpread = 60,
     .gravity = 0,
     .area = {170, 0}},
    {.count = 14, .picture = "spark", .seconds = 0.5f, .size = 32, .speed = 520, .gravity = -300, .drag = 2},
    {.count = 10, .seconds = 0.45f, .size = 30, .speed = 300, .area = {110, 110}},
    {.count = 16,
     .tints = {smoke},
     .seconds = 0.7f,
     .size = 44,
     .speed = 200,
     .gravity = 300,
     .drag = 2,
     .area = {110, 110}},
    {.count = 24,
     .picture = "spark",
     .tints = {Palette::honey, brightSpark, Palette::coral},
     .seconds = 0.9f,
     .size = 44,
     .speed = 620,
     .gravity = -500,
     .drag = 2,
     .area = {120, 120}},
};

}  // namespace

PowerTile::PowerTile(float size, int power)
    : NumberTile(size), border_(object.Add("Border", {.size = {size - 14, size - 14}, .active = false}))
{
    // The shape gets its tint in `SetPower`, which looks it up, so it has to exist before that
    // call.
    border_.With<Shape>(Tint(), size * 0.13f).outline = 5;
    SetPower(power);
}

std::string PowerTile::Label(int power)
{
    return ToPostfixedString(ValueOf(power), 9999, 999);
}

void PowerTile::SetPower(int power)
{
    power_ = power;
    ShowAs(power, Label(power));
    // `ShowAs` has just set the tint of the text, so this line must follow it.
    border_.Get<Shape>()->tint = text_->tint.WithAlpha(0.7f);
}

void PowerTile::MarkAsHighest(bool isHighest)
{
    border_.SetActive(isHighest);
    // On a tile of 220 the border is 206 wide and leaves 180, so a label of 200 shrinks to 0.9.
    float room = border_.Size().x - 26;  // a label such as 524K would touch its sides
    text_->object.SetScale(isHighest ? std::min(1.f, room / text_->Measured().x) : 1);
}

void PowerTile::SetAlpha(float alpha)
{
    face_->alpha = border_.Get<Shape>()->alpha = alpha;
    // The root stays above alpha between 0 and 1: at 0.25 the label still has 0.5.
    text_->alpha = std::sqrt(alpha);
}

void PowerTile::Play(Effect effect)
{
    Vec3 at = object.At();
    // Landing raises its smoke along the lower edge, the others start from the middle.
    if (effect == Effect::Land) at.y -= object.Size().y / 2;
    // `bursts` has to keep the order of `Effect`. The tile's colour is passed along for the bursts
    // without tints, and the parent holds the object, so the tile must have one.
    auto& particles =
        object.Parent()->Add("Effect", {.at = at}).With<Particles>(bursts[int(effect)], SparkColorOf(power_));
    particles.order = 1;
    particles.endsObject = true;
}

}  // namespace lumidor::numbers
