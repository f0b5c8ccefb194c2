// Lies over the board of a lost game until its result comes.
#pragma once
#include "foundation/difficulty.h"
#include "platform/scene/component.h"

namespace lumidor {
class Text;
}  // namespace lumidor

namespace lumidor::block_puzzle {

class GameOverOverlay : public Component {
public:
    GameOverOverlay();  // on an object of the board's size

    // It appears; its text fades and gives way to the name of the difficulty.
    Routine DoGameOverCommon(Difficulty difficulty);

private:
    Ref<Text> text_;
    Ref<SceneObject> easyElement_, mediumElement_, hardElement_;
};

}  // namespace lumidor::block_puzzle
