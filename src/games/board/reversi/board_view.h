// The reversi board on the screen: squares to tap, the marks of legal moves, and the discs.
#pragma once
#include <functional>

#include "games/board/reversi/square_views.h"

namespace lumidor::reversi {

class BoardView : public Component {
public:
    explicit BoardView(std::function<void(Position)> onTap = {});  // without discs
    static Vec2 PlaceOf(Position pos);

    void Show(const Squares& board);
    void ShowLegalMoves(const std::vector<Position>& moves);  // and no others
    void HideLegalMoves();
    void SpawnDisc(ReversiPlayer player, Position pos);
    // In this order. Returns the seconds until the last one begins to turn.
    float FlipDiscs(const std::vector<Position>& positions);

private:
    void GenerateGrid(const std::function<void(Position)>& onTap);

    std::array<Ref<Tile>, Rows * Cols> tiles_;
    std::array<Ref<Disc>, Rows * Cols> discs_;
};

}  // namespace lumidor::reversi
