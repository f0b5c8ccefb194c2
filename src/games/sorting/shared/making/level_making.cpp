/*
 * Supplies the random and file steps of level making. A board is played many times with random
 * pours; the share of solved games and a number of moves then give its difficulty. All randomness
 * comes from the caller's generator, so the order of draws decides the result. Resources are plain
 * files, replaced through a draft.
 */
#include "games/sorting/shared/making/level_making.h"

#include <cmath>
#include <filesystem>
#include <numeric>

#include "foundation/save/file_util.h"
#include "games/sorting/shared/solvers/solution_inf.h"

namespace lumidor::sorting {
namespace {

// A game that goes on for longer only moves the same pieces to and fro.
constexpr int mostPoursWithoutMerging = 12;

// Plays on its own copy of the state. `pours` is only scratch space, passed in so that its memory
// serves every step and play.
bool IsSolvedAtRandom(StateP2_32Bit state, SeededRandom& random, std::vector<MoveInf>& pours)
{
    for (int idle = 0; idle < mostPoursWithoutMerging; ++idle) {
        pours.clear();
        ForEachUsefulPour(state, [&](int from, int to) { pours.push_back({from, to}); });
        if (pours.empty()) break;
        auto [from, to] = pours[random.Next(int(pours.size()))];
        int blocks = state.GetNumBlocks(from) + state.GetNumBlocks(to);
        state.Pour(from, to);
        // Fewer blocks in the two piles together means that colours merged. The loop's increment
        // turns -1 into 0, so the full allowance starts again.
        if (state.GetNumBlocks(from) + state.GetNumBlocks(to) < blocks) idle = -1;
    }
    return state.Solved();
}

std::filesystem::path PathOf(const std::string& folder, const std::string& name)
{
    return std::filesystem::path(folder) / (name + ".bytes");
}

}  // namespace

int DrawWeighted(std::span<const int> weights, SeededRandom& random)
{
    int index = 0;
    // With weights 2, 3, 5 and a draw of 4: 4 >= 2 leaves 2 at index 1, and 2 < 3 stops there. The
    // draw must be below the sum, or the index would run past the end.
    for (int left = random.Next(std::accumulate(weights.begin(), weights.end(), 0)); left >= weights[index];
         ++index)
        left -= weights[index];
    return index;
}

float ShareSolvedAtRandom(const StateP2_32Bit& start, int plays, SeededRandom& random)
{
    std::vector<MoveInf> pours;
    int solved = 0;
    for (int i = 0; i < plays; ++i) solved += IsSolvedAtRandom(start, random, pours);
    return float(solved) / float(plays);
}

float RateDifficulty(int moves, float shareSolved)
{
    // The 0.003 keeps the logarithm finite when no game was solved. A share of 1 gives 2.2 per
    // move, a share of 0 about 7.95.
    return 2.2f * float(moves) * (1 - 0.45f * std::log(0.003f + 0.997f * shareSolved));
}

Bytes ReadResource(const std::string& folder, const std::string& name)
{
    std::string content = FileUtil::ReadAll(PathOf(folder, name));
    return Bytes(content.begin(), content.end());
}

void WriteResource(const std::string& folder, const std::string& name, const Bytes& bytes)
{
    // The draft lies in the same folder, so renaming it replaces the old file in one step and an
    // interrupted write leaves that file whole.
    auto path = PathOf(folder, name), draft = PathOf(folder, name + ".draft");
    FileUtil::WriteAll(draft, std::string(bytes.begin(), bytes.end()));
    std::filesystem::rename(draft, path);
}

bool HasResource(const std::string& folder, const std::string& name)
{
    return std::filesystem::exists(PathOf(folder, name));
}

void RemoveResource(const std::string& folder, const std::string& name)
{
    std::filesystem::remove(PathOf(folder, name));
}

}  // namespace lumidor::sorting
