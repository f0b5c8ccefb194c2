// Plays dots and boxes: a person against the computer, or two people on one device. Nothing is saved.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/board/dots_and_boxes/board_view.h"

namespace lumidor::dots_and_boxes {

class DotsBoxesController : public LevelControllerExt {
public:
    Ref<BoardView> boardView;  // set by the scene

    void OnTouchEnd(Vec2 finger);  // in the board's pixels

    void OnStart() override;
    void Initialize() override;
    void TurnTimerCompleted() override;
    bool GameHasDoneSomething() override { return !board_.IsEmpty(); }
    std::string DescribeState() override;

private:
    bool IsComputerToMove() const { return IsComputer(currentPlayerTurn_); }
    void UpdateScoreUI();
    void SetInputActive(bool active, float delay = 0);
    Routine StartTurnChange();
    void ExecuteTurnChange(Player player);
    void BeginMove(float secondsUntilInput);
    void StartTurnCPU();
    void OnLineTouchedThisTurn(int line);
    Routine StartAutoplay(DrawnLine touched);
    void OnAutoPlayCompleted();
    void Show(const DrawnLine& drawn);
    void OnBoxCompletedThisTurn(int count);
    void CheckForEndgame();
    void PlayLineSFX(Player player);
    void PlayBoxSFX(Player player);

    Board board_;
    Player currentPlayerTurn_ = Player::RED;
    bool doAutocomplete_ = true;
    float startingDifficulty_ = 0;
};

}  // namespace lumidor::dots_and_boxes
