// The score table of the running game. Scores never fall below 0.
#pragma once
#include <cstdint>
#include <utility>
#include <vector>

#include "gameframework/player.h"

namespace lumidor {

class Scores {
public:
    virtual ~Scores() = default;
    void Reset();
    void Set(Player player, double score);
    std::int64_t Get(Player player) const;  // cut to a whole number
    double GetAsDouble(Player player) const;
    double Increase(Player player, double amount);
    double Decrease(Player player, double amount);

    using ByPlayer = std::vector<std::pair<Player, std::int64_t>>;
    // In the order of the selection; ordered: highest first, equal ones as selected.
    ByPlayer GetPlayersScore(const std::vector<Player>& selection, bool ordered) const;
    // The same with places from 1: equal scores share one, and the next place follows without a gap.
    ByPlayer GetPlayersWithPosition(const std::vector<Player>& selection, bool ordered) const;

protected:
    // Whose score a player has: a table for teams may give their members one.
    virtual Player Normalize(Player player) const { return player; }

private:
    double scores_[6] = {};  // RED first
};

}  // namespace lumidor
