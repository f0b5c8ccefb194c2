// The board on the screen: squares, pieces, highlights and the warning of a check. It decides nothing.
//
// Its object's own space is in squares, from 0, 0 at the lower left to 8, 8.
#pragma once
#include <array>
#include <optional>

#include "framework/pool.h"
#include "games/chess/shared/engine/chess_engine.h"
#include "games/chess/shared/view/chess_piece.h"

namespace lumidor::chess {

struct BoardColors {
    Tint light, dark;
};

struct Chess2Square {
    Vec2i coordinate;
    Ref<SceneObject> tile;  // named "e4", where a piece on this square stands
    Ref<Chess2Piece> piece;

    Vec2 PiecePosition() const { return {tile->At().x, tile->At().y}; }
    bool IsFree() const { return !piece; }
    void SetPiecePosition(Vec2i shownAt) { tile->SetAt(Vec2(shownAt) + Vec2{0.5f, 0.5f}); }
    std::string ToString() const;
};

class BoardView : public Component {
public:
    explicit BoardView(const BoardColors& colors);  // built on its object

    Chess2Square& GetSquare(int square) { return board_[square]; }
    std::optional<int> SquareAt(Vec2 point) const;
    std::vector<Chess2Piece*> GetPiecesOfPlayer(Player player) const;
    // The pieces stay where they are until SetBoardPieces.
    void UpdatePerspective(bool showBlackPerspective);
    Player PlayerAtBottom() const { return showBlackPerspective_ ? Player::BLUE : Player::RED; }

    void SetBoardPieces(const Board& position);
    void RemovePiece(Chess2Piece& piece, bool withExplosion);
    void FlipPieces(Player towards);

    // The side at the bottom of the screen has the player's colour, the other one the opponent's.
    // The first marks a move's origin or the selected piece, the second a move's target.
    SceneObject& GetFirstHighlightObj(Player player);
    SceneObject& GetSecondHighlightObj(Player player);
    void Highlight(SceneObject& highlight, int square);
    void HighlightMove(Player mover, int fromSquare, int toSquare);
    void ShowHint(int square);
    void ResetHighlights();
    void ShowTargets(const std::vector<Chess2Move>& moves);
    void HideTargets();                     // and the player's highlights
    void ShowCheck(const Board& position);  // at the king of the side to move, if it is in check
    void HideCheck();

private:
    std::array<Chess2Square, 64> board_;
    bool showBlackPerspective_ = false;
    SceneObject &playerMoveHighlight1_, &playerMoveHighlight2_;
    SceneObject &opponentMoveHighlight1_, &opponentMoveHighlight2_;
    SceneObject &hintHighlight_, &avvertimentoScacco_;  // the second warns of a check
    Pool<Chess2Piece> poolPieces_;
    Pool<Graphic> poolValidMoves_, poolInvalidMoves_;
};

}  // namespace lumidor::chess
