// Freecell's table: free cells and foundations in the top row, and eight columns below.
#pragma once
#include "games/cards/freecell/round.h"
#include "games/cards/shared/felt.h"
#include "games/cards/shared/solitaire/card_table.h"

namespace lumidor::freecell {

inline constexpr Tint felt = Felt(Palette::teal);

// The more cells the rules have, the smaller are the cards in the top row.
CardTable& BuildTable(SceneObject& parent, const Rules& rules);

// The lock on the bonus cell: a button that tells what unlocking costs.
class CellLock : public Component {
public:
    PowerButton& unlockPowerButton;

    explicit CellLock(std::function<void()> onTap);  // on the cell's object

    void SetLockedRequiringRV(bool newValue);  // at once
    void PlayUnlock();

private:
    Group& unlockPowerButtonCanvasGroup;
    Particles& unlockEffect;
};

}  // namespace lumidor::freecell
