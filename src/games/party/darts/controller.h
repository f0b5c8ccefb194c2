// Plays darts: a person against the computer, or two people on one device.
//
// controller.cpp has games, turns and results; controller_aiming.cpp a dart's way from the hand to the board.
#pragma once
#include <deque>

#include "framework/button.h"
#include "gameframework/controller/level_controller_ext.h"
#include "games/party/darts/board_view.h"
#include "games/party/darts/camera_rig.h"
#include "games/party/darts/computer_player.h"
#include "games/party/darts/dart.h"
#include "games/party/darts/result_view.h"
#include "games/party/darts/saved_game.h"
#include "games/party/darts/sight.h"

namespace lumidor::darts {

class ControllerDarts : public LevelControllerExt {
public:
    enum AbIndexes {
        DiffRangeEasy,
        DiffStartEasy,
        DiffRangeMedium,
        DiffStartMedium,
        DiffRangeHard,
        DiffStartHard
    };

    // Set by the scene.
    SceneObject::Builder dartTemplate;
    Ref<BoardView> target;
    Ref<Sight> sight;
    Ref<ResultView> resultView;
    Ref<CameraRig> camera;
    Ref<DartsBot> bot;
    Ref<Bottone> touchArea, zoomInButton;
    Ref<SceneObject> dartSpawnPoint, botDartSpawnPoint, dartShadow, botsTurnText;
    float slidersSpeed = 1, botsSlidersSpeed = 1;  // aim units a second
    float delayAfterThrow = 1.5f;                  // seconds
    int dartsPerPlayer = 1;                        // in a turn

    void OnStart() override;
    void Initialize() override;
    void OnFrame() override;
    void OnResumeYes() override;
    bool CanRestart() override { return true; }
    bool CanRestartRightNow() override { return inited; }
    void OnRestartDialogOpen() override;
    void OnRestartDialogClose() override;
    void Restart() override;
    bool OnBackKey() override { return ZoomOutButtonClicked(); }
    std::string DescribeState() override;

    void OnInputDirection();  // a tap on the touch area
    void ZoomButtonClicked();

    // For the computer player.
    void OnInputDirectionBot() { OnInputDirection(currentPlayer_); }
    float GetHorizontalSliderValue() const { return sight->horizontalSlider->Value(); }
    void SetHorizontalSliderValue(float value) { sight->horizontalSlider->SetValue(value); }
    int GetHorizontalSliderDirection() const { return sight->horizontalSlider->Direction(); }
    float GetVerticalSliderValue() const { return sight->verticalSlider->Value(); }
    void SetVerticalSliderValue(float value) { sight->verticalSlider->SetValue(value); }
    int GetVerticalSliderDirection() const { return sight->verticalSlider->Direction(); }

private:
    static constexpr int noDartIsReady = 1;  // blocks input

    bool IsBotsTurn() const { return gameView()->IsPlayerBot(currentPlayer_); }
    void GameSetup();
    void Init(Player player);
    void ShowScores();
    void ChangePlayer();
    void NextPlayer();
    void OnDartLanded(Vec2 point);
    void ShowResult(const ThrowResult& result);
    void Win(Vec3 at);
    void After(float seconds, Tween::Action action);

    void SetupNewDart();
    void HideOldestDart();
    void ReadyDart();
    void StartAiming();
    void HighlightPlays();
    void OnInputDirection(Player player);
    float Lock(DartsSlider& slider);
    void LockHorizontal();
    void LockVertical();
    void RunNextSlider(bool run);
    void ThrowDart();
    void ZoomInButtonClicked();
    bool ZoomOutButtonClicked();  // whether the detail view was open
    void SetZoomedIn(bool zoomedIn);

    Round round_;
    Base64ReusableWriter stateWriter_;
    Player currentPlayer_ = Player::RED;
    bool firstPlayer_ = true;  // no dart has been readied in this game
    bool hasLoadedState_ = false, isRestarted_ = false;
    int dartsThrownCount_ = 0;  // in this turn

    Ref<Dart> currentDart_;
    std::deque<Ref<Dart>> darts_;  // oldest first, the one in hand included
    std::optional<float> x_, y_;   // the locked aim
    bool zoomedIn_ = false;        // the detail view is open
    bool wasHorizontalSliderMoving_ = false, wasVerticalSliderMoving_ = false;
};

}  // namespace lumidor::darts
