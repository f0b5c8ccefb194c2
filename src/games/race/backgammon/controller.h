// Plays backgammon: a person (RED) against the computer, or two people on one device.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "games/race/backgammon/board_view.h"
#include "games/race/backgammon/buttons.h"
#include "games/race/backgammon/saved_game.h"

namespace lumidor::backgammon {

// A position for a TestHelper.
struct BackgammonTestData {
    // TakeTestPosition uses it only if the board is valid, and clears hasPerformedMoves in its own
    // copy.
    LoadedBackgammonState state;
};

// Ties the rules in state_ to the views set by the scene. Input arrives through the public On
// methods, which check phase_ and the side to move before acting, and the routines carry a turn
// forward between them.
class BackgammonController : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<BoardView> boardView;
    Ref<BackgammonButtons> redButtons, blueButtons;
    Ref<race::Popping> playsNotAvailableMessage;

    void OnStart() override;
    void Initialize() override;
    bool CanRestart() override { return true; }
    void Restart() override;
    bool GameHasDoneSomething() override { return state_.hasPerformedMoves; }
    bool HasBanners() override { return true; }
    std::string DescribeState() override;

    // Looks at the phase only; whether a play is there to take back is decided in
    // OnUndoButtonClicked.
    bool CanUndo() const { return phase_ == Phase::ToPlay; }
    void OnTap(Vec3 world);
    void OnRollButtonClicked();
    void OnUndoButtonClicked();
    void OnCompleteButtonClicked();

private:
    // Busy covers setting up, rolling, the message and the change of turn.
    enum class Phase { Busy, ToRoll, ToPlay, Moving };  // the last in the middle of a play or its undo

    BackgammonBoard& board() { return state_.board; }
    Player currentPlayer() const { return state_.board.currentPlayer; }
    bool botIsPlaying() const { return IsComputer(currentPlayer()); }
    // False for a computer playing BLUE, so its offers and messages stay upright for the person at
    // RED's side.
    bool FacesBlue() const { return currentPlayer() == Player::BLUE && !botIsPlaying(); }
    // ToPlay also holds while the computer chooses, so the phase alone would let a person tap in
    // its turn.
    bool TakesInput(Phase phase) const { return phase_ == phase && canTap() && !botIsPlaying(); }
    BackgammonButtons& buttons() { return currentPlayer() == Player::RED ? *redButtons : *blueButtons; }

    // The start.
    void SetUpBoard(bool hasLoadedState);
    bool TakeTestPosition();
    // The position itself is not used here: the restart fetches it through TakeTestPosition.
    void OnTestLevelChanged(const BackgammonTestData&) { DoRestart(); }
    void ShowScores();

    // Turns.
    Routine ConfigureTurnRoutine();
    Routine RollCo();
    void OnDiceRollCompleted(const DicesState& roll);
    void ContinueTurn();
    void StartTurn();
    Routine ShowPlaysNotAvailable(bool isCenterPlay);
    void HideAnyMessage() { playsNotAvailableMessage->SetShown(false); }
    void ChangePlayerTurn();

    // Plays.
    void SetOffer(Offer offer);
    void HighlightPilonsForSelection();
    void CalculatePlaysForPilon(int pilon);  // noPilon for the bar
    void HighlightPilonsForMovement(BackgammonPiece selected, Plays plays);
    void OnClicked(int pilon);  // noPilon for the tray
    void OnPilonClickedForSelection(int pilon);

    void OnPilonClickedForMovement(BackgammonPlayData play);
    void OnSlotClickedForPieceRemoval(BackgammonPlayData play);
    Routine ExecutePlayRoutine(BackgammonPlayData play);
    Routine MovePieceToPilonRoutine(BackgammonPlayData& play, int step);
    Routine ExecuteUndoRoutine();
    // The common end of a move on the board and a bear-off.
    void RecordPlay(const BackgammonPlayData& play);
    void CompletedPlay();

    // The computer's.
    void StartTurnCPU();
    Routine TapForCPUCo(BackgammonPlayData play);

    LoadedBackgammonState state_;
    // What is lit at present; OnClicked looks up a tap in it.
    Offer offer_;
    Phase phase_ = Phase::Busy;
    // Set by SetUpBoard and cleared in the first turn's routine.
    bool isRestoringState_ = false;
};

}  // namespace lumidor::backgammon
