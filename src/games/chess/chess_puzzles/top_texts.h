// The short messages around the board: they fade in, and most fade out again by themselves.
#pragma once
#include <array>

#include "framework/tween/tween.h"
#include "platform/scene/component.h"

namespace lumidor::chess_puzzles {

constexpr float aboveBoard = 546;  // from its centre: who is to move, and "Checkmate!" in its place

class TopTexts : public Component {
public:
    enum Kind {
        wrongMoveText,
        correctNowNextText,
        gotSolutionButStillMoreText,
        puzzleSolvedText,
        checkmateText,
        KindCount
    };

    bool keepsResult = true;  // "solved" and "checkmate" stay until they are cleared

    TopTexts();  // built on an object around the board's centre
    void OnFrame() override;

    void ShowATopText(Kind kind, bool deactivateRest = true);
    void ClearTopTexts(float fadeSeconds = 0);

private:
    struct Message {
        Ref<SceneObject> object;
        Tween fade;
    };
    std::array<Message, KindCount> messages_;
};

}  // namespace lumidor::chess_puzzles
