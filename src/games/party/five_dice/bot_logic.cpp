/*
 * Chooses which dice to hold and which box to fill by estimating what each choice leads to. For a
 * hold, GetAverageScore rolls the free dice and GetSelectionWithAvgScore takes the best hold that
 * can follow; the two call each other until the last roll, where the best box gives the value. The
 * best boxes are remembered by the counts of the faces, and they hold only for the column given at
 * construction, so a changed column needs a new object. The final choice goes through Pick, which
 * may pass over better candidates by chance.
 */
#include "games/party/five_dice/bot_logic.h"

#include <algorithm>
#include <bit>

#include "foundation/log/timed_log.h"
#include "foundation/text/format.h"

namespace lumidor::five_dice {
namespace {

constexpr int lastRoll = rollsPerTurn - 1, numSamples = 18;
// Higher than any points in a box, so the test for reaching the bonus fails once the bonus is
// already won.
constexpr int bonusReached = 9999;
constexpr int passesForBoxes = 30, passesForHolds = 20;
constexpr float worstValue = -999;

// Summed over the dice, these give the counts of the faces as digits to the base 6. The ones are the rest.
constexpr int keyOfFace[] = {0, 0, 1, 6, 36, 216, 1296};
// The highest key comes from five sixes: 5 * 1296 = 6480.
constexpr int numKeys = numDice * keyOfFace[numFaces] + 1;

// Sorts the candidates. When chance passes over all of them again and again, the best is taken. That is only
// worth a warning: with two open boxes and the lowest odds it happens in one choice of forty.
template<class Candidate>
Candidate Pick(std::vector<Candidate>& candidates, float bestChoiceProb, int passes, Random& random,
               const auto& complaint)
{
    if (candidates.size() == 1) return candidates.front();
    // The stable sort keeps equal candidates in the order they were added, so a given seed leads
    // to the same choice. At a probability of 0.7 the best is taken first in 70% of cases and the
    // second in 21%.
    std::ranges::stable_sort(candidates, std::greater(), &Candidate::value);
    for (int pass = 0; pass < passes; ++pass)
        for (auto& candidate : candidates)
            if (random.Value() <= bestChoiceProb) return candidate;
    Log::Warning(complaint());
    return candidates.front();
}

float UpperHeuristic(int face, int points, int pointsTillBonus)
{
    float value = 1.25f * points;
    if (points >= pointsTillBonus) return value + bonusAmount;
    // Must come before the penalties below: with the bonus won, a poor upper box no longer
    // endangers it. Before that, a zero in the fives costs 5, one five is worth 6.25 - 6 = 0.25,
    // and three are worth 18.75 + 1.
    if (pointsTillBonus == bonusReached) return value;
    if (points == 0) return -face;
    if (points <= face) return value - 1.2f * face;
    return points >= 3 * face ? value + 0.2f * face : value;
}

}  // namespace

YazyBotLogic::YazyBotLogic(const Column& column, Random& random)
    : availableScores_(column.OpenBoxes()),
      lhsPointsTillBonus_(column.HasBonus() ? bonusReached : pointsForBonus - column.UpperSum()),
      random_(random),
      scoreMap_(numKeys)
{}

float YazyBotLogic::Heuristic(Score box, const Dice& dice) const
{
    int points = GetScoreValueForDices(box, dice);
    if (IsLHS(box)) return UpperHeuristic(FaceOf(box), points, lhsPointsTillBonus_);
    // A zero costs a little more while many boxes are open, from 4.1 with one to 5.3 with
    // thirteen.
    if (points == 0) return -(0.1f * availableScores_.size() + 4);
    if (box == Score::STRAIGHT) return 1.05f * points;
    if (box == Score::YAZY) return 1.15f * points;
    // Chance pays only for a high sum: 20 points are worth 5, but 10 are worth -2, which keeps the
    // box for later.
    return box == Score::CHANCE ? 0.7f * points - 9 : points;
}

YazyBotLogic::Valued<Score> YazyBotLogic::GetBestScoreFast(const Dice& dice)
{
    int key = 0;
    // The order of the dice doesn't matter: 1, 3, 3, 5, 6 give 0 + 6 + 6 + 216 + 1296 = 1524. No
    // digit exceeds 5, so different counts never share a key.
    for (int die : dice) key += keyOfFace[die];
    auto& best = scoreMap_[key];
    if (!best) {
        best = {availableScores_.front(), worstValue};
        for (Score box : availableScores_)
            if (float value = Heuristic(box, dice); value > best->value) best = {box, value};
    }
    return *best;
}

// Exact where one die is rolled again, sampled where more are.
float YazyBotLogic::GetAverageScore(const Dice& dice, Holds selection, int rollNumber)
{
    // Holding all dice ends the turn early, so there is nothing left to roll.
    if (rollNumber == lastRoll || selection == allHeld) return GetBestScoreFast(dice).value;
    bool isExact = std::popcount(selection) == numDice - 1;
    int count = isExact ? numFaces : numSamples;
    float sum = 0;
    Dice next = dice;
    for (int sample = 0; sample < count; ++sample) {
        for (int i = 0; i < numDice; ++i)
            if (!IsHeld(selection, i)) next[i] = isExact ? sample + 1 : random_.Int(1, numFaces + 1);
        sum += GetSelectionWithAvgScore(next, rollNumber + 1, selection);
    }
    return sum / count;
}

// The look-ahead never releases a die, which keeps it small. The real turn may.
float YazyBotLogic::GetSelectionWithAvgScore(const Dice& dice, int rollNumber, Holds prevSelection)
{
    if (rollNumber == lastRoll) return GetBestScoreFast(dice).value;
    float best = worstValue;
    for (Holds holds = 0; holds <= allHeld; ++holds)
        if ((holds & prevSelection) == prevSelection)
            best = std::max(best, GetAverageScore(dice, holds, rollNumber));
    return best;
}

YazyBotLogic::Valued<Holds> YazyBotLogic::GetSelection(const Dice& dice, int rollNumber, float bestChoiceProb)
{
    DisposableTimer timer("YazyBotLogic.GetSelection() #BOT_LOGIC");
    if (rollNumber == lastRoll) return {allHeld, GetBestScoreFast(dice).value};
    std::vector<Valued<Holds>> candidates;
    // Here dice held after an earlier roll may be released, so all holds are valued.
    for (Holds holds = 0; holds <= allHeld; ++holds)
        candidates.push_back({holds, GetAverageScore(dice, holds, rollNumber)});
    return Pick(candidates, bestChoiceProb, passesForHolds, random_, [&] {
        return Format(
            "GetSelectionWithAvgScore() #BOT_LOGIC - nothing selected after 20 repeats with "
            "bestChoiceProb:{0}, dice:{1}, rollNumber:{2}",
            bestChoiceProb, TextOf(dice), rollNumber);
    });
}

YazyBotLogic::Valued<Score> YazyBotLogic::GetBestScoreFast(const Dice& dice, float bestChoiceProb)
{
    std::vector<Valued<Score>> candidates;
    // Doesn't use the remembered best box, because Pick needs the value of each box to be able to
    // settle for a lesser one.
    for (Score box : availableScores_) candidates.push_back({box, Heuristic(box, dice)});
    return Pick(candidates, bestChoiceProb, passesForBoxes, random_, [&] {
        return Format(
            "GetBestScoreFast() #BOT_LOGIC - nothing selected after 30 repeats with "
            "bestChoiceProb:{0}, bestScores.Count:{1}, dice:{2}",
            bestChoiceProb, candidates.size(), TextOf(dice));
    });
}

}  // namespace lumidor::five_dice
