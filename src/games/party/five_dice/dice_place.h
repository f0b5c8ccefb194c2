// Where one die lies: a star before the first roll, then the die, on a plate while it is held.
#pragma once
#include "gameframework/widgets/die.h"
#include "games/party/five_dice/cell.h"
#include "platform/draw/image.h"

namespace lumidor::five_dice {

constexpr float diceRollDuration = 0.5f;

// The flight of the dice into a box, in seconds.
struct DiceAnimation {
    float durationDiceToTarget = 1, delayBetweenDiceMovements = 0.4f;

    float SecondsOfLanding() const { return delayBetweenDiceMovements * (numDice - 1); }  // first to last
};
constexpr DiceAnimation quickFlight{.durationDiceToTarget = 0.4f, .delayBetweenDiceMovements = 0.06f};

class DicePlace : public Component {
public:
    static constexpr Vec2 size{164, 164};

    DicePlace();

    void SetSelected(bool isSelected) { selectedDice_.object.SetActive(isSelected); }
    void SetDiceStar(bool showsStar, Player player);
    void PutBack();  // at once, from a roll or a flight
    void SetupDiceFace(int value) { dice_.Show(value); }
    void RotateDice(int value);
    void FlyTo(Vec3 targetPosition, float seconds, float delay);  // in the world; it shrinks away
    void PlayYazyParticle() { yazyParticle_.Play(); }

private:
    Image& star_;
    Shape& selectedDice_;  // the plate
    Die& dice_;
    Particles& yazyParticle_;
};

}  // namespace lumidor::five_dice
