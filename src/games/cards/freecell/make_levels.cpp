// Rates the deals 0 to 9,998, and fails if one of them has no solution:
//
//     make_freecell_levels src/games/cards/freecell/levels/93_FREECELL
#include "foundation/save/file_util.h"
#include "foundation/text/format.h"
#include "games/cards/freecell/deal.h"
#include "games/cards/freecell/levels.h"
#include "games/cards/freecell/making/solver.h"
#include "games/cards/shared/solitaire/level_making.h"

namespace lumidor::freecell {
namespace {

constexpr int numDeals = 9999;  // tracking adds its flags from 10,000 up

LevelInf Rate(int number)
{
    CardList deal = NumberedDeal(number);
    Solution solution = Solve(deal);
    if (!solution.isSolved) throw std::runtime_error(Format("Deal {0} has no solution", number));
    bool aceExposed = std::ranges::count(std::span(deal).last(numColumns), ace, &CardInfo::number) > 0;
    return {number, std::uint16_t(std::min(solution.numVisited, 0xFFFF)), aceExposed};
}

void MakeLevels(const std::string& folder)
{
    FreecellLevels rated{std::vector<LevelInf>(numDeals)};
    RateDeals("Solved", 0, numDeals, [&](int number) { rated.levels[number] = Rate(number); });
    SaveBytesAsResource(folder + "/levels.bytes", rated.Save());
}

}  // namespace
}  // namespace lumidor::freecell

int main(int argc, char** argv)
{
    return lumidor::cards::RunLevelMaker(argc, argv, lumidor::freecell::MakeLevels);
}
