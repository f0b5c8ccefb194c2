// Makes the eight seed files, of 2,400 deals each that were won at least once:
//
//     make_spider_levels src/games/cards/spider/levels/109_SPIDERSOLITAIRE
//
// Files that are there already stay, so a stopped run goes on.
#include <filesystem>

#include "foundation/save/brotli.h"
#include "games/cards/shared/solitaire/level_making.h"
#include "games/cards/spider/making/casual_player.h"

namespace lumidor::spider {
namespace {

constexpr std::size_t numDeals = 2400;

std::vector<SeedData> FindWinnable(SpiderRuleSet rules)
{
    constexpr int batchSize = 500;
    std::vector<SeedData> found, batch(batchSize);
    for (int first = 0; found.size() < numDeals; first += batchSize) {
        RateDeals(SeedFileName(rules, false), first, batchSize,
                  [&](int seed) { batch[seed - first] = Rate(rules, seed); });
        std::ranges::copy_if(batch, std::back_inserter(found),
                             [](auto& deal) { return deal.PercentWon1 > 0; });
    }
    found.resize(numDeals);
    return found;
}

void MakeLevels(const std::string& folder)
{
    for (SpiderRuleSet rules : {SpiderRuleSet{1, 1}, {2, 1}, {1, 2}, {2, 2}}) {
        auto path = [&](bool altDiff) { return folder + "/" + SeedFileName(rules, altDiff) + ".bytes"; };
        if (std::filesystem::exists(path(true))) continue;
        auto deals = FindWinnable(rules);
        // The first order goes by the share of wins, the second by the moves it takes until a game is won.
        std::ranges::stable_sort(deals, {},
                                 [](auto& deal) { return std::pair(-deal.PercentWon1, deal.Moves); });
        SaveToBrotliFile(path(false), SaveSeeds(deals));
        std::ranges::stable_sort(deals, {}, [](auto& deal) { return deal.Moves / deal.PercentWon1; });
        SaveToBrotliFile(path(true), SaveSeeds(deals));
    }
}

}  // namespace
}  // namespace lumidor::spider

int main(int argc, char** argv)
{
    return lumidor::cards::RunLevelMaker(argc, argv, lumidor::spider::MakeLevels);
}
