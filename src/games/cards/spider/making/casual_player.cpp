/*
 * Plays a deal many times with greedy choices and some noise, then reports how often it was won
 * and in how many moves. Each game starts from a copy of the same dealt round and repeats one
 * step: a move or, failing that, a deal, after which complete runs go home. One random generator,
 * seeded with the deal's number, runs through all its games, so the order of games and draws is
 * part of the result.
 */
#include "games/cards/spider/making/casual_player.h"

#include "platform/base/random.h"

namespace lumidor::spider {
namespace {

// How good a move looks. Noise of up to `whim` is added.
constexpr float ontoItsSuit = 14, uncovering = 5, clearingAColumn = 7, eachRank = 0.9f, fillingAColumn = -20,
                whim = 9;
constexpr int maxMoves = 1000;

// Two suits are seldom won, so it takes more games to tell the deals apart.
int NumPlays(SpiderRuleSet rules)
{
    return rules.nSuits == 1 ? 50 : 120;
}

// None for a move that only shifts cards about.
std::optional<float> ValueOf(const Column& from, int index, const Column& to)
{
    ClassicCard card = from.Cards()[index];
    bool isWholeRun = index == from.TopSequenceIndex();
    bool liesWell = index > from.FaceUpIndex() && int(from.Cards()[index - 1].rank) == int(card.rank) + 1;
    bool sameSuit = to.Count() > 0 && to.Cards().back().suit == card.suit;
    // A whole column moved to an empty one changes nothing, and the player could go on doing so
    // until maxMoves.
    if (to.Count() == 0 && index == 0) return {};
    if (liesWell && !sameSuit) return {};
    // Splitting a run pays only if it makes a longer one: with 9 8 left behind, the 7 must land on
    // a run of at least three cards.
    if (!isWholeRun && to.TopSequenceLength() <= index - from.TopSequenceIndex()) return {};

    float value = eachRank * int(card.rank);
    if (sameSuit) value += ontoItsSuit;
    if (index == from.FaceUpIndex()) value += index == 0 ? clearingAColumn : uncovering;
    if (to.Count() == 0) value += fillingAColumn;
    return value;
}

bool MakeAMove(Round& round, Random& random)
{
    struct Candidate {
        float value;
        ClassicCard card;
        int to;
    };
    std::optional<Candidate> best;
    for (auto& from : round.columns) {
        for (int to = 0; to < round.NumActiveColumns() && from.Count() > 0; ++to) {
            const Column& column = round.columns[to];
            int index = from.TopSequenceIndex();
            // Finds the one card of the run whose rank fits: a run from 9 to 6 offers an 8 its
            // third card, the 7, since 9 + 1 - 8 = 2. For the column itself this gives Count(),
            // which the next check drops.
            if (column.Count() > 0)
                index += int(from.Cards()[index].rank) + 1 - int(column.Cards().back().rank);
            if (index < from.TopSequenceIndex() || index >= from.Count()) continue;
            auto value = ValueOf(from, index, column);
            if (value) *value += random.Float(0, whim);
            if (value && (!best || *value > best->value)) best = {*value, from.Cards()[index], to};
        }
    }
    if (best) round.MoveRun(best->card, best->to);
    return best.has_value();
}

Round PlayOut(Round round, Random& random)
{
    while (!round.IsGameFinished() && round.numMoves < maxMoves) {
        if (!MakeAMove(round, random)) {
            if (!round.stockpile.HasCards()) break;
            round.DealFromStockpile();
        }
        for (int column = 0; column < round.NumActiveColumns(); ++column)
            if (round.columns[column].IsTopSequenceComplete()) round.MoveToFoundation(column);
    }
    return round;
}

}  // namespace

SeedData Rate(SpiderRuleSet rules, int seed)
{
    Round dealt(rules, seed);
    Random random(seed);
    int won = 0, moves = 0;
    for (int i = 0; i < NumPlays(rules); ++i) {
        Round end = PlayOut(dealt, random);
        if (!end.IsGameFinished()) continue;
        ++won;
        moves += end.numMoves;
    }
    // PercentWon1 is a share from 0 to 1: 30 wins in 50 games give 0.6.
    return {seed, rules.nDecks, rules.nSuits, double(won) / NumPlays(rules), won > 0 ? moves / won : -1};
}

std::optional<Round> FindWin(SpiderRuleSet rules, int seed)
{
    Round dealt(rules, seed);
    Random random(seed);
    for (int i = 0; i < NumPlays(rules); ++i)
        if (Round end = PlayOut(dealt, random); end.IsGameFinished()) return end;
    return {};
}

}  // namespace lumidor::spider
