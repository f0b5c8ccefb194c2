// The thirteen boxes, and what five dice are worth in each.
#pragma once
#include <array>
#include <vector>

#include "foundation/enum_names.h"
#include "platform/base/random.h"

namespace lumidor::five_dice {

// The values are stored in saved games.
LUMIDOR_ENUM(Score, ONES, TWOS, THREES, FOURS, FIVES, SIXES, EQUAL3, EQUAL4, FULLHOUSE, STRAIGHT, YAZY,
             SMALL_STRAIGHT, CHANCE);

constexpr int numDice = 5, numFaces = 6, numBoxes = 13, rollsPerTurn = 3;
constexpr int pointsForBonus = 63, bonusAmount = 35;

// As they stand on the card.
constexpr Score rowOrder[numBoxes] = {Score::ONES,      Score::TWOS,           Score::THREES,   Score::FOURS,
                                      Score::FIVES,     Score::SIXES,          Score::EQUAL3,   Score::EQUAL4,
                                      Score::FULLHOUSE, Score::SMALL_STRAIGHT, Score::STRAIGHT, Score::YAZY,
                                      Score::CHANCE};

using Dice = std::array<int, numDice>;

// The dice that stay out of a roll: a bit for each.
using Holds = unsigned;
constexpr Holds allHeld = (1 << numDice) - 1;
constexpr bool IsHeld(Holds holds, int die)
{
    return holds >> die & 1;
}

// The upper section, which counts towards the bonus.
constexpr bool IsLHS(Score score)
{
    return score <= Score::SIXES;
}
constexpr int FaceOf(Score upperBox)
{
    return int(upperBox) + 1;
}

Dice RandomDice(Random& random);
Dice Rerolled(Dice dice, Holds holds, const Dice& drawn);

int GetScoreValueForDices(Score score, const Dice& dice);
std::array<int, numBoxes> GetScores(const Dice& dice);  // by box

struct BoxPoints {
    Score box;
    int points;
    friend auto operator<=>(const BoxPoints&, const BoxPoints&) = default;
};
// The earliest of the boxes that pay most.
BoxPoints GetBiggestScore(const std::vector<Score>& availableScores, const Dice& dice);

}  // namespace lumidor::five_dice
