/*
 * Decides, when the popup opens, whether a bubble may show on the settings button or on the star,
 * and shows it. Counters in one model tell what the player has already done, GlobalAbSettings sets
 * how readily the hints come, and a timer shared by both keeps them apart. The settings hint is
 * tried first, so when it shows, the other has to wait.
 */
#include "shell/menu/difficulty_hints.h"

#include "foundation/log/enforce.h"
#include "foundation/save/model.h"
#include "gameframework/game_info.h"
#include "models/global_ab_settings.h"
#include "platform/draw/shape.h"
#include "platform/input/touch.h"
#include "shell/menu/favourites.h"
#include "shell/settings/game_settings_popup.h"
#include "ui/custom_toast_counter.h"
#include "ui/localized_text.h"

namespace lumidor {
namespace {

constexpr double secondsApart = 120;  // seconds between two hints
constexpr Vec2 size{520, 150};

Model Counters()
{
    return Model("tutorial");
}

// A bubble whose tip points up or down at the middle of the button.
WTransition& AddBubble(SceneObject& button, const char* text, Vec2 at)
{
    auto& bubble = button.Add("Hint", {.at = at, .size = size, .active = false});
    // A bubble above the button (positive y) gets its tip at the bottom edge, one below at the top
    // edge, and -at.x undoes the sideways shift. With {-40, -180} the tip lands at {40, 75}, right
    // under the button's middle.
    float tip = (at.y > 0 ? -1.f : 1.f) * size.y / 2;
    bubble.Add("Tip", {.at = {-at.x, tip}, .size = {44, 44}, .turn = 45}).With<Shape>(Palette::ink, 8);
    bubble.With<Shape>(Palette::ink, 36);
    bubble.Add("Text", {.size = {size.x - 56, size.y - 24}})
        .With<LocalizedRichText>(text, TextStyle{.size = 40, .tint = Palette::paper, .wraps = true});
    return bubble.With<WTransition>(Looks::Pop());
}

// Variant 2 and those above 5 take the default pace. Lower ones don't get here, as
// WantsSettingsHint has already refused them.
CustomToastCounter::Pace SettingsHintPace(int variant)
{
    switch (variant) {
        case 3: return {.minTimesBeforeFirstShow = 1};
        case 4: return {.minTimesBeforeFirstShow = 1, .minFurtherTimesBeforeSecondShow = 4};
        case 5: return {.minTimesBeforeFirstShow = 1, .maxShows = 1};
        default: return {};
    }
}

float FavouriteHintSeconds(int variant)
{
    return variant < 1 ? 3 : variant < 3 ? 4 : variant == 3 ? 5 : 6;
}

}  // namespace

DifficultyHints::DifficultyHints(SceneObject& settingsButton, SceneObject& favouriteButton)
    : gameSettingsHint_(AddBubble(settingsButton, "Play it your way: here are its options!", {-40, -180})),
      favouriteHint_(AddBubble(favouriteButton, "A star puts the game first in the menu!", {-170, -160}))
{}

int DifficultyHints::TimesDone(const std::string& what)
{
    return Counters().GetInt(what, 0);
}

void DifficultyHints::NoteDone(const std::string& what)
{
    Counters().SetInt(what, TimesDone(what) + 1);
}

void DifficultyHints::Consider(const GameInfo& gameInfo)
{
    // A bubble left from the last opening goes first. Showing the settings hint resets the timer,
    // so WantsFavouriteHint then refuses and the two don't appear together.
    for (auto& hint : {gameSettingsHint_, favouriteHint_}) hint->object.SetActive(false);
    if (WantsSettingsHint(gameInfo)) Show(*gameSettingsHint_);
    if (!WantsFavouriteHint(gameInfo)) return;
    Show(*favouriteHint_);
    favouriteHint_->disappearDelay =
        FavouriteHintSeconds(GlobalAbSettings::Instance().FavouriteToastDuration());
    favouriteHint_->DisappearWithDelay();
}

bool DifficultyHints::WantsSettingsHint(const GameInfo& gameInfo) const
{
    auto& variants = GlobalAbSettings::Instance();
    int variant = variants.ShowMiniGameSettingsHint();
    if (variant < 2 || !SettingsMiniGamePopupView::HasMinigameSettings(gameInfo)) return false;
    if (TimesDone("numGameSettingsShows_" + gameInfo.id) > 0) return false;
    if (variants.ShowMiniGameSettingsHintOnlyForLudo() && !gameInfo.alwaysHintsAtOptions) return false;
    if (timeSinceShowedAnyToast_.IsStartedAndTimeSinceLessThan(secondsApart)) return false;
    // Combined, the games share one counter; otherwise each game id has its own. The counter is
    // asked last, when nothing else speaks against the hint.
    bool combined = variants.CountMiniGameSettingsHintCombined();
    return CustomToastCounter("gameSettingsHint_" + (combined ? "combined" : gameInfo.id))
        .ShouldShow(SettingsHintPace(variant));
}

bool DifficultyHints::WantsFavouriteHint(const GameInfo& gameInfo) const
{
    // The setting is itself the number of starts that this game needs: at 3 the hint waits for
    // three of them. Below 2 there is no hint; a value above 5 is reported and taken as 2.
    int starts = GlobalAbSettings::Instance().ShowFavouriteToast();
    if (starts > 5) {
        Enforce::Fail(Format("Unexpected value for showFavouriteAbVal:{0}", starts));
        starts = 2;
    }
    CustomToastCounter counter("favourite_toast");
    if (starts < 2 || counter.NumShows() > 0 || TimesDone("numTimesFavourited") > 0) return false;
    if (Favourites::IsFavourite(gameInfo.id) || TimesDone("numGameStarts_" + gameInfo.id) < starts)
        return false;
    if (timeSinceShowedAnyToast_.IsStartedAndTimeSinceLessThan(secondsApart)) return false;
    return counter.ShouldShow({.maxShows = 1});
}

void DifficultyHints::Show(WTransition& hint)
{
    hint.Appear();
    timeSinceShowedAnyToast_.Reset();
}

// A touch anywhere dismisses it.
void DifficultyHints::OnFrame()
{
    // Show has reset the timer, so a touch that begins in the first 0.4 seconds leaves the hint
    // standing.
    if (!favouriteHint_->object.IsActive() || timeSinceShowedAnyToast_.Seconds() < 0.4) return;
    for (auto& touch : Input::Touches())
        if (touch.phase == TouchPhase::Began) return favouriteHint_->Disappear();
}

}  // namespace lumidor
