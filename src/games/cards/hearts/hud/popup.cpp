/*
 * Builds the popup with the round, the difficulty and the scores, and passes its two buttons on to
 * the caller. The constructor lays out the card and gathers the content parts; Show then stores
 * the callbacks and fills each part from the game. A press counts only while the popup is shown,
 * onNext_ is still set and the double-tap delay has passed.
 */
#include "games/cards/hearts/hud/popup.h"

#include "games/cards/hearts/hud/score_table.h"
#include "platform/draw/shape.h"
#include "platform/scene/time.h"

namespace lumidor::hearts {

void HeartsTextContent::InitContent(const HsGame& game, Difficulty)
{
    textLabel_.SetFormatted(textTemplate, game.TargetScore);
}

HeartsDifficultyContent::HeartsDifficultyContent(PopupCard& card)
{
    constexpr Vec2 size{260, 64};
    auto& row = card.Row("Difficulty", size.y);
    // The return type is spelled out because a lambda with plain deduction would return the badge
    // by value, not by reference.
    auto addBadge = [&](const char* text, Tint tint, Tint ink) -> SceneObject& {
        auto& badge = row.Add("Badge", {.size = size});
        badge.With<Shape>(tint, size.y / 2);
        badge.Add("Text", {.size = size})
            .With<LocalizedRichText>(text, TextStyle{.size = 40, .tint = ink, .weight = Weight::Bold});
        return badge;
    };
    easyContent_ = addBadge("Easy", Palette::leaf, Palette::white);
    mediumContent_ = addBadge("Medium", Palette::honey, Palette::darkInk);
    hardContent_ = addBadge("Hard", Palette::coral, Palette::white);
}

void HeartsDifficultyContent::InitContent(const HsGame&, Difficulty difficulty)
{
    easyContent_->SetActive(difficulty == Difficulty::Easy);
    mediumContent_->SetActive(difficulty == Difficulty::Medium);
    hardContent_->SetActive(difficulty == Difficulty::Hard);
}

HeartsPopup::HeartsPopup(const char* restartLabel, const char* nextLabel)
{
    PopupCard card(object, {});
    titleLabel_ = card.Title("");
    card.Gap(24);
    object.With<HeartsDifficultyContent>(card);
    card.Gap(44);
    object.With<HeartsScoreTable>(card);
    card.Gap(40);
    object.With<HeartsTextContent>(card);
    card.Gap(48);
    card.Buttons({{.text = restartLabel, .onTap = [this] { OnRestartPressed(); }, .kind = ButtonKind::Quiet},
                  {.text = nextLabel, .onTap = [this] { OnNextPressed(); }}});
    // Gathered after the With calls above; a part added later would get no InitContent from Show.
    for (auto* content : object.GetEach<HeartsPopupContent>()) contents_.push_back(*content);
    FinishBuilding();
}

float HeartsPopup::Show(const HsGame& game, Difficulty difficulty, Action onNext, Action onRestart)
{
    constexpr const char* titleLocalized = "Round {0}";
    onNext_ = std::move(onNext);
    onRestart_ = std::move(onRestart);
    GamePopup::Show();
    // Index counts from 0, so an Index of 2 reads as round 3; without a current round the title
    // says 1.
    titleLabel_->SetFormatted(titleLocalized, game.CurrentRound ? game.CurrentRound->Index + 1 : 1);
    for (auto& content : contents_) content->InitContent(game, difficulty);
    return CardMotion().entry.TotalAnimationTime();
}

void HeartsPopup::OnNextPressed()
{
    // The callback is taken out before it runs, so it runs once, and a Show from inside it can set
    // a new one that isn't wiped afterwards.
    if (onNext_ && AcceptPress()) std::exchange(onNext_, {})();
}

void HeartsPopup::OnRestartPressed()
{
    // An empty onNext_ blocks this button too, so once Next has been accepted there is no restart
    // until Show sets the callbacks again.
    if (onNext_ && AcceptPress()) onRestart_();
}

bool HeartsPopup::AcceptPress()
{
    double now = Time::UnscaledNow();
    // Both buttons share the time of the last accepted press, and a refused press doesn't extend
    // it.
    if (!IsShown() || (timeLastActionPressed_ && now - *timeLastActionPressed_ <= doubleTapDelay))
        return false;
    timeLastActionPressed_ = now;
    return true;
}

}  // namespace lumidor::hearts
