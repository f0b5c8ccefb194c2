/*
 * Draws an occupied square and the ways it can look or leave. Highlights change the tint or add a
 * sign and can be undone, while Burst and DestroyOnEndGame shrink the square away. Burst also
 * removes the object, whereas DestroyOnEndGame leaves it in place to carry the score label.
 */
#include "games/blocks/block_burst/view/grid_cell_controller.h"

#include "foundation/text/format.h"
#include "framework/tween/tween.h"
#include "games/blocks/block_burst/model/blocks_config.h"
#include "games/blocks/block_burst/view/look.h"
#include "games/blocks/shared/block.h"
#include "platform/draw/text.h"

namespace lumidor::block_burst {
namespace {

constexpr float burstSeconds = 0.22f;
constexpr float litShare = 0.38f;

using BlocksConfigData::GetColorForIndex;

}  // namespace

GridCellController::GridCellController(int colorIndex)
    : colorIndex_(colorIndex),
      visuals_(blocks::AddBlock(object, {}, squareSize, GetColorForIndex(colorIndex)))
{}

void GridCellController::HighlightForCanBlast(std::optional<int> colorIndex)
{
    // Both shades start from the configured colour, not from the present tint, so repeated
    // previews do not add up.
    visuals_.tint =
        colorIndex ? GetColorForIndex(*colorIndex).Shaded(-litShare) : GetColorForIndex(colorIndex_);
}

void GridCellController::HighlightForHammer(bool enable)
{
    // An older highlight goes first, so enabling twice does not stack two signs.
    if (highlight_) highlight_->Destroy();
    if (!enable) return;
    highlight_ = visuals_.object.Add("Highlight", {.size = {48, 48}});
    highlight_->With<Image>(BlocksConfigData::GetSignForIndex(colorIndex_), Palette::white.WithAlpha(0.8f));
    VespinTween::Scale(highlight_, 1.25f, 0.5f).SetCurve(Ease::InOutSine).SetLoops(-1, true);
}

void GridCellController::Burst(float delay)
{
    VespinTween::Scale(object, 0, burstSeconds).SetDelay(delay).SetCurve(Ease::InBack(2.5f));
    // Waits for delay and shrinking together: a delay of 0.1 removes the object after 0.32
    // seconds.
    object.DestroyAfter(delay + burstSeconds);
}

void GridCellController::DestroyOnEndGame()
{
    // Only the visuals shrink; scaling the object would shrink the label under it as well.
    GameTween::Scale(visuals_.object, 0, burstSeconds).SetCurve(Ease::BackIn);
    auto& label = object.Add("ExtraScore", {.size = {pitch, pitch}});
    label.With<Text>(Format("+{0}", pointsAtEnd),
                     TextStyle{.size = 44, .tint = GetColorForIndex(colorIndex_), .weight = Weight::Bold});
    GameTween::Scale(label, 1, burstSeconds).SetFrom(0.5f).SetCurve(Ease::BackOut);
}

}  // namespace lumidor::block_burst
