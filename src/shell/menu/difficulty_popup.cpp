/*
 * Lets the player pick a difficulty for one game and go on from there. UpdateGameInfo has to run
 * before Open, because the handlers read the game through gameInfo_. The slider holds the chosen
 * difficulty; a change reaches OnDifficultyChanged, which refreshes what depends on it and shares
 * out the button row anew. A press on Play passes CanPress, hands the difficulty to GameView and
 * starts the game, at times by way of the tutorial, whose closing then starts it.
 */
#include "shell/menu/difficulty_popup.h"

#include "foundation/log/enforce.h"
#include "framework/haptic.h"
#include "gameframework/game_info.h"
#include "gameframework/host/game_menu.h"
#include "gameframework/host/game_view.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/tutorial/tutorial_popup_view.h"
#include "models/global_ab_settings.h"
#include "models/minigame_settings.h"
#include "models/popups/popup_card.h"
#include "models/popups/popup_manager.h"
#include "models/popups/toast_popup_view.h"
#include "models/user.h"
#include "platform/draw/image.h"
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"
#include "platform/input/double_click.h"
#include "platform/widgets/layout.h"
#include "shell/main_view.h"
#include "shell/menu/difficulty_face.h"
#include "shell/menu/difficulty_hints.h"
#include "shell/menu/difficulty_slider.h"
#include "shell/menu/favourites.h"
#include "shell/menu/mode_popups.h"
#include "shell/settings/game_settings_popup.h"

