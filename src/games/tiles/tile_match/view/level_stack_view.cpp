/*
 * Draws the tray and places its slots in a row centred on the origin. Tiles are parented to the
 * item holder, and sparks are copies of one template that stays switched off.
 */
#include "games/tiles/tile_match/view/level_stack_view.h"

#include "games/tiles/tile_match/view/animation_controller_scripts.h"
#include "platform/base/palette.h"
#include "platform/draw/particles.h"
#include "platform/scene/object.h"

namespace lumidor::tile_match {
namespace {

constexpr float slotPitch = 1.02f;

void BuildSparks(SceneObject& effect)
{
    Burst burst{.count = 8,
                .picture = "spark",
                .tints = {Palette::white, Palette::honey},
                .size = 0.3f,
                .sizeSpread = 0.1f,
                .speed = 3.2f,
                .speedSpread = 1.4f,
                .gravity = -5};
    effect.With<Particles>(burst).order = 1;
}

}  // namespace

LevelStackView::LevelStackView()
{
    // For seven slots 1.02 * 7 + 0.24 = 7.38 wide, which leaves 0.13 beyond the outermost slots.
    object.SetSize({slotPitch * LevelStack::SIZE + 0.24f, 1.24f});
    object.With<Shape>(Tint(Color{0, 0, 0, 0.2f}, Color{0, 0, 0, 0.3f}), 0.36f);
    for (int i = 0; i < LevelStack::SIZE; ++i)
        object.Add("StackItemBackground", {.at = GetSlotPosition(i), .size = {1, 1}})
            .With<Shape>(Palette::white.WithAlpha(0.1f), 0.22f);
    itemHolder_ = object.Add("LevelStackItemHolder");
    tilesSolvedAnimationTemplate_ = object.Build("Sparks", BuildSparks, {.active = false});
    object.With<AnimationControllerScripts>();
}

Vec2 LevelStackView::GetSlotPosition(int index)
{
    // Of seven slots, index 3 lies at 0, index 0 at -3.06 and index 6 at 3.06. The halving centres
    // the row for an odd count.
    return {slotPitch * float(index - LevelStack::SIZE / 2), 0};
}

void LevelStackView::Sparkle(Vec2 at)
{
    // Each call plays a copy of its own, so a triple can sparkle in three places at once.
    object.Get<AnimationControllerScripts>()
        ->PlayTemplateDetached(tilesSolvedAnimationTemplate_.get())
        ->SetAt(at);
}

}  // namespace lumidor::tile_match
