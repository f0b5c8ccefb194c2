/*
 * Applies rolls and choices to the card and the turn. Nothing here checks whether a move is
 * allowed; the caller has to ask CanRoll, CanChoose and the like first. A turn goes through Roll,
 * perhaps GrantBonusRoll and one more Roll, and ends with Choose.
 */
#include "games/party/five_dice/game_state.h"

#include "foundation/text/format.h"

namespace lumidor::five_dice {

std::vector<Score> Column::OpenBoxes() const
{
    std::vector<Score> open;
    for (Score box : rowOrder)
        if (!(*this)[box]) open.push_back(box);
    return open;
}

int Column::UpperSum() const
{
    int sum = 0;
    for (Score box : rowOrder)
        if (IsLHS(box)) sum += (*this)[box].value_or(0);
    return sum;
}

int Column::Total() const
{
    int total = HasBonus() ? bonusAmount : 0;
    for (auto& box : points) total += box.value_or(0);
    return total;
}

void YazyGameState::Roll(const Dice& drawn, bool mayGetBonusRoll)
{
    // On the very first roll there are no old dice yet, so the drawn ones serve as both.
    rolledDices = Rerolled(rolledDices.value_or(drawn), holds, drawn);
    isFirstTurn = false;
    --turns;
    isPlayingBonusRoll = mayGetBonusRoll && turns == 0;
    // Has to follow Rerolled, which still needs the player's own holds. With all dice held CanRoll
    // is false, and what remains is to choose a box.
    if (hasRolledOnBonusRoll) holds = allHeld;
}

void YazyGameState::GrantBonusRoll()
{
    hasRolledOnBonusRoll = true;
    ++turns;
}

int YazyGameState::Choose(Score box)
{
    // Points are worked out and written before the turn passes, because currentPlayer changes
    // then. value() throws if there has been no roll.
    int points = GetScoreValueForDices(box, rolledDices.value());
    AddScoreToPlayer(box, currentPlayer, points);
    PrepareNewRoundState();
    return points;
}

void YazyGameState::PrepareNewRoundState()
{
    // rolledDices and numOfBonusRolls are not reset: the last dice stay on record, and free rolls
    // carry over.
    currentPlayer = PlayerMethods::Invert(currentPlayer);
    holds = 0;
    turns = rollsPerTurn;
    isPlayingBonusRoll = hasRolledOnBonusRoll = isFirstTurn = false;
}

std::string YazyGameState::ToString() const
{
    auto text =
        Format("{0} to play, {1} rolls left, {2} free bonus rolls", currentPlayer, turns, numOfBonusRolls);
    if (isPlayingBonusRoll) text += hasRolledOnBonusRoll ? ", bonus roll taken" : ", bonus roll offered";
    if (HasRolledOnTurn()) {
        text += "\ndice";
        for (int die : rolledDices.value()) text += Format(" {0}", die);
    }
    for (Player side : sides) {
        auto& column = ColumnOf(side);
        text += Format("\n{0} {1}:", side, column.Total());
        for (Score box : rowOrder) text += column[box] ? Format(" {0}", *column[box]) : " -";
    }
    return text;
}

}  // namespace lumidor::five_dice
