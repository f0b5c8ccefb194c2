// A letter on the board, in the look of what is known about it.
#pragma once
#include <functional>

#include "games/words/word_guess/round.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::word_guess {

class Tile : public Component {
public:
    static constexpr float size = 146, pitch = 158;  // canvas pixels

    Tile();

    void SetLetter(char letter);  // 0 for none
    void SetState(LetterState state);
    void Type(char letter);  // it pops in
    // Turns over; `onTurned` comes when the other side is seen.
    void Flip(LetterState state, float delay, std::function<void()> onTurned);

private:
    Ref<Shape> face_;
    Ref<SceneObject> disc_;
    Ref<Text> text_;
};

}  // namespace lumidor::word_guess