namespace lumidor {
namespace {

constexpr Tint unsetStar = Palette::Pair(0xA8A294, 0x83879F);
// Used by the row and again in OnDifficultyChanged, which works out the widths; both need the same
// gap.
constexpr float buttonGap = 18;

// Whether the tutorial opens before the first play.
bool TutorialComesFirst(const GameInfo& game)
{
    // The count also rises when the tutorial is opened with the help button, so a player who read
    // it there isn't sent through it here. A game's own forcesTutorial, where set, overrules the
    // general setting.
    if (!game.HasTutorial() || DifficultyHints::TimesDone("numShows_" + game.id) > 0) return false;
    if (MinigameSettings::PlayedAlready(game.id)) return false;
    return game.forcesTutorial ? game.forcesTutorial() : GlobalAbSettings::Instance().ShowTutorialFirstTime();
}

std::optional<std::vector<int>> TutorialPagesOf(const GameInfo& game)
{
    // Gives the indexes of the pages to show, or no value when the game has no filter or its
    // markers don't match its pages in number. With four pages and a refusal for markers[2] it
    // gives 0, 1 and 3.
    auto& markers = game.tutorialPagesMarkerIndexes;
    if (!game.showsTutorialPage || !Enforce::Equal(int(markers.size()), game.tutorialNumPages)) return {};
    std::vector<int> pages;
    for (int page = 0; page < game.tutorialNumPages; ++page)
        if (game.showsTutorialPage(markers[page])) pages.push_back(page);
    return pages;
}

}  // namespace

// --- what it is made of -------------------------------------------------------------------------------

GameDifficultyPopupView::GameDifficultyPopupView(OwnLayout)
{
    // These two are common to the layouts. The star has to exist before AddButtons, which hangs a
    // hint on it.
    AddCloseButton();
    AddFavouriteButton();
}

GameDifficultyPopupView::GameDifficultyPopupView() : GameDifficultyPopupView(OwnLayout())
{
    AddGameHead(364);
    auto& card = AddCard(Page(), "Card", {.at = {0, 40}, .size = {900, 560}});
    auto& slider = AddSlider(card, -124, 36);
    auto& face = card.Add("Face", {.at = {0, 50}, .size = {152, 152}}).With<DifficultyFace>(76.f);
    slider.SetFace(face);
    slider.AddName(card.Add("Name", {.at = {0, 202}, .size = {700, 84}}),
                   {.size = 64, .weight = Weight::Bold});
    AddPlayButton(Page(), {.at = {0, -415}, .size = {700, 150}});
    AddButtons(-675);
}

void GameDifficultyPopupView::AddGameHead(float bottom)
{
    head_ = Page().Add("Game", {.at = {0, bottom}}).With<GameHead>();
}

GameDifficultySlider& GameDifficultyPopupView::AddSlider(SceneObject& card, float y, float labelSize)
{
    auto& slider = card.Add("Slider", {.at = {0, y}}).With<GameDifficultySlider>(labelSize);
    slider.onSliderChanged.Add([this] { OnDifficultyChanged(); });
    difficultySlider_ = slider;
    return slider;
}

void GameDifficultyPopupView::AddPlayButton(SceneObject& parent, const Place& place)
{
    auto play = [this] { OnPlayButtonClicked(); };
    playButton_ = AddButton(parent, {.text = "Play", .onTap = play}, place);
    // Both buttons lie in the same place, and UpdatePlayButton leaves exactly one of them active.
    playButtonLevels_ = AddButton(parent, {.text = "Play", .onTap = play, .smallText = "Level {0}"}, place);
    auto& small = *playButtonLevels_->object.Child("SmallText");
    small.SetAt(small.At() - Vec3{0, 8, 0});
    small.Get<Text>()->style.size = 38;
}

// Each is there only when it leads somewhere; the others then share the room.
void GameDifficultyPopupView::AddButtons(float y)
{
    auto& row = Page().Add("Buttons", {.at = {0, y}, .size = {900, 150}});
    row.With<Row>(buttonGap);
    auto add = [&](const char* text, auto onTap) {
        // The width stays 0 until OnDifficultyChanged shares out the row.
        auto& button = row.Add(text, {.size = {0, row.Size().y}});
        button.With<Shape>(Palette::card, 40, 8);
        button.Add("Text", {.size = {-24, 60}, .anchor = {{0, 0.5f}, {1, 0.5f}}})
            .With<LocalizedRichText>(text, TextStyle{.size = 38, .weight = Weight::Bold});
        return Ref(button.With<WButton>([this, onTap] { (this->*onTap)(); }));
    };
    helpButton_ = add("How to play", &GameDifficultyPopupView::OnHelpButtonClicked);
    statisticsButton_ = add("Statistics", &GameDifficultyPopupView::OnStatisticsButtonClicked);
    minigameSettingsButton_ = add("Settings", &GameDifficultyPopupView::OnMinigameSettingsButtonClicked);
    // The bubbles become children of these two objects, so both must be built by now.
    hints_ = object.With<DifficultyHints>(minigameSettingsButton_->object, star_->object);
    star_->object.Parent()->SetLast();  // its hint reaches over the game's picture
}

void GameDifficultyPopupView::AddFavouriteButton()
{
    auto& button = AddIconDisc(Page(), "Favourite", "star",
                               {.at = {-96, -120}, .size = {104, 104}, .anchor = Anchors::TopRight});
    star_ = button.Child("Icon")->Get<Image>();
    star_->object.SetSize({70, 70});
    addEffect_ = button.Add("Effect").With<Particles>(
        Burst{.count = 14, .picture = "star", .tints = {Palette::honey}, .size = 26, .speed = 420});
    // The burst waits for OnAddFavouriteButtonClicked, which plays it when a game is added.
    addEffect_->playsAtOnce = false;
    button.With<WButton>([this] { OnAddFavouriteButtonClicked(); });
}

// --- what it shows ------------------------------------------------------------------------------------

void GameDifficultyPopupView::UpdateGameInfo(const GameInfo& gameInfo)
{
    // Only the address is kept, so the GameInfo must outlive its use here.
    gameInfo_ = &gameInfo;
    // A started game leaves startingGame_ set; without this reset the popup would refuse Play when
    // it is used again.
    startingGame_ = showingTutorial_ = false;
    // The slider comes first, since the updates below ask it for the difficulty. It takes over the
    // remembered choice without firing onSliderChanged, hence the call to OnDifficultyChanged at
    // the end, when the help button's state is settled too.
    difficultySlider_->UpdateGameInfo(gameInfo, MinigameSettings::Instance().GameHasExtraHard(gameInfo.id));
    for (auto& button : {playButton_, playButtonLevels_}) PaintButton(*button, gameInfo.gameColor);
    helpButton_->object.SetActive(gameInfo.HasTutorial());
    star_->tint = Favourites::IsFavourite(gameInfo.id) ? Palette::honey : unsetStar;
    UpdateDescriptionText();
    OnDifficultyChanged();
}

void GameDifficultyPopupView::Open()
{
    MenuScreenPopupView::Open();
    // The settings hint requires HasMinigameSettings, which also turns its button on in
    // UpdateSettingsButton, so the bubble doesn't hang on a hidden button.
    Guarded("Difficulty Popup", [this] { hints_->Consider(*gameInfo_); });
}

void GameDifficultyPopupView::OnDifficultyChanged()
{
    UpdateStatisticsButton();
    UpdatePlayButton();
    UpdateSettingsButton();

    // The updates above must run first, for they decide which buttons count. In a row of 900,
    // three buttons get (900 - 36) / 3 = 288 each and two get 441. A single one gets 450, half the
    // row, as the divisor doesn't fall below 2.
    auto& row = *helpButton_->object.Parent();
    auto isShown = [](auto* button) { return button->IsActiveSelf(); };
    auto count = float(std::count_if(row.Children().begin(), row.Children().end(), isShown));
    float width = (row.Size().x - buttonGap * (count - 1)) / std::max(2.f, count);
    for (auto* button : row.Children()) {
        button->SetSize({width, button->Size().y});
        button->Find<Text>()->style.size = count > 2 ? 38 : 46;
    }
}

void GameDifficultyPopupView::UpdateDescriptionText()
{
    head_->Show(*gameInfo_);
}

void GameDifficultyPopupView::UpdateStatisticsButton()
{
    auto difficulty = difficultySlider_->DifficultySelected();
    // The order matters for a game marked for both four and two players: it is looked up among the
    // four-player statistics.
    bool haveStatistics =
        gameInfo_->isFourPlayer ? Statistics::HaveFourPlayerStats(gameInfo_->id, difficulty)
        : gameInfo_->isTwoPlayer
            ? Statistics::HaveTwoPlayerStats(gameInfo_->id, difficulty)
            : gameInfo_->hasStatistics && !Statistics::GetStatistics(*gameInfo_, difficulty).empty();
    statisticsButton_->object.SetActive(haveStatistics);
}

void GameDifficultyPopupView::UpdatePlayButton()
{
    auto difficulty = difficultySlider_->DifficultySelected();
    // A level of -1 means that none is noted; where isKnown lets it through, the max below turns
    // it into level 1. Versions are compared number by number, so {2, 10} counts as later than {2,
    // 6}.
    int level = gameInfo_->hasLanguage ? Statistics::GetLevelForGameWithLanguage(gameInfo_->id, difficulty)
                                       : Statistics::GetLevel(gameInfo_->id, difficulty);
    // Only a player who began with version 2.6 or later is known to stand at level 1 while none is noted.
    bool isKnown = level != -1 || User::instance().firstAppVersionAsVersion() >= std::vector{2, 6};
    bool showingLevel = (gameInfo_->isLevelBased || gameInfo_->playButtonShowsLevel) && isKnown;
    playButtonLevels_->object.Child("SmallText")
        ->Get<LocalizedRichText>()
        ->SetFormatted("Level {0}", std::max(1, level));
    playButton_->object.SetActive(!showingLevel);
    playButtonLevels_->object.SetActive(showingLevel);
}

void GameDifficultyPopupView::UpdateSettingsButton()
{
    using Options = SettingsMiniGamePopupView;
    // Whether a reset is offered depends on the difficulty, so this button can come and go as the
    // slider moves.
    minigameSettingsButton_->object.SetActive(
        Options::HasMinigameSettings(*gameInfo_) ||
        Options::OffersReset(*gameInfo_, difficultySlider_->DifficultySelected()));
}

// --- what it does -------------------------------------------------------------------------------------

bool GameDifficultyPopupView::CanPress()
{
    // The guard comes last, so a press that the flags refuse doesn't reach it.
    return !startingGame_ && !showingTutorial_ && buttonGuard_.CanPressButton();
}

void GameDifficultyPopupView::OnPlayButtonClicked()
{
    if (!CanPress()) return;
    // Set before the work, so that another press is refused meanwhile. Afterwards the flag takes
    // Guarded's result: false frees the button for another try, while true keeps it blocked, also
    // for as long as a first tutorial is open.
    startingGame_ = true;
    CloseResetToast();
    startingGame_ = Guarded("OnPlayButtonClicked", [this] {
        GameView::instance->difficulty = difficultySlider_->DifficultySelected();
        if (!TutorialComesFirst(*gameInfo_)) return StartGame();
        // Must follow TutorialComesFirst, which looks at this very count and would refuse once it
        // is raised.
        DifficultyHints::NoteDone("numShows_" + gameInfo_->id);
        ShowTutorial([this] { StartGame(); }, true);
    });
}

void GameDifficultyPopupView::ShowTutorial(std::function<void()> onClose, bool isFirstTimeShowing)
{
    TutorialPopupView::Open(*gameInfo_, std::move(onClose), isFirstTimeShowing, TutorialPagesOf(*gameInfo_));
}

void GameDifficultyPopupView::StartGame()
{
    // WantsFavouriteHint waits for this count to reach its number of starts.
    DifficultyHints::NoteDone("numGameStarts_" + gameInfo_->id);
    MainView::Instance()->StartGame(*gameInfo_);
}

void GameDifficultyPopupView::OnHelpButtonClicked()
{
    if (!CanPress()) return;
    // Blocks Play and help until the tutorial closes and the callback clears the flag. The count
    // is read before it is raised, or no showing would pass as the first.
    showingTutorial_ = true;
    std::string shows = "numShows_" + gameInfo_->id;
    bool isFirstTime = DifficultyHints::TimesDone(shows) == 0;
    DifficultyHints::NoteDone(shows);
    ShowTutorial([this] { showingTutorial_ = false; }, isFirstTime);
}

void GameDifficultyPopupView::OnStatisticsButtonClicked()
{
    if (!buttonGuard_.CanPressButton()) return;
    GameMenu::instance->OpenStatistics(*gameInfo_, difficultySlider_->DifficultySelected(), [] {});
}

void GameDifficultyPopupView::OnMinigameSettingsButtonClicked()
{
    if (!buttonGuard_.CanPressButton()) return;
    // One visit is enough to end the settings hint for this game.
    DifficultyHints::NoteDone("numGameSettingsShows_" + gameInfo_->id);
    PopupManager::Instance().OpenPopup<SettingsMiniGamePopupView>([this](auto& popup) {
        popup.UpdateGameInfo(*gameInfo_, difficultySlider_->DifficultySelected(), *this);
    });
}

void GameDifficultyPopupView::OnAddFavouriteButtonClicked()
{
    EndDoubleClick();  // it would change nothing
    // Removing a favourite counts too: after one press of either kind WantsFavouriteHint stays
    // false.
    DifficultyHints::NoteDone("numTimesFavourited");
    if (Favourites::IsFavourite(gameInfo_->id)) {
        Favourites::RemoveFavourite(gameInfo_->id);
        star_->tint = unsetStar;
        Haptic::LightFeedback();
    } else {
        Favourites::AddFavourite(gameInfo_->id);
        star_->tint = Palette::honey;
        addEffect_->Play();
        AudioManager::Play("star");
        Haptic::MediumFeedback();
    }
}

// It would lie over the menu, which then opens no games.
void GameDifficultyPopupView::CloseResetToast()
{
    auto& popups = PopupManager::Instance();
    // Until a reset toast has started the timer nothing is closed, and once five seconds have
    // passed a toast that is still open is left alone.
    if (timeSinceShowedProgressResetToast.IsStartedAndTimeSinceLessThan(5) &&
        popups.IsPopupOpen<ToastPopupView>())
        popups.ClosePopup<ToastPopupView>();
}

void GameDifficultyPopupView::ClosePressed()
{
    CloseResetToast();
    if (gameInfo_->isTwoPlayer && !CloseAlwaysGoesHome())
        PopupManager::Instance().OpenPopup<GameModePopupView>(
            [this](auto& popup) { popup.UpdateGameInfo(*gameInfo_); });
    else
        GameMenu::instance->Home();
    // On both ways the next screen is asked for before this popup gives way.
    GiveWay();
}

}  // namespace lumidor
