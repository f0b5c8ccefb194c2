#include "shell/settings/game_settings_popup.h"

#include <algorithm>
#include <optional>

#include "foundation/log/enforce.h"
#include "foundation/scene_util.h"
#include "foundation/text/texts.h"
#include "gameframework/game_info.h"
#include "gameframework/statistics/statistics.h"
#include "models/minigame_settings.h"
#include "models/popups/popup_card.h"
#include "models/popups/popup_manager.h"
#include "models/popups/toast_popup_view.h"
#include "platform/draw/shape.h"
#include "platform/scene/app.h"
#include "platform/widgets/layout.h"
#include "shell/menu/confirmation_popup.h"
#include "shell/menu/difficulty_popup.h"
#include "shell/menu/difficulty_slider.h"
#include "shell/settings/image_toggle.h"
#include "shell/settings/settings_rows.h"
#include "shell/settings/toggle_button.h"

namespace lumidor {
namespace {

using Settings = MinigameSettings;

struct Switch {
    const char *gameId, *text, *smallText;
    GameOption Settings::*option;
};
const Switch switches[] = {
    {"23_DAMA", "Must capture", "Who can take a piece has to", &Settings::CheckersTakesForced},
    {"57_DOTSBOXES", "Finish boxes by itself", "Draws every last line for you",
     &Settings::DotsBoxesAutocomplete},
    {"93_FREECELL", "Move by itself", "Sends cards home that are free", &Settings::FreecellAutoMove},
    {"70_LUDO", "All four home", "Otherwise one token is enough to win", &Settings::LudoFourToWin},
    {"70_LUDO", "Roll by itself", "The dice need no tap", &Settings::LudoAutoRollDice},
    {"111_NUMBERSUMS", "Count up", "Shows the sum you have", &Settings::NumberSumsMiniSumModeUp},
    {"111_NUMBERSUMS", "Count down", "Shows what is still missing", &Settings::NumberSumsMiniSumModeDown},
    {"111_NUMBERSUMS", "Finish by itself", "Clears what is left at the end", &Settings::NumberSumsAutoFinish},
    {"59_SUDOKU", "Tidy notes", "Removes notes that can't be right", &Settings::SudokuNotesAssistance},
    {"3_POOL", "Aiming line", "Shows where the ball goes", &Settings::PoolUseGuideline},
    {"115_NUMBERDROP", "Falling blocks", "They sink by themselves", &Settings::NumberDropAutoFall},
    {"71_YAZY", "Preview scores", "Shows what each row would bring", &Settings::YazyPreviewScores},
};

// Classic, or modern while the option is on.
struct Looks {
    const char *gameId, *title, *picture;
    float pictureHeight;
    GameOption Settings::*option;
};
const Looks looks[] = {
    {"3_POOL", "Table", "table", 532, &Settings::PoolUseNewStyle},
    {"93_FREECELL", "Cards", "cards", 420, &Settings::FreecellUseModernLook},
    {"58_SOLITAIRE", "Cards", "cards", 420, &Settings::SolitaireUseModernLook},
};

}  // namespace

bool SettingsMiniGamePopupView::HasOptions(const GameInfo& gameInfo)
{
    auto isIts = [&](auto& option) { return option.gameId == gameInfo.id; };
    return std::any_of(std::begin(switches), std::end(switches), isIts) ||
           std::any_of(std::begin(looks), std::end(looks), isIts);
}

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
    cards_ = Page().Add("Cards", {.at = {0, 430}, .size = {900, 0}, .pivot = {0.5f, 1}});
    cards_->With<Column>(46.f);
}

void SettingsMiniGamePopupView::UpdateGameInfo(const GameInfo& gameInfo, Difficulty difficulty,
                                               GameDifficultyPopupView& difficultyPopupView)
{
    gameInfo_ = &gameInfo;
    difficulty_ = difficulty;
    difficultyPopupView_ = difficultyPopupView;
    head_->Show(gameInfo, "Choose how you like to play.");
    cards_->DeleteAllChildren();
    AddSwitches();
    AddLooks();
    if (OffersReset(gameInfo, difficulty)) AddReset();
}

