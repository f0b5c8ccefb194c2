// The pair of dice of the side to move, on its half of the table; four of them after a double.
#pragma once
#include "gameframework/player.h"
#include "games/race/backgammon/dice.h"
#include "platform/scene/object.h"

namespace lumidor {
class Die;
}  // namespace lumidor

namespace lumidor::backgammon {

class BackgammonDices : public Component {
public:
    BackgammonDices();

    void ConfigureDicesForPlayer(Player player);  // a fresh pair with the side's star, ready to be thrown
    // Ends when the dice lie in their places. A rigged throw is a short one, for a roll that was saved.
    Routine RollDices(DicesState roll, bool isRigged);
    void ShowUsed(const DicesState& dice);
    void ClearDices();

private:
    struct BackgammonDice {
        Ref<Die> die;
        Ref<SceneObject> star, usedMarker;
    };
    float Side() const { return player_ == Player::RED ? 1 : -1; }
    void SpawnDices();
    float StartDiceRoll(int index, int value, bool isRigged);  // returns the seconds that it takes
    Routine PositionDicesOnBoard(DicesState roll);

    std::array<BackgammonDice, usesOfADouble> dice_;
    Player player_ = Player::RED;
};

}  // namespace lumidor::backgammon
