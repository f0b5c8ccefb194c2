// Lies over the board of a lost game until its result comes.
#pragma once
#include "platform/scene/component.h"

namespace lumidor {
class Text;
}  // namespace lumidor

namespace lumidor::block_puzzle {

class GameOverOverlay : public Component {
public:
    static constexpr float durationBeforeFadeOut = 1.2f, fadeOutDuration = 0.3f;
    static constexpr float duration = durationBeforeFadeOut + fadeOutDuration;

    GameOverOverlay();  // on an object of the board's size

    Routine DoGameOverCommon();  // it appears, and its text fades

private:
    Ref<Text> text_;
};

}  // namespace lumidor::block_puzzle
