/*
 * Builds the card that offers another life and lets one answer out for each showing. Show picks
 * the text, keeps the callback and hands over to ShowAgain, which opens a new round for the same
 * callback by resetting the timer and the flag. Both buttons end in Answer, which checks these
 * before it calls back.
 */
#include "gameframework/results/game_over_extra_life.h"

#include "gameframework/tokens/token_manager.h"
#include "gameframework/widgets/power_button.h"
#include "models/popups/popup_card.h"
#include "models/popups/text_height.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/input/shortcut.h"
#include "platform/widgets/layout.h"

namespace lumidor {
namespace {

// What the life costs, on a white background beside the text.
SceneObject& AddPrice(SceneObject& button, const char* name, float width, const char* icon, Tint tint)
{
    auto& price = button.Add(name, {.size = {width, 110}, .active = false});
    price.With<Shape>(Palette::white, 55);
    price.Add("Icon", {.at = {55, 0}, .size = {72, 76}, .anchor = Anchors::Left}).With<Image>(icon, tint);
    return price;
}

}  // namespace

PowerButton& AddSaveMe(SceneObject& row, std::function<void()> onTap)
{
    row.With<Shape>(Palette::coral, 85, 12);
    row.With<Row>(36);
    auto& text = row.Add("Text", {.size = {440, 110}});
    text.With<LocalizedRichText>("Save Me",
                                 TextStyle{.size = 72, .tint = Palette::white, .weight = Weight::Bold});
    text.With<TextHeight>(TextHeight::Lines::Balanced);
    auto& button = row.With<PowerButton>();
    button.button = row.With<WButton>(std::move(onTap));
    row.With<Shortcut>(Shortcut::enter);
    button.valueToken = AddPrice(row, "Tokens", 230, "token", {});
    // Fills the price but is 110 narrower: 120 of 230. The shift of 42 puts its left edge at 97,
    // just past the icon, which ends at 91.
    button.valueTokenText =
        button.valueToken->Add("Number", {.at = {42, 0}, .size = {-110, 0}, .anchor = Anchors::Fill})
            .With<Text>("", TextStyle{.size = 60, .tint = Palette::darkInk, .weight = Weight::Bold});
    button.add = AddPrice(row, "Add", 110, "plus", Palette::coral);
    button.addWithVideo = AddPrice(row, "AddWithVideo", 110, "video", Palette::coral);
    return button;
}

GameOverExtraLife::GameOverExtraLife()
{
    PopupCard card(object, {.badge = "heart", .accent = Palette::coral});
    card.Title("One more chance?");
    // Empty for now, since the wording depends on the game and on the tokens at the time of Show.
    description_ = card.Text("");
    powerButtonExtraLife_ = AddSaveMe(card.Row("SaveMe", 170), [this] { OnSaveMeClick(); });
    card.Button({.text = "No, thanks", .onTap = [this] { OnHomeClick(); }, .kind = ButtonKind::Plain});
    FinishBuilding();
}

void GameOverExtraLife::Show(bool gameIsScoreBased, std::function<void(bool)> completionCallback)
{
    SetDescription(gameIsScoreBased);
    onCompletionCallback_ = std::move(completionCallback);
    ShowAgain();
}

void GameOverExtraLife::ShowAgain()
{
    UpdatePowerButtonTokenCount(false);
    GamePopup::Show();
    timeSinceShow_.Reset();
    hasAnswered_ = false;
}

void GameOverExtraLife::SetDescription(bool gameIsScoreBased)
{
    constexpr const char* descriptions[2][2] = {
        {"Tap 'Save Me' to receive an extra life to finish the level",
         "Use a token to receive an extra life to finish the level?"},
        {"Tap 'Save Me' to receive an extra life to keep playing",
         "Use a token to receive an extra life to keep playing?"},
    };
    // The row is the kind of game, the column whether there is a token. A game with a score and 2
    // tokens reads [1][1], "Use a token to receive an extra life to keep playing?"
    description_->Set(descriptions[gameIsScoreBased][TokenManager::Instance().TokenCount() > 0]);
}

void GameOverExtraLife::UpdatePowerButtonTokenCount(bool doIncreaseAnimation)
{
    powerButtonExtraLife_->SetNumber(0, doIncreaseAnimation, true);
}

void GameOverExtraLife::Answer(bool saveMe)
{
    // The exchange has to come last: a tap at 650 ms is dropped without using up the answer, and
    // one at 700 ms counts. Were the flag set first, an early tap would block both buttons until
    // ShowAgain.
    if (!IsShown() || timeSinceShow_.Ms() < minTimeBeforeAcceptTap || std::exchange(hasAnswered_, true))
        return;
    if (onCompletionCallback_) onCompletionCallback_(saveMe);
}

}  // namespace lumidor
