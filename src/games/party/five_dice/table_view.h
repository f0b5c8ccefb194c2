// All that a player sees: card, dice, buttons and the help for a row. It faces the side on turn.
#pragma once
#include "gameframework/widgets/popup_words.h"
#include "games/party/five_dice/buttons_view.h"
#include "games/party/five_dice/card_view.h"
#include "games/party/five_dice/dice_view.h"

namespace lumidor::five_dice {

class TableView : public Component {
public:
    static constexpr Vec2 size{1080, 1560};

    CardView& card;
    DiceView& dice;
    ButtonsView& buttons;
    PopupWords& bonusAchievedObject;

    TableView();

    void LoadedGameRotateBoard(Player side);  // between two people, at once
    Routine RotateRoutine(Player side);       // the same in motion
    // Against the computer: on its turn card and dice lie lower.
    Routine MoveBoardRoutine(bool isComputersTurn);

    // A line of help beside a row's label, until the next touch.
    void Focus(const char* message, SceneObject& label);
    bool Unfocus();  // whether there was one

private:
    void AddHelp();
    void FadeHelp(bool shows);

    Ref<Group> tutorialCanvasGroup_;
    Ref<SceneObject> dialoguePivot_;
    Ref<LocalizedRichText> tutorialText_;
};

}  // namespace lumidor::five_dice
