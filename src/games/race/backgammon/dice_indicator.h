// Small dice on the lit destinations, which show what a play there would use.
#pragma once
#include "games/race/backgammon/board.h"
#include "platform/scene/object.h"

namespace lumidor::backgammon {

class BackgammonDiceIndicator : public Component {
public:
    BackgammonDiceIndicator();

    // Not for a bear-off.
    void ShowDices(const BackgammonPlayData& play, const DicesState& dice, bool facesBlue);
    void HideDices() { object.DeleteAllChildren(); }
};

}  // namespace lumidor::backgammon
