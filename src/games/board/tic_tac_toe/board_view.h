// The grid on the screen: raised tiles to tap, marks in place of them, and the line of the winner.
#pragma once
#include <array>
#include <functional>

#include "games/board/tic_tac_toe/board.h"
#include "platform/scene/component.h"

namespace lumidor {
class Shape;
}  // namespace lumidor

namespace lumidor::tic_tac_toe {

// The tap target of a cell.
class TrisTrigger : public Component {
public:
    TrisTrigger(SceneObject& grid, int numeroCella, std::function<void(int cell)> onTap);
    void OnTap() { onTap_(numeroCella_); }

private:
    int numeroCella_;
    std::function<void(int cell)> onTap_;
};

class GridView : public Component {
public:
    static constexpr float pitch = 312;
    // The middle of each cell.
    static constexpr Vec2 posizioniGriglia[Board::numCells]{{-pitch, pitch},  {0, pitch},  {pitch, pitch},
                                                            {-pitch, 0},      {0, 0},      {pitch, 0},
                                                            {-pitch, -pitch}, {0, -pitch}, {pitch, -pitch}};

    explicit GridView(std::function<void(int cell)> onTap = {});  // builds the empty grid

    void Show(const Board& board);  // as it stands, without any motion
    void PutMark(int cell, TipoTris mark);
    void ShowLine(int line);
    void Clear();  // the grid turns once around, and its marks vanish

private:
    SceneObject& AddMark(int cell, TipoTris mark);
    void RaiseTile(int cell);

    std::array<Ref<Shape>, Board::numCells> tiles_;
    std::array<Ref<SceneObject>, Board::numCells> listaSegni_;  // the marks, by cell
    Ref<SceneObject> rigaBianca_;                               // the white line of the winner
};

}  // namespace lumidor::tic_tac_toe
