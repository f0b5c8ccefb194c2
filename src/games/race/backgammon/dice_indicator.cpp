/*
 * Draws the small dice for one play beside its destination. Each call to ShowDices adds another
 * group of signs, so several destinations can be marked until HideDices deletes them together.
 */
#include "games/race/backgammon/dice_indicator.h"

#include "foundation/text/format.h"
#include "gameframework/widgets/die.h"
#include "games/race/backgammon/geometry.h"
#include "platform/draw/text.h"
#include "platform/widgets/layout.h"

namespace lumidor::backgammon {
namespace {

// In the room between a point's fifth piece and the thrown dice.
constexpr float signsAt = pilonLength - 18;
constexpr Vec2 signSize{36, 36};
constexpr int aboveThePieces = 40;

void AddDie(SceneObject& signs, int value)
{
    signs.Add("Die", {.size = signSize}).With<Die>().Show(value);
}

}  // namespace

BackgammonDiceIndicator::BackgammonDiceIndicator()
{
    object.With<SortingGroup>(aboveThePieces);
}

void BackgammonDiceIndicator::ShowDices(const BackgammonPlayData& play, const DicesState& dice,
                                        bool facesBlue)
{
    // The signs are turned round as a group when BLUE is a person seated opposite.
    auto& signs = object.Add(
        "Indicator", {.at = PlaceOnPilon(play.pilonDestiny(), signsAt), .turn = facesBlue ? 180.f : 0.f});
    signs.With<Row>();
    bool isDouble = dice.IsBonusRoll();
    // After a double, three uses show as "3×" and a single die. After a 3 and a 5, index 1 shows
    // the 3, index 2 the 5, and index 3 both.
    if (isDouble && play.diceIndex > 1)
        signs.Add("Uses", {.size = signSize})
            .With<Text>(Format("{0}×", play.diceIndex), TextStyle{.size = 30, .weight = Weight::Bold});
    if (isDouble || play.diceIndex != 2) AddDie(signs, dice.dice1Value);
    if (!isDouble && play.diceIndex != 1) AddDie(signs, dice.dice2Value);
}

}  // namespace lumidor::backgammon
