// A level as text, for logs and tools.
#include "foundation/log/enforce.h"
#include "foundation/text/format.h"
#include "games/numbers/number_sums/strategies.h"

namespace lumidor::number_sums {
namespace {

// Prints the grid with each row's target to its right and the column targets below. Numbers are
// padded to two characters plus a space, and a hidden digit becomes three blanks, so the columns
// stay aligned.
std::string AsTable(const NumberSumsLevel& level, bool onlySolution)
{
    std::string text;
    for (int r = 0; r < level.n_rows; ++r) {
        for (int c = 0; c < level.n_cols; ++c) {
            bool isShown = !onlySolution || level.solution[r][c] == State::IN;
            text += isShown ? Format("{0,2} ", int(level.grid[r][c])) : "   ";
        }
        text += Format("| {0}\n", int(level.row_targets[r]));
    }
    for (int c = 0; c < level.n_cols; ++c) text += "-- ";
    text += '\n';
    for (int c = 0; c < level.n_cols; ++c) text += Format("{0,2} ", int(level.col_targets[c]));
    return text;
}

}  // namespace

std::string NumberSumsLevel::ToString() const
{
    return AsTable(*this, false);
}

// Whatever has been solved has used a strategy.
std::string NumberSumsLevel::SolutionString() const
{
    return strategies == 0 ? "No solution is stored." : AsTable(*this, true);
}

std::string NumberSumsLevel::ToShortString() const
{
    return Format("id:{0}, size:{1}x{2}, diff:{3}, seed:{4}, hash:{5}", LevelID, n_rows, n_cols, difficulty,
                  seed, HashAsUInt32());
}

std::string NumberSumsLevel::ExtraInfoString() const
{
    return Format("removeBeg:{0}, removeSteps:{1}, strats:", removeBeg, removeSteps) + ExtraInfoStringShort();
}

std::string NumberSumsLevel::ExtraInfoStringShort() const
{
    std::string flags;
    // Lowest bit first, so character k tells of the strategy with value k: 5 prints as 101 and
    // then zeros.
    for (int bit = 0; bit < strategyBits; ++bit) flags += strategies >> bit & 1 ? '1' : '0';
    return flags + Format(", dp1:{0:N2}, dp2:{1:N2}, dp3:{2:N2}", diffPart1, diffPart2, diffPart3);
}

const char* NumberSumsLevel::HardestStrategyShortName() const
{
    // The search runs from the highest value down, so the enum's order serves as the order of
    // hardness. With no strategy set it ends at -1.
    int hardest = IMPOSSIBLE_SQUARE;
    while (hardest >= 0 && !HasStrategy(Strategy(hardest))) --hardest;
    // This covers -1 too; should `Fail` return, the next line keeps -1 from becoming an index into
    // the names.
    if (hardest < REMOVE_BIG) Enforce::Fail("Hardest strategy not at all hard!");
    return hardest < 0 ? "None!?" : ShortName(Strategy(hardest));
}

}  // namespace lumidor::number_sums
