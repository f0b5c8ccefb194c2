// Plays snake: times the steps, and reads swipes, taps and arrow keys as turns.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/arcade/snake/board_view.h"
#include "ui/sound_ascender.h"
#include "ui/touch/swipe_detector.h"

namespace lumidor::snake {

class SnakeGame : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<BoardView> board;
    Ref<SwipeDetector> swipeDetector;

    void OnStart() override;
    void OnFrame() override;
    bool CanRestart() override { return true; }
    void Restart() override { ResetState(); }
    bool GameHasDoneSomething() override { return round_.Length() > Round::initialSize; }
    std::string DescribeState() override;

    void Begin(Round round);  // from any position

private:
    static constexpr int soundAscenderTimeThreshold = 1600;  // ms

    void ResetState();
    void OnPauseButtonClicked();
    void KeepFirstTurn();
    void ReadInput();
    void MoveOne();
    void ShowSnake();
    void OnSnakeCollision(Round::Step step);
    void Eat();
    void Crash();
    void Finish();

    Round round_;
    double lastMovementTime_ = 0;
    bool paused_ = false, gameFinished_ = false;
    bool isAnswerDue_ = false;  // as the last frame without steering had it
    SoundAscender soundAscender_{soundAscenderTimeThreshold};
};

}  // namespace lumidor::snake
