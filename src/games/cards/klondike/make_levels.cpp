// Rates the first 10,000 deals for each number of cards drawn:
//
//     make_klondike_levels src/games/cards/klondike/levels/58_SOLITAIRE
//
// A deal that was never won is never dealt. Files that are there already stay, so a stopped run goes on.
#include <filesystem>

#include "foundation/save/file_util.h"
#include "foundation/text/format.h"
#include "games/cards/klondike/levels.h"
#include "games/cards/klondike/making/casual_player.h"
#include "games/cards/shared/solitaire/level_making.h"

namespace lumidor::klondike {
namespace {

constexpr int numDeals = 10000;

void MakeLevels(const std::string& folder)
{
    for (auto difficulty : {Difficulty::Easy, Difficulty::Medium, Difficulty::Hard}) {
        std::string path = Format("{0}/levels_{1}.bytes", folder, int(difficulty));
        if (std::filesystem::exists(path)) continue;
        SolitaireLevels rated{std::vector<int>(numDeals)};
        RateDeals(TextOf(difficulty), 0, numDeals, [&](int level) {
            double rate = WinRate(difficulty, level, playsPerRating);
            rated.levels[level] =
                rate > 0 ? int(rate * SolitaireLevels::alwaysWon) : SolitaireLevels::unusable;
        });
        SaveBytesAsResource(path, rated.Save());
    }
}

}  // namespace
}  // namespace lumidor::klondike

int main(int argc, char** argv)
{
    return lumidor::cards::RunLevelMaker(argc, argv, lumidor::klondike::MakeLevels);
}
