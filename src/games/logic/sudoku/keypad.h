// The keypad: nine digits in a row. A digit that is placed correctly nine times fades.
#pragma once
#include <array>
#include <functional>

#include "games/logic/sudoku/grid.h"
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor {
class WButton;
}

namespace lumidor::sudoku {

class SudokuNumbers : public Component {
public:
    static Vec2 PlaceOf(int digit);  // from the middle

    explicit SudokuNumbers(std::function<void(int digit)> onTap);

    // `offered` can be tapped now; of those that `canBeUsedInGame` some still lack in the grid.
    void UpdateNumbers(const Digits& offered, const Digits& canBeUsedInGame, bool isInNotesMode);
    void PlayCompleteParticle(int digit);

private:
    struct Key {
        Ref<WButton> button;
        Ref<Shape> background;
        Ref<Text> number;
        Ref<Particles> particles;
    };
    Key AddKey(int digit, std::function<void()> onTap);

    std::array<Key, size + 1> keys_;  // by digit
};

}  // namespace lumidor::sudoku
