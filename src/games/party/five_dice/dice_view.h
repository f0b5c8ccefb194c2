// The five dice in their places: waiting, rolling, held, and flying into a box.
#pragma once
#include "games/party/five_dice/dice_place.h"
#include "games/party/five_dice/game_state.h"

namespace lumidor::five_dice {

class DiceView : public Component {
public:
    std::function<void(int die)> onDie = [](int) {};
    DiceAnimation animation;  // the scene's

    DiceView();

    void Show(const YazyGameState& state);  // stars, until the side on turn has rolled
    void ShowHolds(Holds holds);
    void Roll(const Dice& dice, Holds holds);
    void MoveDicesToTarget(SceneObject& target);  // one after the other
    void PlayYazyParticles();

    SceneObject& PlaceOf(int die) { return dicePlaces_[die]->object; }

private:
    void ResetDices();
    void SetDiceStars(bool showsStars, Player player);

    Ref<DicePlace> dicePlaces_[numDice];
};

}  // namespace lumidor::five_dice
