// The popup between a game's banner and the game, for choosing the difficulty. It also opens the tutorial,
// its statistics and its options, and the star that makes it a favourite.
#pragma once
#include "foundation/time/timers.h"
#include "shell/menu/menu_screen.h"
#include "ui/button_guard.h"

namespace lumidor {

class DifficultyHints;
class GameDifficultySlider;
class Particles;

class GameDifficultyPopupView : public MenuScreenPopupView {
public:
    TimerExAppPauses timeSinceShowedProgressResetToast;  // of the game's settings

    GameDifficultyPopupView();
    void UpdateGameInfo(const GameInfo& gameInfo);  // before it opens

    void Open() override;
    virtual void OnPlayButtonClicked();
    void OnHelpButtonClicked();
    void OnStatisticsButtonClicked();
    void OnMinigameSettingsButtonClicked();
    void OnAddFavouriteButtonClicked();
    void ClosePressed() override;

    // Its statistics, level and options belong to a difficulty.
    void OnDifficultyChanged();
    void UpdatePlayButton();
    void UpdateSettingsButton();
    void UpdateDescriptionText();

protected:
    virtual bool CloseAlwaysGoesHome() const { return false; }  // else a game for two goes back to its modes

    // For screens that put the same parts elsewhere.
    struct OwnLayout {};
    explicit GameDifficultyPopupView(OwnLayout);
    void AddGameHead(float bottom);
    GameDifficultySlider& AddSlider(SceneObject& card, float y, float labelSize);
    void AddPlayButton(SceneObject& parent, const Place& place);
    void AddButtons(float y);
    bool CanPress();  // not while a game starts or the tutorial shows, nor right after another press
    void StartGame();

    const GameInfo* gameInfo_ = nullptr;
    bool startingGame_ = false;

private:
    void AddFavouriteButton();
    void UpdateStatisticsButton();
    void ShowTutorial(std::function<void()> onClose, bool isFirstTimeShowing);
    void CloseResetToast();

    Ref<GameHead> head_;
    Ref<GameDifficultySlider> difficultySlider_;
    Ref<WButton> playButton_, playButtonLevels_;
    Ref<WButton> helpButton_, statisticsButton_, minigameSettingsButton_;
    Ref<Image> star_;
    Ref<Particles> addEffect_;
    bool showingTutorial_ = false;
    Ref<DifficultyHints> hints_;
    ButtonGuard buttonGuard_;
};

}  // namespace lumidor
