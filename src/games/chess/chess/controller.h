// A game of chess against the computer, who plays Black, or between two people on one device.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/widgets/grows_with_screen.h"
#include "games/chess/chess/game_over_panel.h"
#include "games/chess/chess/saved_game.h"
#include "games/chess/shared/view/chess_shared_core.h"

namespace lumidor::chess {

// Ties the shared chess board to the level around it. The board talks back through the privately
// inherited ChessGameI, so moves, turn changes and captures arrive in overrides that other classes
// can't call on the controller itself, while buttons and the framework come in through the public
// methods. Whose turn it is isn't stored here but asked of the engine inside chessCore. The public
// references are filled while the scene is built, so a constructor couldn't use them yet.
class ControllerChess2 : public LevelControllerExt, private ChessGameI {
public:
    Ref<ChessSharedCore> chessCore;
    Ref<GrowsWithScreen> boardSize;
    Ref<PowerButton> undoButton;
    Ref<SceneObject> offerDrawRed, offerDrawBlue;  // only RED is offered a draw, against the computer
    Ref<Text> offerDrawRedButtonText, offerDrawBlueButtonText;
    Ref<GameOverPanel> gameOverPopup;

    void OnStart() override;
    bool CanRestart() override { return true; }
    void Restart() override { RestartGame(); }
    bool IsDecided() override;
    bool OnBackKey() override;
    std::string DescribeState() override;

    void OnUndoButtonClicked();
    void OnOfferDrawRedTap() { OnOfferDrawTap(); }
    void OnOfferDrawBlueTap() { OnOfferDrawTap(); }
    void GameOverHomePressed();

private:
    enum { BoardIsBusy = 1 };  // why input is blocked

    bool getCanTap() override { return canTap(); }
    // The pair isn't symmetrical: this changes the board's own reason alone, while the getter asks
    // about blocking as a whole. After setCanTap(true) the getter may still say false, because
    // something else blocks input.
    void setCanTap(bool canTap) override { SetCanTapForIndex(BoardIsBusy, canTap); }
    Player getPlayer() override { return chessCore->Engine().PlayerToMove(); }
    void MoveSelectedPieceTo(int toSquare) override;
    void ChangeTurn(bool isOpponentMove) override;
    void OnDoDie(Chess2Piece&) override { ShowPieceCounts(); }

    void ApplyAbSettings();
    void PlaceControls();
    void PlaceControlsForTwo();
    void GeneratePieces();
    void RestartGame();
    void BeginTurn();
    void EndGame();
    void ShowGameOver();
    void OnOfferDrawTap();
    void DoDraw();
    void DoUndo(const PowerUpUse::Consume& onGaveUndo);

    void ShowState(const StateInf& state);
    void ShowLastMove();
    void ShowPieceCounts();
    void ConsiderDrawOffer();
    void UpdateUndoButton(bool doIncreaseAnimation = false);

    StateLoader Slot(std::string_view prefix) const;
    std::string SerializeState() const;
    void SaveAllState();
    void SaveState();
    void SaveOverallProgressState();
    bool LoadState();
    bool LoadOverallProgressState();

    Variants variants_;
    int turnsCount_ = 0;  // moves made by people
    // Each entry is a whole position as text. Saving keeps the entries at the back, at most three
    // of them.
    Deque<std::string> prevStateForUndo_;
    OverallProgressStateInf progress_;
    bool gameIsFinished_ = false;  // and counts: there is nothing to come back to
    std::optional<Player> winner_;
};

}  // namespace lumidor::chess
