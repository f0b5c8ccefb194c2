// The draughts board on the screen: squares to tap, the pieces, and where the selected one may go.
#pragma once
#include <functional>

#include "collections/grid2d.h"
#include "games/board/draughts/piece_view.h"

namespace lumidor::draughts {

class BoardView : public Component {
public:
    explicit BoardView(std::function<void(Vec2i square)> onTap = {});  // without pieces
    static Vec2 PlaceOf(Vec2i square);

    void Show(const Board& board);  // keeps the pieces that are already in place
    void ClearBoardAndHighlights() { Show({}); }
    void Select(Vec2i piece, const std::vector<Vec2i>& targets);
    void RemoveHighlightedBoxes();
    void MarkAsMandatory(const std::vector<Vec2i>& pieces);  // and no others
    void RemoveMandatoryMarkers() { MarkAsMandatory({}); }
    void PointOut(const std::vector<Vec2i>& pieces);
    void Play(Move move, bool promoted);

private:
    SceneObject& Highlight(Vec2i square, float opacity);
    void HighlightBoxes(const std::vector<Vec2i>& targets);
    void GeneratePiece(Vec2i square, Piece piece);
    void KillPiece(Vec2i square);

    Ref<SceneObject> highlights_, piecesParent_;
    Grid2D<Ref<PezzoDama>> pieces_{boardSize, boardSize};
};

}  // namespace lumidor::draughts
