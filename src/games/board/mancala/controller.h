// Plays mancala: a person against the computer, or two people on one device.
#pragma once
#include "foundation/time/timers.h"
#include "games/board/mancala/board_view.h"
#include "games/board/shared/board_game_controller.h"
#include "platform/draw/camera.h"

namespace lumidor::mancala {

// A position for developers to try things out in.
struct MancalaTestData {
    Player playerPlaying = Player::RED;
    std::vector<int> ballsPerHole;
};

class MancalaController : public board::BoardGameController {
public:
    // Set by the scene.
    Ref<BoardView> boardView;
    Ref<Camera> gameCamera;
    float timeToPlay = 2;  // seconds before each play of the computer

    void OnMouseTap(int pit);
    void onTestLevelChanged(const MancalaTestData& testData);

    void OnStart() override;
    void OnFrame() override;
    void Restart() override { SetupFreshGame(); }
    bool GameHasDoneSomething() override { return doneSomething_; }
    std::string DescribeState() override;

private:
    void SetupFreshGame();
    void StartFrom(const Board& board);
    Routine OpenCo();
    void ShowScores();
    void BeginMove();
    void BotMove();
    Routine SelectHole(int pit);
    void ApplyRuleAfterMove(int lastHole);
    void ApplyRuleAfterCapture();
    void ChangeTurn();
    void GameOver();
    Routine DelayEndGame();
    void OnSeedArrived(int hole, int count);
    void PlayCatchSound(int hole);

    Board board_;  // as it was before the sowing that is under way
    bool doneSomething_ = false;
    float changeBackgroundTimer_ = 0;  // seconds since the turn changed
    TimerExAppPauses timeSinceCatchSound_;
};

}  // namespace lumidor::mancala
