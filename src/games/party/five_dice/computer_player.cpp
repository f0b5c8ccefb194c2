/*
 * Works out a complete turn of the computer as a list of rolls with the dice held after each, and
 * the box to fill. PlayTurn goes forward, rolling and asking YazyBotLogic what to hold. PlanTurn
 * goes backward: it draws the dice for all rolls first, picks one of the possible outcomes and
 * derives the holds that lead there.
 */
#include "games/party/five_dice/computer_player.h"

#include <algorithm>
#include <cmath>

#include "games/party/five_dice/bot_logic.h"

namespace lumidor::five_dice {
namespace {

// One factor for each die, each with three rolls to come from; it must agree with numDice and
// rollsPerTurn.
constexpr int numCombinations = 3 * 3 * 3 * 3 * 3;
constexpr float easyCurve = 1.5f, mediumCurve = 0.35f, hardCurve = 0.4f;  // exponents

using PreRolled = std::array<Dice, rollsPerTurn>;

// An unlucky draw makes two sets and keeps the one of lower value; on a tie the first stays.
Dice Draw(YazyBotLogic& logic, int rollNumber, float worseRollProb, Random& random)
{
    bool isUnlucky = random.Value() < worseRollProb;
    Dice first = RandomDice(random);
    if (!isUnlucky) return first;
    Dice second = RandomDice(random);
    float valueOfFirst = logic.GetSelection(first, rollNumber, 1).value;
    return logic.GetSelection(second, rollNumber, 1).value < valueOfFirst ? second : first;
}

// The number's digits to the base 3 tell from which roll each die comes.
Dice Combination(const PreRolled& rolls, int number)
{
    Dice dice;
    // Number 5 is 00012 to the base 3: the last die comes from the third roll, the one before it
    // from the second, the others from the first.
    for (int i = numDice - 1; i >= 0; --i, number /= rollsPerTurn) dice[i] = rolls[number % rollsPerTurn][i];
    return dice;
}

}  // namespace

BotTurn PlayTurn(const Column& column, Odds odds, Random& random)
{
    YazyBotLogic logic(column, random);
    BotTurn turn;
    BotTurn::Roll roll{};
    // Nothing but a selection that holds all dice ends the loop, so GetSelection has to return one
    // by the last roll.
    for (int number = 0; roll.holds != allHeld; ++number) {
        roll.dice = Rerolled(roll.dice, roll.holds, Draw(logic, number, odds.worseRollProb, random));
        roll.holds = logic.GetSelection(roll.dice, number, odds.bestChoiceProb).choice;
        turn.rolls.push_back(roll);
    }
    turn.box = logic.GetBestScoreFast(roll.dice, odds.bestChoiceProb).choice;
    return turn;
}

BotTurn PlanTurn(const Column& column, float rank, Random& random)
{
    PreRolled preRolled;
    for (Dice& dice : preRolled) dice = RandomDice(random);
    auto open = column.OpenBoxes();
    std::vector<std::pair<BoxPoints, int>> ranking;
    for (int number = 0; number < numCombinations; ++number)
        ranking.emplace_back(GetBiggestScore(open, Combination(preRolled, number)), number);
    std::ranges::sort(ranking);
    // The ranking ascends: rank 0 takes the first entry, 0.5 gives ceil(121.5) = 122, and 1 gives
    // 243, which is clamped to the last index, 242.
    auto [best, number] = ranking[std::clamp(int(std::ceil(rank * numCombinations)), 0, numCombinations - 1)];

    BotTurn turn{.box = best.box};
    Dice planned = Combination(preRolled, number);
    BotTurn::Roll roll{};
    for (const Dice& drawn : preRolled) {
        roll.dice = Rerolled(roll.dice, roll.holds, drawn);
        // Dice are held by value, not by the roll they were planned from: a planned 6 that shows
        // up early is kept at once. Each die has its value by its planned roll at the latest, so
        // the turn may end early but never lacks a die.
        for (int i = 0; i < numDice; ++i)
            if (roll.dice[i] == planned[i]) roll.holds |= 1 << i;
        turn.rolls.push_back(roll);
        if (roll.holds == allHeld) break;
    }
    return turn;
}

// An exponent above 1 lowers the strength and one below 1 raises it: 0.5 becomes about 0.35 on
// Easy, 0.78 on Medium and 0.76 on Hard.
float RankFor(Difficulty difficulty, float strength)
{
    return std::pow(strength, difficulty == Difficulty::Easy     ? easyCurve
                              : difficulty == Difficulty::Medium ? mediumCurve
                                                                 : hardCurve);
}

}  // namespace lumidor::five_dice
