/*
 * Draws one slot as a block whose tint, opacity and size follow its look. Show changes the look,
 * with a fade for the faint ones and a small bounce when a ghost becomes solid; PopRoutine shrinks
 * the block away. Both cancel the block's running tweens first, so that an older one can't work
 * against the new.
 */
#include "games/blocks/block_puzzle/slot.h"

#include "framework/tween/tween.h"
#include "platform/base/palette.h"

namespace lumidor::block_puzzle {
namespace {

constexpr float fadeInDuration = 0.1f, scaleDownDuration = 0.28f, landDuration = 0.12f;
const Ease scaleDownCurve = Ease::InBack(0.7f);
constexpr float landScale = 1.12f;
constexpr float blockedScaleMultiplier = 0.84f;
constexpr float ghost = 0.38f;  // opacity of a block that isn't there yet
constexpr Tint occupiedColor = Palette::azure, scoreHighlightColor = Palette::honey;
constexpr Tint blockedColor = Palette::Pair(0xA9A59C, 0x8A8EA8);

struct Style {
    Tint tint;
    float alpha, scale = 1;
};
// By SlotLook.
constexpr Style styles[] = {{occupiedColor, 0},           {occupiedColor, ghost},
                            {scoreHighlightColor, ghost}, {occupiedColor, 1},
                            {scoreHighlightColor, 1},     {blockedColor, 1, blockedScaleMultiplier}};

}  // namespace

Slot::Slot(Tint ground) : block_(blocks::AddBlock(object, {}, blockSize, occupiedColor))
{
    object.SetSize({blockSize, blockSize});
    object.With<Shape>(ground, blockCorner);
    block_.alpha = 0;
}

void Slot::Show(SlotLook look)
{
    if (look == look_) return;
    // Read before look_ changes, since only a ghost that turns solid gets the bounce.
    bool wasGhost = look_ == SlotLook::Highlighted || look_ == SlotLook::ScoreHighlighted;
    look_ = look;
    auto& style = styles[int(look)];
    GameTween::Cancel(block_);
    block_.object.SetScale(style.scale);
    // A ghost thus fades out in its own colour instead of turning azure first.
    if (look != SlotLook::Free) block_.tint = style.tint;
    if (style.alpha < 1)
        GameTween::Alpha(block_, style.alpha, fadeInDuration);
    else
        block_.alpha = 1;
    if (wasGhost && style.alpha == 1) GameTween::Scale(block_, 1, landDuration).SetFrom(landScale);
}

void Slot::PopRoutine()
{
    // Set at once, so that a Show(Free) during the shrinking returns early and doesn't cancel it.
    look_ = SlotLook::Free;
    GameTween::Cancel(block_);
    GameTween::Scale(block_, 0, scaleDownDuration).SetCurve(scaleDownCurve).SetOnComplete([this] {
        block_.alpha = 0;
        block_.object.SetScale(1);
    });
}

}  // namespace lumidor::block_puzzle
