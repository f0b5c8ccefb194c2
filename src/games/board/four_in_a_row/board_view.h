// The upright grid on the screen: the disc that follows the finger, those that fall, and the winner's line.
#pragma once
#include "games/board/four_in_a_row/board.h"
#include "games/board/four_in_a_row/pin.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::four_in_a_row {

class BoardView : public Component {
public:
    BoardView();
    static Vec2 PlaceOf(Vec2i cell);
    // The column under a point of the board or the space above it.
    static std::optional<int> ColumnAt(Vec2 point);
    static Rect AreaOf(int column);

    void Show(const Connect4Board& board);  // as it stands, without any motion
    Connect4Pin& Drop(Player player, int column);
    void ShowWinnerLine(const Connect4Board& won);
    void PlayWipeAnimation();

    // The disc above the grid: whose it is, or none; and the finger that holds it, or none for the middle.
    void ShowFloatingPiece(std::optional<Player> player);
    void HoldFloatingPiece(std::optional<Vec2> finger);
    void ResetFloatingPiece() { HoldFloatingPiece({}); }

private:
    void BuildGrid();
    void ResetWinnerLine();
    Connect4Pin& AddPin(Player player, int column, float y);
    void HighlightColumn(std::optional<int> column);

    Connect4Board shown_;
    Ref<SceneObject> pins_, winnerLine_, floatingPiece_;
    Ref<Image> floatingDisc_, landingPlace_;
    std::array<Ref<Shape>, Connect4Board::Columns> highlights_;
    std::optional<int> highlightedColumn_;
};

}  // namespace lumidor::four_in_a_row
