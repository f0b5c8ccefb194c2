// Connects spider to the app: the choice of a deal, buttons and toasts, saving, statistics and the result.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/statistics/base_statistics.h"
#include "gameframework/widgets/power_button.h"
#include "games/cards/spider/game_controller.h"
#include "games/cards/spider/saved_game.h"
#include "games/cards/spider/seeds.h"
#include "ui/touch/drag_manager.h"

namespace lumidor::spider {

// The scene assigns the public members before Initialize runs, and the optionals stay empty until
// Initialize fills them, because they are built from the difficulty and the number of decks.
// Button presses and touches are passed to gameController, and its events come back as statistics,
// saves and button states.
class SpiderOfflineController : public LevelControllerExt {
public:
    // --- set by the scene ------------------------------------------------------------------------------
    SpiderGameController* gameController = nullptr;  // no Ref: the last save comes during the teardown
    Ref<SceneObject> buttons;
    Ref<PowerButton> undoButton, redoButton, unlockButton;

    void OnUndoButtonPressed();
    void OnRedoButtonPressed();
    void OnAddColumnButtonPressed();

    void Initialize() override;
    bool CanRestart() override { return true; }
    // Not during a drag, and after a win not before gameWon() holds: the win counts while the last
    // runs are still moving.
    bool CanRestartRightNow() override
    {
        return !dragManager.AlreadyDragging() && (!isComplete_ || gameWon());
    }
    void Restart() override;
    // True from the deal on, not from the first move, since dealing sets the flag.
    bool GameHasDoneSomething() override { return GetRound().HasSomethingHappened; }
    void GameIsAboutToPause() override { dragManager.GameIsAboutToPause(); }
    void OnResumeYes() override;
    bool HasBanners() override { return true; }
    void OnBannerHeightChanged(float height) override;
    void FillTrackingInf(Json& inf) override;
    std::string DescribeState() override;
    void OnFrame() override;

private:
    const Round& GetRound() const { return gameController->GetRound(); }
    // Valid before the first deal too, as the game controller builds its round with the number of
    // decks.
    bool UseSingleDeck() const { return GetRound().ruleSet.nDecks == 1; }
    void InitAbValues();
    void CreateToasts();
    void LoadPersistentData();
    void SavePersistentData();
    void EnsureNumUnlocksRemainingNowZero();
    void LoadStats();
    // Needs LoadStats first, which creates the loader.
    void SaveStats() { stateLoader->SaveJustExtraInfo(statistics); }
    bool RestoreCheckpoint();
    void SaveCheckPoint();
    void PlayNewGame();
    void FitToScreen();
    bool OnTouch(const Touch& touch);
    void UpdateButtons();
    void CheckIfWon();
    // Comes after the pause at the end of the game, later than CheckIfWon counts the win.
    void OnGameComplete() { GameFinishedSingle(GameFinishedState::SINGLE_WIN); }
    void UpdateStats(bool succeeded);

    std::optional<SpiderSeeds> spiderSeeds;
    std::optional<CheckPointSaverLoader> saverLoader;
    std::optional<StateLoader> stateLoader;  // only for the statistics
    BaseStatistics statistics;
    std::optional<Model> persistentDataModel;
    int numUnlocksRemaining = 1;  // extra columns that are free
    bool isComplete_ = false;     // the win has counted
    // Null until CreateToasts, which has to come before the first step or button press.
    SmartToast *alreadyUnlockedToast = nullptr, *noMoreRedosToast = nullptr, *noMoreUndosToast = nullptr;
    DragManager dragManager;
};

}  // namespace lumidor::spider
