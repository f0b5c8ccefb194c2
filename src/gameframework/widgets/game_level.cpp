/*
 * Shows two centred lines in the top bar, a level and its difficulty, or two captions in their
 * place. The constructor builds both texts and a burst of sparks that stays inactive until a
 * level-up. SetCaption() writes into the same two texts as SetLevel() and SetDifficulty(), so the
 * last call wins.
 */
#include "gameframework/widgets/game_level.h"

#include "framework/tween/tween.h"
#include "gameframework/widgets/caption_text.h"
#include "gameframework/widgets/ground_ink.h"
#include "platform/draw/particles.h"
#include "ui/localized_text.h"

namespace lumidor {

GameLevel::GameLevel()
{
    levelText_ = object.Add("Level", {.at = {0, -98}, .size = {560, 80}, .anchor = Anchors::Top})
                     .With<LocalizedRichText>("", TextStyle{.size = 56, .weight = Weight::Bold});
    difficultyText_ = object.Add("Difficulty", {.at = {0, -154}, .size = {560, 50}, .anchor = Anchors::Top})
                          .With<LocalizedRichText>("", TextStyle{.size = 34, .tint = Palette::softInk});
    for (auto* text : {&levelText_, &difficultyText_}) (*text)->object.With<GroundInk>(**text);
    newLevelEffect_ = object.Add("LevelUp", {.at = {0, -98}, .anchor = Anchors::Top, .active = false});
    newLevelEffect_->With<Particles>(Burst{.count = 22,
                                           .picture = "spark",
                                           .tints = {Palette::honey, Palette::coral, Palette::leaf},
                                           .seconds = 0.8f,
                                           .size = 34,
                                           .gravity = -500,
                                           .area = {260, 40}});
}

void GameLevel::SetLevel(int level, bool doLevelUpAnimation)
{
    levelText_->SetFormatted(levelTextString, level);
    if (doLevelUpAnimation) TriggerLevelUpAnimation();
}

void GameLevel::SetDifficulty(Difficulty difficulty)
{
    difficultyText_->Set(ToCamelCaseString(difficulty));
}

void GameLevel::SetCaption(const CaptionText& title, const CaptionText& small)
{
    object.SetActive(true);
    title.WriteTo(*levelText_);
    small.WriteTo(*difficultyText_);
}

void GameLevel::TriggerLevelUpAnimation()
{
    // Off and on again, because an effect still active from the last level-up would see no change
    // in being switched on.
    newLevelEffect_->SetActive(false);
    newLevelEffect_->SetActive(true);
    GameTween::Punch(levelText_->object, 1.15f);
}

// Leaves the difficulty line as it is, and takes away a burst along with the level it belongs to.
void GameLevel::ClearLevelText()
{
    levelText_->SetText("");
    newLevelEffect_->SetActive(false);
}

void GameLevel::SetTextColor(Tint color)
{
    // GroundInk goes off while a fixed colour is set, and ResetTextColor() turns it on again
    // without touching the tint. The difficulty line keeps its own GroundInk throughout.
    levelText_->object.Get<GroundInk>()->SetEnabled(false);
    levelText_->tint = color;
}

void GameLevel::ResetTextColor()
{
    levelText_->object.Get<GroundInk>()->SetEnabled(true);
}

}  // namespace lumidor
