// The three holders below the board, with the pieces that wait in them.
#pragma once
#include "games/blocks/block_puzzle/piece.h"
#include "games/blocks/block_puzzle/round.h"

namespace lumidor {
struct Touch;
}

namespace lumidor::block_puzzle {

class HandView : public Component {
public:
    HandView();

    void Show(const Round& round);  // new pieces grow in; those that fit nowhere are grey
    void Remove(std::size_t holder);
    void Clear();

    Vec2 PlaceOf(const Touch& touch) const;  // in the space in which the pieces move
    Piece* PieceAt(Vec2 finger) const;       // that can be picked up there

    void OnFrame() override;

private:
    void UpdatePiecesAvailability(const Board& board);

    std::array<Shape*, 3> holders_;
    std::array<Ref<Piece>, 3> pieces_;
};

}  // namespace lumidor::block_puzzle
