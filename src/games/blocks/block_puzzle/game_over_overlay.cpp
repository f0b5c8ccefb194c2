/*
 * Lays a veil over the board with a text that fades after a while; the veil itself stays.
 */
#include "games/blocks/block_puzzle/game_over_overlay.h"

#include "framework/tween/tween.h"
#include "platform/base/palette.h"
#include "platform/draw/shape.h"
#include "ui/localized_text.h"

namespace lumidor::block_puzzle {
namespace {

const Ease fadeOutCurve = Ease::InOutSine;

}  // namespace

GameOverOverlay::GameOverOverlay()
{
    object.With<Shape>(Palette::veil, 40.f);
    text_ = object.Add("Text", {.size = {900, 120}})
                .With<LocalizedRichText>(
                    "No more space!", TextStyle{.size = 88, .tint = Palette::white, .weight = Weight::Bold});
}

Routine GameOverOverlay::DoGameOverCommon()
{
    // An earlier run left the text at 0.
    text_->alpha = 1;
    object.SetActive(true);
    co_await Seconds(durationBeforeFadeOut);
    GameTween::Alpha(*text_, 0, fadeOutDuration).SetCurve(fadeOutCurve);
    // The tween runs by itself, so its time is waited for here: the routine takes 1.2 + 0.3 = 1.5
    // seconds.
    co_await Seconds(fadeOutDuration);
}

}  // namespace lumidor::block_puzzle
