// The thirty pieces, and their animation to the positions that the board gives them.
#pragma once
#include "framework/tween/tween.h"
#include "games/race/backgammon/board.h"
#include "platform/scene/object.h"

namespace lumidor {
class Text;
}  // namespace lumidor

namespace lumidor::backgammon {

class PiecesView : public Component {
public:
    PiecesView();

    void Show(const BackgammonBoard& board);  // at once
    // From the trays, piece after piece: slowly for a new game, fast for a loaded one.
    void CreatePiecesAtStart(const BackgammonBoard& board);
    void LoadState(const BackgammonBoard& board);
    bool IsDealing() const { return dealing_[0].IsRunning() || dealing_[1].IsRunning(); }
    // One piece travels, with a burst when it leaves for the bar; call UpdatePiecesPositions afterwards, for
    // those that close up or make room.
    void Move(const BackgammonBoard& board, BackgammonPiece piece, float seconds, float delay = 0);
    void UpdatePiecesPositions(const BackgammonBoard& board);

    void SelectPiece(BackgammonPiece piece) { Of(piece).pieceSelected->SetActive(true); }  // a ring
    void HighlightPiece(BackgammonPiece piece, int pilon);  // an arrow: it can be selected
    void ClearMarks();

private:
    struct Spot {
        Vec2 at;
        int level = 0;  // pieces below it
        bool isInTray = false;
        friend bool operator==(const Spot&, const Spot&) = default;
    };
    struct Piece {
        Ref<SceneObject> object, pieceSelected, pieceHighlight;
        Spot spot;  // where it lies, or is on its way to
    };
    static Spot SpotOf(const BackgammonBoard& board, BackgammonPiece piece);
    Piece& Of(BackgammonPiece piece) { return pieces_[piece.PiecePlayer == Player::BLUE][piece.PieceIndex]; }
    Tween AnimatePieceToPosition(Piece& piece, Spot to, float seconds, float delay = 0);
    void Deal(Routine (PiecesView::*dealSide)(BackgammonBoard, Player), const BackgammonBoard& board);
    Routine MovePieceFromSlotToPilonsRoutine(BackgammonBoard board, Player side);
    Routine MovePieceFromSlotToPilonsOnLoadRoutine(BackgammonBoard board, Player side);
    Routine MovePieceFromSlotToCenterOnLoadRoutine(BackgammonBoard board, Player side);
    void RestorePiecesAlreadyRemovedOnLoad(const BackgammonBoard& board, Player side);
    void ShowImpact(BackgammonPiece piece);
    void ShowCounts(const BackgammonBoard& board);

    std::array<std::array<Piece, piecesPerSide>, 2> pieces_;
    std::array<Ref<Text>, numberOfPilons> counts_;
    std::array<RoutineHandle, 2> dealing_;
};

}  // namespace lumidor::backgammon
