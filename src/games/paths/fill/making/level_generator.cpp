#include "games/paths/fill/making/level_generator.h"

#include <cmath>

#include "foundation/random_pick.h"
#include "games/paths/fill/solver.h"

namespace lumidor::fill {
namespace {

constexpr int maxStates = 20'000;  // so that a hint without a stored solution comes at once
constexpr int maxTurns = 63;       // what the packs without solutions can store
constexpr int maxHeight = 12, numWalks = 64;
constexpr Vec2i steps[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};

// The head steps onto a free cell, and the tail follows once the line has its length. Where the head meets
// the line itself, the loop is opened at its other side ("backbite").
Path WanderingLine(int width, int height, int length, SeededRandom& random)
{
    Grid2D<bool> covered(width, height);
    Path line{{random.Next(width), random.Next(height)}};
    covered.Set(line[0], true);
    for (int movesLeft = 12 * width * height; movesLeft > 0; movesLeft -= std::ssize(line) == length) {
        if (random.Next(4) == 0) std::ranges::reverse(line);
        Vec2i next = line.back() + GetRandomElement(steps, random);
        if (!covered.InBounds(next)) continue;
        if (covered.Get(next)) {
            std::reverse(std::ranges::find(line, next) + 1, line.end());
            continue;
        }
        covered.Set(next, true);
        line.push_back(next);
        if (std::ssize(line) <= length) continue;
        covered.Set(line[0], false);
        line.erase(line.begin());
    }
    return line;
}

FillLevel RandomLevel(int width, SeededRandom& random)
{
    int height = std::min(width + random.Next(3), maxHeight), area = width * height;
    int holes = random.Next(area / 14, area / 5 + 2);
    Path line = WanderingLine(width, height, area - holes, random);
    FillLevel level(width, height);
    for (auto [cell, x, y] : level) level.Set(x, y, CellState::Missing);
    for (Vec2i cell : line) level.Set(cell, CellState::Empty);
    level.startSq = line[0];
    return level;
}

bool FillsItsFrame(const FillLevel& level)
{
    auto [low, high] = level.GetBounds([](CellState cell) { return cell != CellState::Missing; });
    return high - low == Vec2i{level.width - 1, level.height - 1};
}

// The same for a level and its mirror images.
std::int64_t IdentityOf(const FillLevel& level)
{
    FillLevel marked = level.CloneFillLevel();
    marked.Set(level.startSq, CellState(3));
    return *marked.AllHashes().begin();
}

// A casual player looks one step ahead and likes cells with few ways on. Returns the length of the line.
int CasualWalk(Grid2D<CellState> grid, Vec2i head, SeededRandom& random)
{
    constexpr int likingByWaysOn[] = {1, 900, 200, 60};
    auto isFree = [&](Vec2i cell) { return grid.InBounds(cell) && grid.Get(cell) == CellState::Empty; };
    for (int length = 1;; ++length) {
        grid.Set(head, CellState::Filled);
        Vec2i chosen;
        int sum = 0;
        for (Vec2i step : steps) {
            if (!isFree(head + step)) continue;
            auto waysOn = std::ranges::count_if(steps, [&](Vec2i on) { return isFree(head + step + on); });
            sum += likingByWaysOn[waysOn];
            if (random.Next(sum) < likingByWaysOn[waysOn]) chosen = head + step;
        }
        if (sum == 0) return length;
        head = chosen;
    }
}

std::optional<paths::Rated<FillLevel>> Rate(FillLevel level, SeededRandom& random)
{
    FillLevel state = level.CloneFillLevel();
    state.ResetStateToStartState();
    FillSolver solver(maxStates);
    if (solver.Solve(state) == 0 || paths::CountTurns(solver.solution) > maxTurns) return {};
    level.solution = solver.solution;
    level.numVisited = solver.NumVisited();

    double cells = level.NumEmpty(), cellsLeft = 0;
    int successes = 0;
    for (int i = 0; i < numWalks; ++i) {
        int length = CasualWalk(level, level.startSq, random);
        successes += length == level.NumEmpty();
        cellsLeft += (cells - length) / numWalks;
    }
    level.solutionProb = float(successes) / numWalks;
    if (successes == numWalks && cells > 9) return {};  // a few that can't go wrong are enough
    double hardness = -std::log2(level.solutionProb + 1.0 / numWalks) + 4 * cellsLeft / cells +
                      0.4 * std::log2(level.numVisited / cells) + 0.08 * cells;
    return {{std::move(level), hardness}};
}

}  // namespace

std::vector<paths::Rated<FillLevel>> MakeLevels(const paths::Band& band, int seed)
{
    SeededRandom random(seed * 100 + band.width);
    std::vector<paths::Rated<FillLevel>> levels;
    std::unordered_set<std::int64_t> seen;
    while (std::ssize(levels) < band.count) {
        FillLevel level = RandomLevel(band.width, random);
        if (!FillsItsFrame(level) || !seen.insert(IdentityOf(level)).second) continue;
        if (auto rated = Rate(std::move(level), random)) levels.push_back(std::move(*rated));
    }
    return levels;
}

}  // namespace lumidor::fill
