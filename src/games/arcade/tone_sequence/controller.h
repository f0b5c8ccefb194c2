// Plays the sequence, checks the player's answer, and adds a step until an answer is wrong.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/arcade/tone_sequence/board_view.h"
#include "games/arcade/tone_sequence/progress_view.h"
#include "games/arcade/tone_sequence/round.h"

namespace lumidor::tone_sequence {

class ToneSequence : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<BoardView> board;
    Ref<ProgressView> progress;
    Ref<Voice> gameOverOscillator;

    void OnStart() override;
    void OnFrame() override;
    bool CanRestart() override { return true; }
    void Restart() override;
    void GameIsAboutToExit() override { EndRound(); }
    bool GameHasDoneSomething() override { return GetScore() > 0; }
    void FillTrackingInf(Json& inf) override;
    std::string DescribeState() override;

    // What the player touches.
    void ButtonPressed(int tile);
    void ButtonReleased(int tile);

private:
    enum Reason { PlayingSequence = 1 };  // also after a wrong answer

    void AddToSequence(float delayBeforeStart);
    Routine PlaySequence(float delayBeforeStart);
    void UpdateScore(int newScore);
    void DoLose(const char* reason);
    Routine LoseCo();
    void HandleGameEnd();
    void OnExtraLifeAnswer(bool gotLife);

    Round round_;
    int extraLivesUsed_ = 0;
};

}  // namespace lumidor::tone_sequence
