#include "games/race/backgammon/dice_view.h"

#include "gameframework/widgets/die.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"

namespace lumidor::backgammon {
namespace {

constexpr float dieSize = 88;
// RED's; BLUE's lie opposite.
constexpr Vec2 spawnPoints[] = {{110, 0}, {210, 0}}, targets[] = {{250, -48}, {390, 48}};
constexpr Vec2 targetSpread{14, 3};
constexpr float copyOffset = 100;  // of a double's third die, upwards, and its fourth, downwards

constexpr float shortestRoll = 0.8f, longestRoll = 1.2f, riggedRoll = 0.1f;
constexpr float secondsToSettle = 0.1f, secondsToDouble = 0.15f;

}  // namespace

BackgammonDices::BackgammonDices()
{
    for (auto& each : dice_) {
        auto& body = object.Add("Die", {.size = {dieSize, dieSize}, .active = false});
        each.die = body.With<Die>(Palette::coral, Palette::white);
        each.star = body.Add("Star", {.size = {58, 58}});
        each.star->With<Image>("star", Palette::white);
        each.usedMarker = body.Add("Used", {.size = {dieSize + 2, dieSize + 10}});
        each.usedMarker->SetAt({0, -4});
        each.usedMarker->With<Shape>(Palette::Pair(0xF6F3ED, 0x1F2130).WithAlpha(0.7f), 20.f);
        auto& badge = each.usedMarker->Add("Badge", {.at = {34, 34}, .size = {44, 44}});
        badge.With<Shape>(Palette::softInk, 22.f);
        badge.Add("Tick", {.size = {30, 30}}).With<Image>("tick", Palette::white);
    }
}

void BackgammonDices::ConfigureDicesForPlayer(Player player)
{
    ClearDices();
    player_ = player;
    SpawnDices();
}

void BackgammonDices::SpawnDices()
{
    for (auto& each : dice_) each.die->tint = PlayerMethods::GetColor(player_);
    for (int index : {0, 1}) {
        auto& each = dice_[index];
        each.die->Show(1);
        each.star->SetActive(true);
        each.star->SetTurn(player_ == Player::RED ? 0 : 180);
        each.die->object.SetActive(true);
        each.die->object.SetAt(spawnPoints[index] * Side());
        GameTween::Scale(each.die, 1, 0.2f).SetFrom(0).SetCurve(Ease::BackOut);
    }
}

float BackgammonDices::StartDiceRoll(int index, int value, bool isRigged)
{
    auto& random = Random::Effects();
    auto& each = dice_[index];
    float seconds = isRigged ? riggedRoll : random.Float(shortestRoll, longestRoll);
    Vec2 target =
        targets[index] + Vec2{random.Float(-1, 1) * targetSpread.x, random.Float(-1, 1) * targetSpread.y};
    target.x *= Side();
    each.star->SetActive(false);
    each.die->Roll(value, seconds, {Side() * random.Int(2, 4), 0, random.Int(0, 2) == 0 ? 1.f : -1.f});
    GameTween::Move(each.die, target, seconds).SetLocalCoordinate().SetCurve(Ease::OutCubic);
    return seconds;
}

Routine BackgammonDices::RollDices(DicesState roll, bool isRigged)
{
    float first = StartDiceRoll(0, roll.dice1Value, isRigged),
          second = StartDiceRoll(1, roll.dice2Value, isRigged);
    co_await Seconds(std::max(first, second));
    co_await PositionDicesOnBoard(roll);
}

// A double is shown as four dice.
Routine BackgammonDices::PositionDicesOnBoard(DicesState roll)
{
    co_await Seconds(secondsToSettle);
    if (!roll.IsBonusRoll()) co_return;

    for (int index : {0, 1}) {
        auto& copy = dice_[index + 2];
        Vec2 from = dice_[index].die->object.At().xy();
        copy.die->Show(roll.dice1Value);
        copy.star->SetActive(false);
        copy.die->object.SetActive(true);
        copy.die->object.SetAt(from);
        GameTween::Move(copy.die, from + Vec2{0, index == 0 ? copyOffset : -copyOffset}, secondsToDouble)
            .SetLocalCoordinate();
    }
    co_await Seconds(secondsToDouble);
}

void BackgammonDices::ShowUsed(const DicesState& dice)
{
    for (int index = 0; index < usesOfADouble; ++index) dice_[index].usedMarker->SetActive(dice.used[index]);
}

void BackgammonDices::ClearDices()
{
    GameTween::CancelBelow(object);
    ShowUsed({});
    for (auto& each : dice_) each.die->object.SetActive(false);
}

}  // namespace lumidor::backgammon
