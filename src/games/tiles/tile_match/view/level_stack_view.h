// The tray with the seven slots. Like the board it measures in tiles.
#pragma once
#include "games/tiles/tile_match/view/tile_view.h"

namespace lumidor::tile_match {

class LevelStackView : public Component {
public:
    LevelStackView();

    SceneObject& itemHolderChild() const { return *itemHolder_; }
    static Vec2 GetSlotPosition(int index);  // also beyond the seventh
    void Sparkle(Vec2 at);

private:
    Ref<SceneObject> itemHolder_, tilesSolvedAnimationTemplate_;
};

}  // namespace lumidor::tile_match
