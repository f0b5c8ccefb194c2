// Celebrates a solved board: its squares light up one after the other, along a spiral or a snake.
#pragma once
#include <array>
#include <functional>

#include "games/logic/sudoku/board_view.h"

namespace lumidor::sudoku {

class WinAnimation : public Component {
public:
    using Path = std::array<Vec2i, size * size>;

    // Once until the next restart.
    void Animate(BoardView& board, std::function<void()> onEnd);
    void OnRestart();

    static Path Spiral();  // from the middle outwards
    static Path Snake();   // up one column and down the next
    static Vec2 Rotate(Vec2 vec, float angle) { return vec.Normalized().Rotated(angle); }  // degrees

private:
    Routine AnimateCo(Ref<BoardView> board, Path path, std::function<void()> onEnd);

    bool animated_ = false;
};

}  // namespace lumidor::sudoku
