// Small dice on the lit destinations, which show what a play there would use.
#pragma once
#include <vector>

#include "games/race/backgammon/board.h"
#include "platform/scene/object.h"

namespace lumidor::backgammon {

class BackgammonDiceIndicator : public Component {
public:
    BackgammonDiceIndicator();

    void ShowDices(const BackgammonPlayData& play, const DicesState& dice);  // not for a bear-off
    void HideDices() { object.DeleteAllChildren(); }

private:
    void Show(const std::vector<int>& values, int pilon);
};

}  // namespace lumidor::backgammon
