#include "games/party/five_dice/variants.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "foundation/log/enforce.h"
#include "foundation/text/format.h"

namespace lumidor::five_dice {
namespace {

// By variant, from -1 on. The rows are Easy, Medium and Hard.
constexpr float bestChoiceOdds[][10] = {{0.25, 0.1, 0.15, 0.2, 0.25, 0.25, 0.25, 0.3, 0.35, 0.4},
                                        {0.6, 0.45, 0.5, 0.55, 0.6, 0.6, 0.6, 0.65, 0.7, 0.75},
                                        {0.95, 0.85, 0.875, 0.9, 0.925, 0.95, 0.95, 0.95, 0.975, 1}};
constexpr float worseRollOdds[][10] = {{0.375, 0.3, 0.325, 0.35, 0.375, 0.375, 0.375, 0.4, 0.425, 0.45},
                                       {0.2, 0.125, 0.15, 0.175, 0.2, 0.2, 0.2, 0.225, 0.25, 0.275},
                                       {0.05, 0.005, 0.02, 0.035, 0.05, 0.05, 0.05, 0.07, 0.09, 0.11}};
constexpr float delayBetweenRolls[] = {1.06, 0.9,  0.95, 1,   1.06, 1.06, 1.06,
                                       1.12, 1.18, 1.24, 1.3, 1.36, 1.42};
constexpr float delayAfterSelect[] = {1.18, 0.9,  0.95, 1.01, 1.09, 1.18, 1.18,
                                      1.18, 1.27, 1.36, 1.45, 1.54, 1.65};

constexpr float fullLead = 60;  // points

float LookUp(std::span<const float> table, int variant, std::string_view name,
             const char* caller = __builtin_FUNCTION())
{
    if (variant >= -1 && variant + 1 < std::ssize(table)) return table[variant + 1];
    Enforce::Fail(Format("Unexpected abVal for {0}: {1}", name, variant), caller);
    return table.front();
}

// The indexes of Medium and Hard follow that of Easy.
float OddsOf(const float (&table)[3][10], const Variants& variants, AbIndexes easy, Difficulty difficulty,
             const char* caller = __builtin_FUNCTION())
{
    int row = int(difficulty);
    if (row < 0 || row >= std::ssize(table)) {
        Enforce::Fail(Format("Unexpected difficultySetting: {0}", difficulty), caller);
        return table[int(Difficulty::Medium)][0];
    }
    auto index = AbIndexes(int(easy) + row);
    return LookUp(table[row], variants.Get(index), EnumName(index), caller);
}

float GetRatio(int behindAmount, int curve)
{
    float base = std::min(behindAmount / fullLead, 1.f);
    return curve > 1 ? std::pow(base, 1 - 0.1f * (curve - 1)) : base;
}

}  // namespace

float Variants::BestChoiceOdds(Difficulty difficulty) const
{
    return OddsOf(bestChoiceOdds, *this, AbIndexes::BestChoiceOddsEasy, difficulty);
}

float Variants::WorseRollOdds(Difficulty difficulty) const
{
    return OddsOf(worseRollOdds, *this, AbIndexes::WorseRollOddsEasy, difficulty);
}

Odds Variants::OddsFor(Difficulty difficulty, int behindAmount) const
{
    Odds odds{BestChoiceOdds(difficulty), WorseRollOdds(difficulty)};
    if (behindAmount < 1) return odds;
    float ratio = GetRatio(behindAmount, Get(AbIndexes::BotLogicCurve));
    auto growth = [&](AbIndexes index) { return 1 + std::max(Get(index) - 4, 0) * 0.1f * ratio; };
    float best = odds.bestChoiceProb, errors = growth(AbIndexes::IncreaseWorseChoiceOddsWhenBehind);
    return {best >= 0.5f ? 1 - (1 - best) * errors : best / errors,
            odds.worseRollProb * growth(AbIndexes::IncreaseWorseRollOddsWhenBehind)};
}

float Variants::BotAnimationDelayBetweenRollsAdj() const
{
    return LookUp(delayBetweenRolls, Get(AbIndexes::BotAnimationDelayBetweenRolls), "BotAnimationDelay");
}

float Variants::BotAnimationDelayAfterSelectAdj() const
{
    return LookUp(delayAfterSelect, Get(AbIndexes::BotAnimationDelayAfterSelect), "BotAnimationDelay");
}

}  // namespace lumidor::five_dice
