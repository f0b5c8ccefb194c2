// A tile of the board.
#pragma once
#include "games/numbers/shared/number_tile.h"

namespace lumidor::merge_2048 {

constexpr float tileSize = 220;

class Block : public numbers::NumberTile {
public:
    int Value = 0;

    Block();  // builds what it looks like

    void Init(int value);
    void ShowNewHigh();  // stars for the highest tile so far

private:
    Ref<SceneObject> attachedEffect_;
};

}  // namespace lumidor::merge_2048
