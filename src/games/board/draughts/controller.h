// Plays draughts: taps become moves, the computer answers, and a turn can be undone or a draw claimed.
#pragma once
#include "gameframework/widgets/grows_with_screen.h"
#include "games/board/draughts/board_view.h"
#include "games/board/draughts/hints.h"
#include "games/board/draughts/round.h"
#include "games/board/shared/board_game_controller.h"

namespace lumidor::draughts {

// A position for developers to try things out in.
struct DamaTestData {
    struct PieceTestData {
        Vec2i location;
        Player player = Player::RED;
        bool isKing = false;
    };
    std::vector<PieceTestData> pieces;
    Player playerTurn = Player::RED;
};

class ControllerDama : public board::BoardGameController {
public:
    // Set by the scene.
    Ref<BoardView> boardView;
    Ref<GrowsWithScreen> boardSize;
    Ref<PowerButton> undoButton;
    Ref<SceneObject> endTurnRed, endTurnBlue;      // stop a chain where captures are not compulsory
    Ref<SceneObject> offerDrawRed, offerDrawBlue;  // only RED is offered a draw, against the computer

    void OnTap(Vec2i square);
    void OnEndTurnRedButtonClicked() { OnEndTurnButtonClicked(Player::RED); }
    void OnEndTurnBlueButtonClicked() { OnEndTurnButtonClicked(Player::BLUE); }
    void OnOfferDrawRedTap() { OnOfferDrawTap(*offerDrawRed); }
    void OnOfferDrawBlueTap() { OnOfferDrawTap(*offerDrawBlue); }
    void OnUndoButtonTap();
    void OnTestLevelChanged(const DamaTestData& testData);

    void OnStart() override;
    void OnFrame() override;
    void Restart() override;
    bool GameHasDoneSomething() override { return Now().turnNumber > 1; }
    void FillTrackingInf(Json& inf) override;
    std::string DescribeState() override;

private:
    const Position& Now() const { return round_.Now(); }
    void InitVariants();
    void PlaceControls();
    void TryLoadState();
    void StartFrom(Round round);
    void ResetStateCommonCore();
    void GeneratePieces();
    void ShowScores();
    Routine OpenCo();

    void ChangeTurn();
    void StartTurn(float secondsOfThought);
    void FixHighlightedBoxes();
    void MaybeDoCleverMove(float minDelay);
    void SelectPiece(Vec2i piece);
    void MovePiece(Move move);
    void OnEndTurnButtonClicked(Player side);
    void StopChain(float delay);
    void EndTurn(float delay);
    void EnableEndTurnButton();
    void ResetEndTurnButtons();

    void ConsiderDrawOffer();
    void OnOfferDrawTap(SceneObject& button);
    void DoDraw();
    void ConsiderGrantingUndo();
    void DoUndo(const PowerUpUse::Consume& onGaveUndo);
    void UpdateUndoButton(bool doIncreaseAnimation = false);

    Round round_;
    OverallProgressStateInf progress_;
    Variants variants_;
    bool takesForced_ = true;
    std::optional<Vec2i> selectedPiece_;
    std::optional<Hints> hints_;
};

}  // namespace lumidor::draughts
