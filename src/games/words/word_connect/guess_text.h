// The letters that the finger has joined so far, on a plate above the circle.
#pragma once
#include "games/words/word_connect/motions.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::word_connect {

class GuessText : public Component {
public:
    GuessText();

    void Show(const std::string& guess);  // hides when there is no letter
    void ShowVerdict(bool isOnBoard);     // until it shows something else
    void Bulge(Tween::Action onDone);
    void ShakeHorizontal(Tween::Action onDone);

private:
    SceneObject& guessTextParent_;
    Shape& face_;
    Text& text_;
    Shake shake_{guessTextParent_};
    std::optional<Vec2> origScale_;
};

}  // namespace lumidor::word_connect
