// "Roll" with the rolls that are left, the bonus roll in its place, and "Play".
#pragma once
#include "gameframework/widgets/power_button.h"
#include "games/party/five_dice/cell.h"
#include "games/party/five_dice/game_state.h"

namespace lumidor::five_dice {

class ButtonsView : public Component {
public:
    // Told of every tap, also while the button is grey.
    std::function<void()> onRoll = [] {}, onPlay = [] {}, onBonusRoll = [] {};

    ButtonsView();

    // While `isBusy` all are grey.
    void Show(const YazyGameState& state, bool hasSelection, bool isBusy);
    PowerButton& BonusRollButton() { return *bonusRollButton_; }

private:
    struct Pill {
        Ref<Shape> face;
        Ref<Text> label;
        void Show(Tint color, bool canBePressed);
    };
    Pill AddPill(const char* name, const char* text, const Place& place, const std::function<void()>& onTap);

    Pill roll_, extraRoll_, play_;
    Ref<Shape> chances_[rollsPerTurn];
    Ref<PowerButton> bonusRollButton_;
};

}  // namespace lumidor::five_dice
