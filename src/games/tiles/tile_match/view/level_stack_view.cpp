#include "games/tiles/tile_match/view/level_stack_view.h"

#include "platform/base/palette.h"
#include "platform/draw/particles.h"
#include "platform/scene/object.h"

namespace lumidor::tile_match {
namespace {

constexpr float slotPitch = 1.1f;

}  // namespace

LevelStackView::LevelStackView()
{
    object.SetSize({slotPitch * LevelStack::SIZE + 0.3f, 1.31f});
    object.With<Shape>(Tint(Color{0, 0, 0, 0.2f}, Color{0, 0, 0, 0.3f}), 0.36f);
    for (int i = 0; i < LevelStack::SIZE; ++i)
        object.Add("StackItemBackground", {.at = GetSlotPosition(i), .size = {1, 1}})
            .With<Shape>(Palette::white.WithAlpha(0.1f), 0.22f);
    itemHolder_ = object.Add("LevelStackItemHolder");
}

Vec2 LevelStackView::GetSlotPosition(int index)
{
    return {slotPitch * float(index - LevelStack::SIZE / 2), 0};
}

void LevelStackView::Sparkle(Vec2 at)
{
    auto& sparks = object.Add("Sparks", {.at = at})
                       .With<Particles>(Burst{.count = 8,
                                              .picture = "spark",
                                              .tints = {Palette::white, Palette::honey},
                                              .size = 0.3f,
                                              .sizeSpread = 0.1f,
                                              .speed = 3.2f,
                                              .speedSpread = 1.4f,
                                              .gravity = -5});
    sparks.order = 1;
    sparks.endsObject = true;
}

}  // namespace lumidor::tile_match
