// A slot of the board as the player sees it.
#pragma once
#include "games/blocks/block_puzzle/block.h"

namespace lumidor::block_puzzle {

// Highlighted: below a piece that would fall here. ScoreHighlighted: about to be cleared.
enum class SlotLook { Free, Highlighted, ScoreHighlighted, Occupied, OccupiedScoreHighlighted, Blocked };

class Slot : public Component {
public:
    explicit Slot(Tint ground);
    void Show(SlotLook look);
    void PopRoutine();  // its block shrinks away

private:
    Shape& block_;
    SlotLook look_ = SlotLook::Free;
};

}  // namespace lumidor::block_puzzle
