// The board on the screen.
#pragma once
#include <functional>

#include "framework/effect_pool.h"
#include "games/logic/sudoku/cell.h"
#include "games/logic/sudoku/round.h"

namespace lumidor::sudoku {

class BoardView : public Component {
public:
    std::function<void(Vec2i)> onSelect;

    static Vec2 PlaceOf(Vec2i at);  // from the middle

    BoardView();
    void UpdateCells(const Round& round);
    void UpdateFinishState(Vec2i at) { cells_[at]->UpdateFinishState(); }
    void Deal();  // lets the digits come in as a wave
    void Shake(Vec2i at) { cells_[at]->Shake(); }

    // The small effect on a square, as for a digit that completes nothing.
    void CreateParticle(Vec2i at);
    // The same on all these, in rings around the first one.
    void Animate(Vec2i from, std::vector<Vec2i> squares);

private:
    Routine AnimateRoutine(Vec2i from, std::vector<Vec2i> squares);

    Squares<Cell*> cells_;
    ParticleSystemPool particles_;
};

}  // namespace lumidor::sudoku
