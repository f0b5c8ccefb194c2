// Connects the table with the app: who the computer players are, the saved game, what is shown between
// rounds, and the result.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/cards/hearts/game_loop.h"

namespace lumidor::hearts {

// Keeps no rules of its own. OnRoundComplete and DoEndGame get the HsGame as const, so they can
// read the result of play but not change it.
class HeartsController : public LevelControllerExt {
public:
    // In points this means 0 for that player and 26 for each of the other three, as
    // HsPlayerRoundStats::Points works it out.
    std::string moonShotDescription =
        "When all hearts and the queen of spades are taken by one player they win the round";
    float moonShotToastDuration = 7;

    // Stores a reference and no copy, so the HeartsShared must outlive the controller.
    explicit HeartsController(HeartsShared& shared) : shared_(shared) {}

    HeartsAbHardConfig AbHardConfig() const;
    void SetAbHardConfig(HeartsAbHardConfig config);
    int MediumHarder() const;
    void SetMediumHarder(int value);

    void OnStart() override;
    void OnFrame() override;
    void Initialize() override;
    bool CanRestart() override { return true; }
    void Restart() override;
    bool OnBackKey() override;  // closes the standings
    // Cancelling tweens is all that happens here. Nothing is saved at this point, so progress has
    // to be stored before the exit begins.
    void GameIsAboutToExit() override { GameTween::CancelBelow(object); }
    std::string DescribeState() override;

private:
    using Action = HeartsPopup::Action;

    void InitAbSettings();
    void StartGame();
    bool RestoreSavedGame();
    void SaveGame();
    void DeleteSave();
    void OnProgress();
    void OnStatisticsButtonPressed();
    void ShowStatisticsPopup();
    void DoRestartRequested();

    void OnRoundComplete(const HsGame& game, bool skipMoonshotToast);
    void ShowMoonShotToast(HsPlayerId playerId, Action onClose);
    void ShowRoundCompletePopupWithFx(Action onNextOverride = {});
    void ShowGameCompletePopupWithFx(Action onNextOverride = {});
    Routine ShowPopupWithFxCo(Ref<HeartsPopup> popup, Action onNext);
    void MaybeShowInterstitial();
    void DoEndGame(const HsGame& game);

    HeartsShared& shared_;
    Toast* moonShotToast_ = nullptr;
};

}  // namespace lumidor::hearts
