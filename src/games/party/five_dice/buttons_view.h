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
    void UpdateButtons(const YazyGameState& state, bool hasActiveSelection, bool isBusy);
    void Appear();  // unless they are there
    void Disappear();
    void Hide();  // at once
    PowerButton& BonusRollButton() { return *bonusRollButton_; }

private:
    struct Pill {
        Ref<Shape> face;
        Ref<Text> label;
        void HandleInteraction(Tint color, Tint ink, bool canBePressed);
    };
    // One of the three dots on the roll button.
    struct Chance {
        Ref<Shape> dot;
        Ref<Particles> sparks;
        std::optional<bool> isLeft;  // nothing while the buttons are away
    };
    Pill AddPill(const char* name, const char* text, const Place& place, const std::function<void()>& onTap);
    void UpdateBonusRollButton(const YazyGameState& state);
    void HandleRollButtonsInteraction(bool canBePressed);
    void HandleBonusRollButtonInteraction(bool canBePressed);
    void HandlePlayButtonsInteraction(bool canBePressed);
    void AdjustButtonSizes(bool isPlayButtonActive);
    void UpdateChances(int rollsLeft);
    void DisableAllChances();

    Pill roll_, extraRoll_, play_;
    Chance chances_[rollsPerTurn];
    Ref<PowerButton> bonusRollButton_;
};

}  // namespace lumidor::five_dice
