// A letter on the board, in the look of what is known about it.
#pragma once
#include <functional>

#include "games/words/shared/letter_tile.h"
#include "games/words/word_guess/round.h"

namespace lumidor::word_guess {

using words::LetterTile;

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
    LetterTile& tile_;
    Ref<SceneObject> disc_;
};

}  // namespace lumidor::word_guess
