/*
 * Deals hands from random draws and simple fit tests, without looking ahead. The blocks are
 * pointers into the shared catalogue, filtered by group or by the early game flag. For a normal
 * deal the score decides, partly at random, whether easy shapes come and whether the tested block
 * should complete a line. GetRandomDropableBlocks goes by the board alone and tests each block it
 * picks.
 */
#include "games/blocks/block_burst/model/basic_generator.h"

#include <cmath>

#include "foundation/random_pick.h"
#include "foundation/text/format.h"

namespace lumidor::block_burst {
namespace {

using Options = std::vector<const BlockBurstBlock*>;

// The pointers stay valid because the catalogue is a static that isn't changed after it is built.
template<class Condition>
Options BlocksWhere(Condition condition)
{
    Options options;
    for (auto& block : BlocksConfigData::AllBlockOptions())
        if (condition(block)) options.push_back(&block);
    return options;
}

Options ShuffledGroup(BlockGroup group)
{
    return Shuffled(BlocksWhere([group](auto& block) { return block.group == group; }));
}

// With the range 400 to 600, a score of 400 is early, 401 to 599 is early half the time, and 600
// no longer is.
bool CheckForEarlyGameFlag(std::int64_t score, ScoreRange range)
{
    return score < range.upper && (score <= range.lower || Random::Current().Value() < 0.5f);
}

// Here the upper end still belongs to the random part: with 1500 to 2000, a score of 2000 can pass
// and 2001 can't.
bool CheckForRowColFlag(std::int64_t score, ScoreRange range)
{
    return score <= range.upper && (score <= range.lower || Random::Current().Value() < 0.5f);
}

// Calls itself at most once, with the demand for a line dropped. If nothing fits even then, the
// single square is the answer.
int FirstThatFits(const BlockBurstGrid& grid, const Options& options, bool tryAllowForRowCol)
{
    for (auto* block : options)
        if (grid.CanDropABlockOptionSomewhere(*block, tryAllowForRowCol)) return block->Id;
    return tryAllowForRowCol ? FirstThatFits(grid, options, false) : BlocksConfigData::singleSquare;
}

DifficultyParameters FallbackFor(Difficulty difficulty)
{
    switch (difficulty) {
        case Difficulty::Easy: return {{0.5f, 0.45f}, {500, 750}, {2500, 3000}};
        case Difficulty::Medium: return {{0.34f, 0.34f}, {400, 600}, {1500, 2000}};
        case Difficulty::Hard: return {{0.19f, 0.38f}, {100, 200}, {1000, 1500}};
        default: return {};  // heavy blocks only
    }
}

}  // namespace

// The heavy share is what the other two leave, rounded to two decimals: 0.34 and 0.34 give 0.32.
std::string GroupDistributionToString(GroupDistribution probs)
{
    return Format("[l:{0}][m:{1}][h:{2}]", probs.light, probs.regular,
                  std::round((1 - probs.light - probs.regular) * 100) / 100);
}

GroupDistribution BlocksConfigData::GetGroupDistributionForDifficulty(Difficulty difficulty)
{
    return FallbackFor(difficulty).prob;
}

ScoreRange BlocksConfigData::GetEarlyGameThreasholdsForDifficulty(Difficulty difficulty)
{
    return FallbackFor(difficulty).rangeForEarlyGameCheck;
}

ScoreRange BlocksConfigData::GetLateGameThreasholdsForDifficulty(Difficulty difficulty)
{
    return FallbackFor(difficulty).rangeForLateGameCheck;
}

BlockIds GetNewBlocksForDificulty(const BlockBurstGrid& grid, std::int64_t score,
                                  const DifficultyParameters& parameters)
{
    const Options early = BlocksWhere([](auto&block) { return block.earlyGameBlock; }),
                  light = ShuffledGroup(BlockGroup::Light), regular = ShuffledGroup(BlockGroup::Regular),
                  heavy = ShuffledGroup(BlockGroup::Heavy);
    bool earlyGame = CheckForEarlyGameFlag(score, parameters.rangeForEarlyGameCheck);
    bool tryAllowForRowCol = CheckForRowColFlag(score, parameters.rangeForLateGameCheck);
    // The early flag is drawn once for the hand, but the group anew for each block. With shares of
    // 0.34 and 0.34, a chance of 0.5 lies below 0.68 and picks regular.
    auto drawGroup = [&]() -> const Options& {
        if (earlyGame) return early;
        float chance = Random::Current().Value();
        if (chance < parameters.prob.light) return light;
        return chance < parameters.prob.light + parameters.prob.regular ? regular : heavy;
    };

    // The first block alone is tested against the board; the other two may not fit. The shuffle
    // then keeps its slot from giving it away.
    BlockIds hand{FirstThatFits(grid, drawGroup(), tryAllowForRowCol), GetRandomElement(drawGroup())->Id,
                  GetRandomElement(drawGroup())->Id};
    Shuffle(hand);
    return hand;
}

BlockIds GetRandomDropableBlocks(const BlockBurstGrid& grid, bool forceRowOrColMakers)
{
    constexpr int passes = 6;
    BlockIds hand;
    hand.fill(BlocksConfigData::singleSquare);
    auto next = hand.begin();
    auto options = BlocksWhere([](auto&) { return true; });
    // When lines are asked for, passes 1 to 5 take blocks that complete one, and pass 6 takes what
    // merely fits. A block can be picked again in a later pass: if a single shape completes a
    // line, passes 1 to 3 deal it three times. Slots still open at the end keep the single square.
    for (int pass = 1; pass <= passes; ++pass) {
        Shuffle(options);
        for (auto* block : options) {
            if (!grid.CanDropABlockOptionSomewhere(*block, forceRowOrColMakers && pass < passes)) continue;
            *next++ = block->Id;
            if (next == hand.end()) return hand;
        }
    }
    return hand;
}

}  // namespace lumidor::block_burst
