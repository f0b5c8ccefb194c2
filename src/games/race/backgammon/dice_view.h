// The pair of dice of the side to move, on its half of the table; four of them after a double.
#pragma once
#include "gameframework/player.h"
#include "games/race/backgammon/dice.h"
#include "platform/scene/object.h"

namespace lumidor {
class Die;
}  // namespace lumidor

namespace lumidor::backgammon {

// One die. Until it is thrown it shows the star of its side.
class BackgammonDice : public Component {
public:
    BackgammonDice();

    void PrepareDiceToRoll(Player player, Vec2 at);
    void StartDiceRoll(Vec2 target, int value, float seconds);
    void SlideOutOf(const BackgammonDice& original, Vec2 offset, float seconds);  // as its copy
    void SetUsed(bool used) { usedMarker_.SetActive(used); }

private:
    Die& die_;
    SceneObject &star_, &usedMarker_;
    Player dicePlayer_ = Player::RED;
};

class BackgammonDices : public Component {
public:
    BackgammonDices();

    void ConfigureDicesForPlayer(Player player);  // a fresh pair, ready to be thrown
    // Both end when the dice lie in their places. The rigged throw is a short one, for a roll that was saved.
    Routine StartDicesRoll(DicesState roll);
    Routine StartRiggedDicesRoll(DicesState roll);
    void ShowUsed(const DicesState& dice);
    void ResetDicesUsed() { ShowUsed({}); }
    void ClearDices();

private:
    void SpawnDices();
    Routine RollDices(DicesState roll, float seconds1, float seconds2);
    Routine PositionDicesOnBoard(DicesState roll);

    std::array<Ref<BackgammonDice>, usesOfADouble> dice_;
    Player player_ = Player::RED;
};

}  // namespace lumidor::backgammon
