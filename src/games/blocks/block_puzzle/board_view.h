// The board on the screen: shows what a piece would do where it hangs, and how full lines burst.
#pragma once
#include <functional>

#include "framework/effect_pool.h"
#include "games/blocks/block_puzzle/board.h"
#include "games/blocks/block_puzzle/slot.h"

namespace lumidor::block_puzzle {

class BoardView : public Component {
public:
    BoardView();
    static Vec2 PlaceOf(Vec2i slot);  // from the middle of the board

    void Show(const Board& board, const Placement& preview = {});
    void TotalClear(const Board& board) { Show(board); }  // takes the preview away
    // The lines that a drop has just completed burst, from the dropped piece outwards. `board` is what stays.
    void ScoreAnimation(Board board, Placement placement, std::function<void()> onDone);
    // The one below this point in the world, if it is near enough.
    std::optional<Vec2i> GetClosestSlot(Vec3 position) const;

private:
    void AdjustBackground();
    void CreateGrid();
    Routine ScoreCo(Placement placement, SlotSet slotsToPop, std::function<void()> onDone);

    std::array<Slot*, allSlots.size()> slots_;
    ParticleSystemPool solveParticle_;
};

}  // namespace lumidor::block_puzzle
