// The five dice in their places: waiting, rolling, held, and flying into a box.
#pragma once
#include "gameframework/widgets/die.h"
#include "games/party/five_dice/cell.h"
#include "games/party/five_dice/game_state.h"
#include "platform/draw/image.h"

namespace lumidor::five_dice {

class DiceView : public Component {
public:
    static constexpr float diceRollDuration = 0.8f;
    static constexpr float durationDiceToTarget = 0.6f, delayBetweenDiceMovements = 0.15f;

    std::function<void(int die)> onDie = [](int) {};

    DiceView();

    void Show(const YazyGameState& state);  // stars, until the side on turn has rolled
    void ShowHolds(Holds holds);
    void Roll(const Dice& dice, Holds holds);
    void MoveDicesToTarget(SceneObject& target);  // one after the other
    void PlayYazyParticles();

    SceneObject& PlaceOf(int die) { return *places_[die].place; }

private:
    struct DicePlace {
        Ref<SceneObject> place;
        Ref<Shape> selectedDice;  // the plate under a held die
        Ref<Image> star;
        Ref<Die> dice;
        Ref<Particles> yazyParticle;
    };
    DicePlace places_[numDice];
};

}  // namespace lumidor::five_dice
