/*
 * Animates the dice of a turn, from their appearance beside the board's middle to their places on
 * it. BackgammonDices owns four dice: two are thrown, and the other two slide out of them after a
 * double. The values are decided by the caller, so a roll here only plays towards a known result.
 * ConfigureDicesForPlayer has to come before a roll, as it sets the side and brings out the dice.
 */
#include "games/race/backgammon/dice_view.h"

#include "gameframework/widgets/die.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::backgammon {
namespace {

constexpr float dieSize = 88;
// RED's; BLUE's are mirrored.
constexpr Vec2 spawnPoints[] = {{110, 0}, {210, 0}}, targetAreas[] = {{250, -48}, {390, 48}};
// A die lands up to 14 to either side and 3 up or down, so the first of RED's stops between 236
// and 264.
constexpr Vec2 targetSpread{14, 3};
constexpr Vec2 copyOffset{0, 100};  // of a double's third die; the fourth goes the other way

constexpr float shortestRoll = 0.7f, longestRoll = 0.9f, riggedRoll = 0.1f;
constexpr float secondsToSettle = 0.1f, secondsToDouble = 0.15f;

float Side(Player player)
{
    return player == Player::RED ? 1 : -1;
}

Vec2 RandomTarget(int die, Player player)
{
    // Effects supplies the randomness for looks only; the controller draws the values from
    // Random::Current.
    auto& random = Random::Effects();
    Vec2 target = targetAreas[die] + Vec2{random.Float(-1, 1), random.Float(-1, 1)} * targetSpread;
    // Only x is mirrored, so for both sides the first die lies lower than the second.
    return {target.x * Side(player), target.y};
}

}  // namespace

// --- one die ----------------------------------------------------------------------------------------

BackgammonDice::BackgammonDice()
    : die_(object.With<Die>(Palette::coral, Palette::white)),
      star_(object.Add("Star", {.size = {58, 58}})),
      usedMarker_(object.Add("Used", {.at = {0, -4}, .size = {dieSize + 2, dieSize + 10}}))
{
    star_.With<Image>("star", Palette::white);
    usedMarker_.With<Shape>(Palette::Pair(0xF6F3ED, 0x1F2130).WithAlpha(0.7f), 20.f);
    auto& badge = usedMarker_.Add("Badge", {.at = {34, 34}, .size = {44, 44}});
    badge.With<Shape>(Palette::softInk, 22.f);
    badge.Add("Tick", {.size = {30, 30}}).With<Image>("tick", Palette::white);
}

void BackgammonDice::PrepareDiceToRoll(Player player, Vec2 at)
{
    // Remembered for StartDiceRoll, which takes its direction from it.
    dicePlayer_ = player;
    die_.tint = PlayerMethods::GetColor(player);
    die_.Show(1);
    star_.SetActive(true);
    star_.SetTurn(player == Player::RED ? 0 : 180);
    object.SetActive(true);
    object.SetAt(at);
    GameTween::Scale(object, 1, 0.2f).SetFrom(0).SetCurve(Ease::BackOut);
}

void BackgammonDice::StartDiceRoll(Vec2 target, int value, float seconds)
{
    auto& random = Random::Effects();
    star_.SetActive(false);
    // The upper bound of Int is exclusive, so there are 2 or 3 turns along the throw, reversed for
    // BLUE, and one sideways in either direction.
    die_.Roll(value, seconds, {Side(dicePlayer_) * random.Int(2, 4), 0, random.Int(0, 2) == 0 ? 1.f : -1.f});
    GameTween::Move(object, target, seconds).SetLocalCoordinate().SetCurve(Ease::OutCubic);
}

void BackgammonDice::SlideOutOf(const BackgammonDice& original, Vec2 offset, float seconds)
{
    // The copy starts where the original is at this moment, so the original must have come to rest
    // first.
    Vec2 from = original.object.At().xy();
    die_.tint = original.die_.tint;
    die_.Show(original.die_.Value());
    star_.SetActive(false);
    object.SetActive(true);
    object.SetAt(from);
    GameTween::Move(object, from + offset, seconds).SetLocalCoordinate();
}

// --- the dice of a turn -----------------------------------------------------------------------------

BackgammonDices::BackgammonDices()
{
    // All four are made once and reused, hidden until needed.
    for (auto& die : dice_)
        die = object.Add("Die", {.size = {dieSize, dieSize}, .active = false}).With<BackgammonDice>();
}

void BackgammonDices::ConfigureDicesForPlayer(Player player)
{
    // Clearing first removes the last turn's marks and the extra dice of a double.
    ClearDices();
    player_ = player;
    SpawnDices();
}

void BackgammonDices::SpawnDices()
{
    for (int die : {0, 1}) dice_[die]->PrepareDiceToRoll(player_, spawnPoints[die] * Side(player_));
}

Routine BackgammonDices::StartDicesRoll(DicesState roll)
{
    // Each die gets a duration of its own, so the two seldom stop together.
    auto rollDuration = [] { return Random::Effects().Float(shortestRoll, longestRoll); };
    return RollDices(roll, rollDuration(), rollDuration());
}

Routine BackgammonDices::StartRiggedDicesRoll(DicesState roll)
{
    return RollDices(roll, riggedRoll, riggedRoll);
}

// The roll is passed by value because the routine outlives the call that starts it, and a
// reference might not stay valid across the waits.
Routine BackgammonDices::RollDices(DicesState roll, float seconds1, float seconds2)
{
    dice_[0]->StartDiceRoll(RandomTarget(0, player_), roll.dice1Value, seconds1);
    dice_[1]->StartDiceRoll(RandomTarget(1, player_), roll.dice2Value, seconds2);
    // The slower die sets the pace, since a double may only be spread out once both have landed.
    co_await Seconds(std::max(seconds1, seconds2));
    co_await PositionDicesOnBoard(roll);
}

// A double is shown as four dice.
Routine BackgammonDices::PositionDicesOnBoard(DicesState roll)
{
    co_await Seconds(secondsToSettle);
    if (!roll.IsBonusRoll()) co_return;
    dice_[2]->SlideOutOf(*dice_[0], copyOffset, secondsToDouble);
    dice_[3]->SlideOutOf(*dice_[1], -copyOffset, secondsToDouble);
    co_await Seconds(secondsToDouble);
}

void BackgammonDices::ShowUsed(const DicesState& dice)
{
    // After a plain roll the last two flags are false and their dice hidden, so the loop needs no
    // special case.
    for (int die = 0; die < usesOfADouble; ++die) dice_[die]->SetUsed(dice.used[die]);
}

void BackgammonDices::ClearDices()
{
    // Animations are cancelled before the dice are hidden, or a running move would go on shifting
    // a die that the next turn has already placed.
    GameTween::CancelBelow(object);
    ResetDicesUsed();
    for (auto& die : dice_) die->object.SetActive(false);
}

}  // namespace lumidor::backgammon
