#include "games/blocks/block_puzzle/game_over_overlay.h"

#include "framework/tween/tween.h"
#include "platform/base/palette.h"
#include "platform/draw/shape.h"
#include "ui/localized_text.h"

namespace lumidor::block_puzzle {
namespace {

constexpr float durationBeforeFadeOut = 0.8f, fadeOutDuration = 0.3f;
const Ease fadeOutCurve = Ease::InOutSine;

LocalizedRichText& AddWords(SceneObject& overlay, const char* name, const char* words)
{
    return overlay.Add(name, {.size = {900, 120}})
        .With<LocalizedRichText>(words,
                                 TextStyle{.size = 88, .tint = Palette::white, .weight = Weight::Bold});
}

}  // namespace

GameOverOverlay::GameOverOverlay()
{
    object.With<Shape>(Palette::veil, 40.f);
    text_ = AddWords(object, "Text", "No more space!");
    easyElement_ = AddWords(object, "EasyElement", "Easy").object;
    mediumElement_ = AddWords(object, "MediumElement", "Medium").object;
    hardElement_ = AddWords(object, "HardElement", "Hard").object;
}

Routine GameOverOverlay::DoGameOverCommon(Difficulty difficulty)
{
    for (auto& element : {easyElement_, mediumElement_, hardElement_}) element->SetActive(false);
    text_->alpha = 1;
    object.SetActive(true);
    co_await Seconds(durationBeforeFadeOut);
    GameTween::Alpha(*text_, 0, fadeOutDuration).SetCurve(fadeOutCurve);
    co_await Seconds(fadeOutDuration);
    auto& element = difficulty == Difficulty::Easy     ? easyElement_
                    : difficulty == Difficulty::Medium ? mediumElement_
                                                       : hardElement_;
    element->SetActive(true);
}

}  // namespace lumidor::block_puzzle
