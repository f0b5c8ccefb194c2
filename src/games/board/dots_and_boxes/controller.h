// Plays dots and boxes: a person against the computer, or two people on one device. Nothing is saved.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/board/dots_and_boxes/audio.h"
#include "games/board/dots_and_boxes/board_view.h"
#include "games/board/dots_and_boxes/input.h"

namespace lumidor::dots_and_boxes {

// Holds the state of one game and reacts to three sources: touches from gameInput, events of
// gameAutoplay_ and the turn timer. The scene must set both references before OnStart, which
// subscribes to the input.
class DotsBoxesController : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<BoardView> boardView;
    Ref<DotsBoxesInput> gameInput;

    void OnStart() override;
    void Initialize() override;
    void TurnTimerCompleted() override;
    // True from the first drawn line on.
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
    void OnLineTouched(int line);
    void OnLineTouchedThisTurn(int line);
    Routine AutoplayCo();
    void OnAutoPlayCompleted();
    void Show(const DrawnLine& drawn);
    void OnBoxCompletedThisTurn(int count);
    void CheckForEndgame();

    // The rules read this board alone; boardView is told of each change after it is made.
    Board board_;
    DotsBoxesAutoplay gameAutoplay_;
    DotsBoxesAudio gameAudio_;
    // Changes only after a line that closed nothing, and stays during autoplay.
    Player currentPlayerTurn_ = Player::RED;
    bool doAutocomplete_ = true;
    // Passed to DotsBoxesCPU::Of, which uses it for Online only.
    float startingDifficulty_ = 0;
};

}  // namespace lumidor::dots_and_boxes
