// Counts a level's solutions by trying every way to fill each row. It shares nothing with the strategies.
#pragma once
#include "games/numbers/number_sums/level.h"

namespace lumidor::number_sums {

class SolutionCounter {
public:
    explicit SolutionCounter(const NumberSumsLevel& level) : level_(level)
    {
        for (int row = level.n_rows - 1; row >= 0; --row) {
            CollectWays(row, 0, 0, level.row_targets[row]);
            for (int c = 0; c < level.n_cols; ++c)
                reachable_[row][c] = reachable_[row + 1][c] | reachable_[row + 1][c] << level.grid[row][c] |
                                     __uint128_t(1) << level.grid[row][c];
        }
    }

    int Count() const { return CountFrom(0, level_.col_targets); }

private:
    void CollectWays(int row, int column, int chosen, int missing)
    {
        if (missing == 0) ways_[row].push_back(chosen);
        for (int c = column; c < level_.n_cols && missing > 0; ++c)
            CollectWays(row, c + 1, chosen | 1 << c, missing - level_.grid[row][c]);
    }

    int CountFrom(int row, const std::uint8_t* missing) const
    {
        if (row == level_.n_rows) return 1;
        int count = 0;
        for (int way : ways_[row]) {
            std::uint8_t rest[maxSide];
            int c = 0;
            for (; c < level_.n_cols; ++c) {
                int left = missing[c] - (way >> c & 1) * level_.grid[row][c];
                if (left < 0 || (left > 0 && !(reachable_[row + 1][c] >> left & 1))) break;
                rest[c] = std::uint8_t(left);
            }
            if (c == level_.n_cols) count += CountFrom(row + 1, rest);
        }
        return count;
    }

    const NumberSumsLevel& level_;
    std::vector<int> ways_[maxSide];                 // by row: sets of columns that add up to its target
    __uint128_t reachable_[maxSide + 1][maxSide]{};  // bit t: from this row down, the column can give t
};

// The stored solution meets every target, and there is no other.
inline bool IsSound(const NumberSumsLevel& level)
{
    for (int i = 0; i < level.n_rows; ++i) {
        int row = 0, column = 0;
        for (int j = 0; j < level.n_cols; ++j) {
            if (level.solution[i][j] == State::IN) row += level.grid[i][j];
            if (level.solution[j][i] == State::IN) column += level.grid[j][i];
        }
        if (row != level.row_targets[i] || column != level.col_targets[i]) return false;
    }
    return SolutionCounter(level).Count() == 1;
}

}  // namespace lumidor::number_sums
