/*
 * Keeps the scores as doubles in a fixed table and hands them out whole, as fractions, or as lists
 * with scores or places. Reads and writes go through Normalize, so players mapped to the same one
 * share a score.
 */
#include "gameframework/scores.h"

#include <algorithm>
#include <set>

namespace lumidor {
namespace {

// Players count from 1, the table from 0.
int Index(Player player)
{
    return int(player) - 1;
}

}  // namespace

void Scores::Reset()
{
    std::fill(std::begin(scores_), std::end(scores_), 0);
}

void Scores::Set(Player player, double score)
{
    scores_[Index(Normalize(player))] = std::max(0., score);
}

std::int64_t Scores::Get(Player player) const
{
    return std::int64_t(GetAsDouble(player));
}

double Scores::GetAsDouble(Player player) const
{
    return scores_[Index(Normalize(player))];
}

double Scores::Increase(Player player, double amount)
{
    // Adds to the unrounded score, then reads it again to return what Set stored: 3 decreased by 5
    // gives 0, not -2.
    Set(player, GetAsDouble(player) + amount);
    return GetAsDouble(player);
}

double Scores::Decrease(Player player, double amount)
{
    return Increase(player, -amount);
}

Scores::ByPlayer Scores::GetPlayersScore(const std::vector<Player>& selection, bool ordered) const
{
    ByPlayer all;
    for (auto player : selection) all.emplace_back(player, Get(player));
    if (ordered)
        std::stable_sort(all.begin(), all.end(), [](auto& a, auto& b) { return a.second > b.second; });
    return all;
}

Scores::ByPlayer Scores::GetPlayersWithPosition(const std::vector<Player>& selection, bool ordered) const
{
    ByPlayer all = GetPlayersScore(selection, ordered);
    std::set<std::int64_t, std::greater<>> distinct;
    for (auto& [player, score] : all) distinct.insert(score);
    // Here `place` still holds the score, which is replaced by its rank among the distinct ones:
    // 9, 7, 7, 4 become 1, 2, 2, 3. Scores are already cut, so 7.9 and 7.2 tie.
    for (auto& [player, place] : all) place = 1 + std::distance(distinct.begin(), distinct.find(place));
    return all;
}

}  // namespace lumidor
