/*
 * Draws dice and works out what they are worth. GetScoreValueForDices first counts the dice per
 * face, then judges the box by these counts, the sum, or both. GetScores and GetBiggestScore call
 * it for one box after another.
 */
#include "games/party/five_dice/scoring.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>

#include "foundation/text/format.h"

namespace lumidor::five_dice {
namespace {

using Counts = std::array<int, numFaces>;

// Dice 1 2 3 4 6 give the counts 1 1 1 1 0 1: the run grows to 4, falls to 0 at the missing five
// and ends at 1, so the result is 4.
int LongestRun(const Counts& counts)
{
    int longest = 0, run = 0;
    for (int count : counts) {
        run = count > 0 ? run + 1 : 0;
        longest = std::max(longest, run);
    }
    return longest;
}

}  // namespace

Dice RandomDice(Random& random)
{
    Dice dice;
    for (int& die : dice) die = random.Int(1, numFaces + 1);
    return dice;
}

Dice Rerolled(Dice dice, Holds holds, const Dice& drawn)
{
    for (int i = 0; i < numDice; ++i)
        if (!IsHeld(holds, i)) dice[i] = drawn[i];
    return dice;
}

int GetScoreValueForDices(Score score, const Dice& dice)
{
    Counts counts{};
    // Faces must lie between 1 and 6, or this would index outside the array.
    for (int die : dice) ++counts[die - 1];
    int sum = std::accumulate(dice.begin(), dice.end(), 0), mostAlike = std::ranges::max(counts);
    switch (score) {
        case Score::ONES:
        case Score::TWOS:
        case Score::THREES:
        case Score::FOURS:
        case Score::FIVES:
        case Score::SIXES: return counts[int(score)] * FaceOf(score);
        case Score::EQUAL3: return mostAlike >= 3 ? sum : 0;
        case Score::EQUAL4: return mostAlike >= 4 ? sum : 0;
        // Five alike do not pay here, as mostAlike is then 5 and not 3.
        case Score::FULLHOUSE: return mostAlike == 3 && std::ranges::count(counts, 2) > 0 ? 25 : 0;
        case Score::SMALL_STRAIGHT: return LongestRun(counts) >= 4 ? 30 : 0;
        case Score::STRAIGHT: return LongestRun(counts) == 5 ? 40 : 0;
        case Score::YAZY: return mostAlike == 5 ? 50 : 0;
        case Score::CHANCE: return sum;
    }
    throw std::invalid_argument(Format("Unsupported score: {0}", int(score)));
}

std::array<int, numBoxes> GetScores(const Dice& dice)
{
    std::array<int, numBoxes> scores;
    // Stored by enum value, so SMALL_STRAIGHT lands at index 11 although it is the tenth row.
    for (Score box : rowOrder) scores[int(box)] = GetScoreValueForDices(box, dice);
    return scores;
}

BoxPoints GetBiggestScore(const std::vector<Score>& availableScores, const Dice& dice)
{
    // The list must not be empty. Its first box is the answer when nothing pays, and the strict
    // comparison below keeps the earlier of two equal boxes.
    BoxPoints best{availableScores.front(), 0};
    for (Score box : availableScores)
        if (int points = GetScoreValueForDices(box, dice); points > best.points) best = {box, points};
    return best;
}

}  // namespace lumidor::five_dice
