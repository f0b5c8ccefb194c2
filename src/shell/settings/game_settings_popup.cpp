/*
 * Fills a screen with cards for one game: switches for its options, a choice between two looks,
 * and the way back to level 1. UpdateGameInfo builds the cards from the GameInfo before the popup
 * opens, and again after a reset if the game has settings. Switches and looks write to
 * MinigameSettings at once, through member pointers. A reset asks for confirmation first and then
 * tells the difficulty popup, which also refreshes its description when this screen closes.
 */
#include "shell/settings/game_settings_popup.h"

#include <optional>

#include "foundation/log/enforce.h"
#include "foundation/scene_util.h"
#include "foundation/text/texts.h"
#include "gameframework/game_info.h"
#include "gameframework/statistics/statistics.h"
#include "models/minigame_settings.h"
#include "models/popups/confirmation_popup.h"
#include "models/popups/popup_card.h"
#include "models/popups/toast_popup_view.h"
#include "platform/app/app.h"
#include "platform/widgets/layout.h"
#include "shell/menu/difficulty_popup.h"
#include "shell/menu/difficulty_slider.h"
#include "shell/settings/image_toggle.h"
#include "shell/settings/settings_rows.h"
#include "shell/settings/toggle_button.h"

namespace lumidor {
namespace {

using Settings = MinigameSettings;

}  // namespace

// Leaves the reset out on purpose: OnResetProgressOk asks this to learn whether the screen still
// has something to show afterwards.
bool SettingsMiniGamePopupView::HasMinigameSettings(const GameInfo& gameInfo)
{
    return !gameInfo.options.empty() || gameInfo.looks;
}

// A game without support for it ends the check before its level is looked up.
bool SettingsMiniGamePopupView::OffersReset(const GameInfo& gameInfo, Difficulty difficulty)
{
    return gameInfo.supportsProgressReset &&
           Settings::Instance().ShouldShowProgressReset(gameInfo.id, difficulty,
                                                        Statistics::GetLevel(gameInfo.id, difficulty));
}

SettingsMiniGamePopupView::SettingsMiniGamePopupView()
{
    AddCloseButton();
    head_ = Page().Add("Game", {.at = {0, 495}}).With<GameHead>();
    // The cards hang from 430 downwards and the column places them 46 apart, so a card can be left
    // out without moving others by hand.
    cards_ = Page().Add("Cards", {.at = {0, 430}, .size = {900, 0}, .pivot = {0.5f, 1}});
    cards_->With<Column>(46.f);
}

void SettingsMiniGamePopupView::UpdateGameInfo(const GameInfo& gameInfo, Difficulty difficulty,
                                               GameDifficultyPopupView& difficultyPopupView)
{
    // Kept as an address and read again by later taps, so the GameInfo must outlive them.
    gameInfo_ = &gameInfo;
    difficulty_ = difficulty;
    difficultyPopupView_ = difficultyPopupView;
    head_->Show(gameInfo);
    Enforce::True(HasMinigameSettings(gameInfo) || gameInfo.supportsProgressReset,
                  "SettingsMiniGamePopupView - No content to show for " + gameInfo.id + "!?");
    // The toggles go with their cards, so AddSwitches has to follow even for a game without
    // options: it clears toggles_, which still refers to them.
    cards_->DeleteAllChildren();
    AddSwitches();
    if (gameInfo.looks) AddLooks(*gameInfo.looks);
    if (OffersReset(gameInfo, difficulty)) AddReset();
}

void SettingsMiniGamePopupView::AddSwitches()
{
    toggles_.clear();
    std::optional<SettingsCard> card;
    for (auto& each : gameInfo_->options) {
        // Made at the first option only, so that a game without any gets no empty card.
        if (!card) card.emplace(*cards_, SettingsLook::game);
        // The lambdas are called long after the loop, so they hold copies of the member pointer
        // and of the switch.
        auto option = each.option;
        auto& toggle = card->AddToggle(
            {each.text, each.smallText, ""}, [option]() -> bool { return Settings::Instance().*option; },
            [this, each](bool on) { Set(each, on); });
        toggles_.emplace_back(option, toggle);
    }
}

void SettingsMiniGamePopupView::Set(const OptionSwitch& changed, bool on)
{
    auto& settings = Settings::Instance();
    // Stored first, because the head's text and the check for excluded options below read the
    // settings.
    settings.*changed.option = on;
    head_->Show(*gameInfo_);  // its description may depend on the option
    // Turning an option on presses the toggle of the one that it excludes, if that is on, as a tap
    // would. Turning one off presses nothing, so two options that exclude each other can't press
    // back and forth.
    for (auto& [option, toggle] : toggles_)
        if (on && option == changed.excludes && settings.*option) toggle->Pressed();
}

void SettingsMiniGamePopupView::AddLooks(const OptionLooks& looks)
{
    constexpr float titleHeight = 138;
    // The toggle's height follows the picture's: a picture of 400 needs 590, which makes the card
    // 728 high with its title.
    float height = ImageToggle::HeightFor(looks.pictureHeight);
    auto& card = AddCard(*cards_, looks.title, {.size = {900, titleHeight + height}});
    card.Add("Title", {.at = {56, -79}, .size = {788, 66}, .anchor = Anchors::TopLeft, .pivot = {0, 0.5f}})
        .With<LocalizedRichText>(looks.title,
                                 TextStyle{.size = 50, .weight = Weight::Bold, .align = Align::Left});
    // A picture named "board" would give "settings/board_classic" and "settings/board_modern", so
    // both images must exist under such names.
    auto picture = [&](const char* look) { return Format("settings/{0}_{1}", looks.picture, look); };
    // Half the title's height downwards, so that the choice fills just what the title leaves. In a
    // card of 728 it spans 226 to -364, below a strip of 138.
    auto& choice = card.Add("Looks", {.at = {0, -titleHeight / 2}, .size = {900, height}})
                       .With<ImageToggle>(std::array{ImageToggle::Option{picture("classic"), "Classic"},
                                                     ImageToggle::Option{picture("modern"), "Modern"}},
                                          looks.pictureHeight);
    auto option = looks.option;
    // The setting tells whether the modern look is chosen, so false and true match the indexes 0
    // and 1 of the array above.
    choice.Init(Settings::Instance().*option,
                [option](int look) { Settings::Instance().*option = look == 1; });
}

// --- back to the first level --------------------------------------------------------------------------

void SettingsMiniGamePopupView::AddReset()
{
    auto& card = AddCard(*cards_, "Reset", {.size = {900, 330}});
    // The places count from the card's top edge, and each box is 1.3 times as high as its letters:
    // 65 for size 50.
    auto addText = [&](const char* text, float y, const TextStyle& style) -> LocalizedRichText& {
        return card.Add("Text", {.at = {0, y}, .size = {788, style.size * 1.3f}, .anchor = Anchors::Top})
            .With<LocalizedRichText>(text, style);
    };
    addText("", -79, {.size = 50, .weight = Weight::Bold, .align = Align::Left})
        .SetFormatted("Back to level 1 in {0}?", GetDifficultyStringColored());
    addText("This can't be undone!", -141, {.size = 42, .tint = Palette::softInk, .align = Align::Left});
    auto& button = AddButton(
        card, {.text = "Reset", .onTap = [this] { OnResetProgressTap(); }, .kind = ButtonKind::Quiet},
        {.at = {-224, -85}, .size = {340, 96}});
    // Finds the label by its name, so this depends on AddButton calling that child "Text". The
    // colour is set afterwards to replace the one that the button came with.
    auto& text = *button.object.Child("Text")->Get<Text>();
    text.tint = Palette::Pair(0xC34C4E, 0xF38F91);
    text.style.size = 46;
}

std::string SettingsMiniGamePopupView::GetDifficultyStringColored() const
{
    // The colour is written into the text as a hex number, so it has to be picked for the light or
    // dark theme here and can't follow a tint.
    auto color = GameDifficultySlider::TextColorOf(difficulty_).In(App::Current().IsDark());
    return Format("<color=#{0}>{1}</color>", color.ToHex(),
                  ToUpperSafe(LocalizedString(ToCamelCaseString(difficulty_)).GetLocalized()));
}

void SettingsMiniGamePopupView::OnResetProgressTap()
{
    Log::Info("OnResetProgressTap()");
    // Nothing is cleared before the player confirms; only the OK callback leads to
    // OnResetProgressOk.
    GenericConfirmationPopupView::ShowPopup(
        {.title = "Are You Sure?",
         .description = "This will reset the level back to level 1 in {0}.\n\nYou can't undo this action!",
         .okText = "Yes",
         .cancelText = "Cancel",
         .about = GetDifficultyStringColored()},
        [this] { OnResetProgressOk(); });
}

void SettingsMiniGamePopupView::OnResetProgressOk()
{
    Settings::Instance().AddPendingProgressReset(gameInfo_->id, difficulty_);
    Statistics::ClearLevel(gameInfo_->id, difficulty_);
    auto& popup = *difficultyPopupView_;
    // Comes after ClearLevel, so that the difficulty popup doesn't pick up the old level again.
    popup.OnDifficultyChanged();
    // The delay belongs to the difficulty popup and captures that popup and a copy of the
    // difficulty, not this, because this screen may close before the 0.2 seconds are over.
    DoAfterDelay(popup, 0.2, [&popup, difficulty = difficulty_] {
        ToastPopupView::ShowToast(
            Format("Progress reset for difficulty {0}!", ToUpperSafe(EnumName(difficulty))));
        popup.timeSinceShowedProgressResetToast.Reset();
    });
    // With settings to show, the cards are built anew and OffersReset decides afresh about the
    // reset card. Otherwise the reset was all there was, and the screen closes.
    if (HasMinigameSettings(*gameInfo_))
        UpdateGameInfo(*gameInfo_, difficulty_, popup);
    else
        Close();
}

// What the difficulty popup says of the game may depend on an option.
void SettingsMiniGamePopupView::CloseStarted()
{
    // Nothing to tell if no difficulty popup was ever handed over.
    if (difficultyPopupView_) difficultyPopupView_->UpdateDescriptionText();
}

}  // namespace lumidor
