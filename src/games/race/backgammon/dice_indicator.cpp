#include "games/race/backgammon/dice_indicator.h"

#include "gameframework/widgets/die.h"
#include "games/race/backgammon/geometry.h"

namespace lumidor::backgammon {
namespace {

constexpr float signSize = 54, gap = 8;
constexpr int aboveThePieces = 40;

}  // namespace

BackgammonDiceIndicator::BackgammonDiceIndicator()
{
    object.With<SortingGroup>(aboveThePieces);
}

void BackgammonDiceIndicator::ShowDices(const BackgammonPlayData& play, const DicesState& dice)
{
    if (dice.IsBonusRoll())
        Show(std::vector(play.diceIndex, dice.dice1Value), play.pilonDestiny());
    else if (play.diceIndex == bothDice)
        Show({dice.dice1Value, dice.dice2Value}, play.pilonDestiny());
    else
        Show({play.diceIndex == 1 ? dice.dice1Value : dice.dice2Value}, play.pilonDestiny());
}

// From the tip of the point towards its base.
void BackgammonDiceIndicator::Show(const std::vector<int>& values, int pilon)
{
    for (float distance = pilonLength - 14; int value : values) {
        object.Add("Indicator", {.at = PlaceOnPilon(pilon, distance), .size = {signSize, signSize}})
            .With<Die>()
            .Show(value);
        distance -= signSize + gap;
    }
}

}  // namespace lumidor::backgammon