void SettingsMiniGamePopupView::AddSwitches()
{
    toggles_.clear();
    std::optional<SettingsCard> card;
    for (auto& each : switches) {
        if (each.gameId != gameInfo_->id) continue;
        if (!card) card.emplace(*cards_, SettingsLook::game);
        auto option = each.option;
        auto& toggle = card->AddToggle(
            {each.text, each.smallText, ""}, [option]() -> bool { return Settings::Instance().*option; },
            [this, option](bool on) { Set(option, on); });
        toggles_.emplace_back(option, toggle);
    }
}

// The two sums of number sums exclude each other.
void SettingsMiniGamePopupView::Set(Option option, bool on)
{
    auto& settings = Settings::Instance();
    settings.*option = on;
    Option up = &Settings::NumberSumsMiniSumModeUp, down = &Settings::NumberSumsMiniSumModeDown;
    if (!on || (option != up && option != down)) return;
    Option other = option == up ? down : up;
    for (auto& [its, toggle] : toggles_)
        if (its == other && settings.*other) toggle->Pressed();
}

void SettingsMiniGamePopupView::AddLooks()
{
    for (auto& each : looks) {
        if (each.gameId != gameInfo_->id) continue;
        constexpr float titleHeight = 138;
        float height = ImageToggle::HeightFor(each.pictureHeight);
        auto& card = AddCard(*cards_, each.title, {.size = {900, titleHeight + height}});
        card.Add("Title",
                 {.at = {56, -79}, .size = {788, 66}, .anchor = Anchors::TopLeft, .pivot = {0, 0.5f}})
            .With<LocalizedRichText>(each.title,
                                     TextStyle{.size = 50, .weight = Weight::Bold, .align = Align::Left});
        auto picture = [&](const char* look) { return Format("settings/{0}_{1}", each.picture, look); };
        auto& choice = card.Add("Looks", {.at = {0, -titleHeight / 2}, .size = {900, height}})
                           .With<ImageToggle>(std::array{ImageToggle::Option{picture("classic"), "Classic"},
                                                         ImageToggle::Option{picture("modern"), "Modern"}},
                                              each.pictureHeight);
        auto option = each.option;
        choice.Init(Settings::Instance().*option,
                    [option](int look) { Settings::Instance().*option = look == 1; });
    }
}

// --- back to the first level --------------------------------------------------------------------------

void SettingsMiniGamePopupView::AddReset()
{
    auto& card = AddCard(*cards_, "Reset", {.size = {900, 330}});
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
    auto& text = *button.object.Child("Text")->Get<Text>();
    text.tint = Palette::Pair(0xC34C4E, 0xF38F91);
    text.style.size = 46;
}

std::string SettingsMiniGamePopupView::GetDifficultyStringColored() const
{
    auto color = GameDifficultySlider::TextColorOf(difficulty_).In(App::Current().IsDark());
    return Format("<color=#{0}>{1}</color>", color.ToHex(),
                  ToUpperSafe(LocalizedString(ToCamelCaseString(difficulty_)).GetLocalized()));
}

void SettingsMiniGamePopupView::OnResetProgressTap()
{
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
    popup.OnDifficultyChanged();
    DoAfterDelay(popup, 0.2, [&popup, difficulty = difficulty_] {
        ToastPopupView::ShowToast(
            Format("Progress reset for difficulty {0}!", ToUpperSafe(EnumName(difficulty))));
        popup.timeSinceShowedProgressResetToast.Reset();
    });
    if (HasOptions(*gameInfo_))
        UpdateGameInfo(*gameInfo_, difficulty_, popup);
    else
        Close();
}

// What the difficulty popup says of the game may depend on an option.
void SettingsMiniGamePopupView::CloseStarted()
{
    if (difficultyPopupView_) difficultyPopupView_->UpdateDescriptionText();
}

}  // namespace lumidor
