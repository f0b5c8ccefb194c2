/*
 * Builds a pit or a store out of shapes, a count and sparks, and changes how they look on request.
 * The index alone decides size, colours and the place of the label. The offer ring, the badge
 * behind the count and the flash ring are there from the start at alpha 0, and later calls just
 * fade them, so nothing is built during play except the underline that TurnLabel adds.
 */
#include "games/board/mancala/hole_view.h"

#include "framework/tween/tween.h"
#include "games/board/mancala/board.h"
#include "platform/scene/object.h"

namespace lumidor::mancala {
namespace {

constexpr Vec2 pitSize{188, 188}, storeSize{808, 152};
constexpr float labelBesidePit = 176, labelInStore = -320, timeToResetColor = 0.45f;

Tint Tinted(int hole, float share)
{
    Color side = PlayerMethods::GetColor(OwnerOf(hole)).light;
    return {Palette::card.light.Mixed(side, share), Color::Hex(0x12131C).Mixed(side, share + 0.08f)};
}

Tint InkOf(int hole)
{
    Tint side = PlayerMethods::GetColor(OwnerOf(hole));
    return IsMancala(hole) ? Tint{side.Shaded(0.3f).light, side.Shaded(-0.4f).dark} : Palette::softInk;
}

}  // namespace

Hole::Hole(int index) : index_(index)
{
    bool isStore = IsMancala(index);
    Vec2 size = isStore ? storeSize : pitSize;
    Tint side = PlayerMethods::GetColor(OwnerOf(index));
    object.SetSize(size);
    object.With<Shape>(Tinted(index, 0.38f), size.y / 2);
    object.Add("Bowl", {.at = {0, -4}, .size = size - Vec2{10, 10}})
        .With<Shape>(Tinted(index, 0.22f), size.y / 2);

    auto addRing = [&](const char* name, Tint tint) -> Shape& {
        auto& ring = object.Add(name, {.size = size + Vec2{4, 4}}).With<Shape>(tint, size.y);
        ring.outline = 9;
        ring.alpha = 0;
        return ring;
    };
    offer_ = addRing("Offer", Palette::honey);
    flash_ = addRing("Border", side);

    // Counts of pits stand on the outer side of their column: the middle of the badge is 176 from
    // that of the pit, whose half width is 94. A store is wide enough to hold its count inside,
    // near the left end.
    float labelX = isStore ? labelInStore : OwnerOf(index) == Player::RED ? -labelBesidePit : labelBesidePit;
    auto& label = object.Add("Label", {.at = {labelX, 0}, .size = {84, 84}});
    badge_ = label.With<Shape>(side, 42.f);
    badge_->alpha = 0;
    countText_ =
        label.Add("Count", {.size = {100, 80}})
            .With<Text>(
                "0", TextStyle{.size = isStore ? 64.f : 50.f, .tint = InkOf(index), .weight = Weight::Bold});

    // The sparks start from an area smaller than the hole: 37.6 by 37.6 for a pit, 657.6 by 1.6
    // for a store.
    sparks_ = object.Add("Sparks").With<Particles>(Burst{.count = isStore ? 28 : 14,
                                                         .picture = "spark",
                                                         .size = 40,
                                                         .speed = 360,
                                                         .gravity = 0,
                                                         .drag = 2,
                                                         .area = size - pitSize * 0.8f},
                                                   side);
    sparks_->playsAtOnce = false;
    sparks_->order = 2;
}

void Hole::TurnLabel()
{
    Label().SetTurn(180);
    // As a child of the label the line turns along with the digits. It starts hidden, and
    // ShowCount shows it for 6 and 9, which read as each other upside down.
    underline_ =
        Label()
            .Add("Underline", {.at = {0, -0.54f * countText_->style.size}, .size = {28, 5}, .active = false})
            .With<Shape>(countText_->tint, 2.5f);
}

bool Hole::ShowCount(int count)
{
    if (count != ballsInsideCount_) countText_->Set(std::to_string(count));
    if (underline_) underline_->object.SetActive(count == 6 || count == 9);
    // exchange stores the new count and hands back the old one: going from 3 to 4 gives true, from
    // 4 to 0 false.
    return std::exchange(ballsInsideCount_, count) < count;
}

void Hole::Offer(bool canBePlayed)
{
    object.tag = canBePlayed ? "Playable" : "";
    for (auto shape : {offer_, badge_}) {
        GameTween::Cancel(shape);
        // The bool is the target alpha, 1 or 0. The fade before it is cancelled first, so that two
        // tweens do not pull at the same alpha.
        GameTween::Alpha(*shape, canBePlayed, 0.15f);
    }
    countText_->tint = canBePlayed ? Palette::white : InkOf(index_);
    if (underline_) underline_->tint = countText_->tint;
}

void Hole::CatchBall()
{
    // Each seed restarts the flash at full strength. With InQuad it lingers there: halfway
    // through, alpha is still 0.75.
    GameTween::Cancel(flash_);
    GameTween::Alpha(*flash_, 0, timeToResetColor).SetFrom(1).SetCurve(Ease::InQuad);
}

}  // namespace lumidor::mancala
