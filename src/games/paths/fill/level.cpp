/*
 * Reads, checks, measures and hashes boards with their start and solution. The measures and the
 * hashes of a level are computed on first use and then kept, so the cells they depend on should be
 * final by then. The solver works on a clone, whose filled cells and current square change while
 * the level itself stays as it is. A solution is a path that includes the start, which matters
 * wherever its length is compared with a number of cells.
 */
#include "games/paths/fill/level.h"

#include "foundation/hashes.h"
#include "foundation/log/enforce.h"

namespace lumidor::fill {
namespace {

// The size goes in first, so that a 2x3 and a 3x2 board with the same run of cells differ. The
// numbers of the cell states are part of the hash, so renumbering them changes every hash.
Hash64Gen HashOfCells(const Grid2D<CellState>& grid)
{
    Hash64Gen hash;
    hash.Add(Vec2i{grid.width, grid.height});
    for (int y = 0; y < grid.height; ++y)
        for (int x = 0; x < grid.width; ++x) hash.Add(int(grid.Get(x, y)));
    return hash;
}

}  // namespace

// Rows must be equally long and one space apart. "S.... ..#.." has 11 letters and width 5, so the
// height is 12 / 6 = 2, and the letter at 1 * 6 + 2 = 8 makes cell (2, 1) missing. Without a
// space, the text is a single row.
FillLevel FillLevel::Parse(std::string_view rows)
{
    int width = int(std::min(rows.find(' '), rows.size()));
    FillLevel level(width, int(rows.size() + 1) / (width + 1));
    for (auto [cell, x, y] : level) {
        char letter = rows[y * (width + 1) + x];
        if (letter == '#') level.Set(x, y, CellState::Missing);
        if (letter == 'S') level.startSq = {x, y};
    }
    return level;
}

bool FillLevel::IsSound() const
{
    if (width < 2 || width > 13 || height < 2 || height > 13 || !IsPresent(startSq)) return false;
    // A level without a solution passes, since the hints can search for one. Otherwise the
    // solution needs one cell for each empty cell, the start included.
    return solution.empty() || (std::ssize(solution) == NumEmpty() && CanBeDrawn(solution));
}

bool FillLevel::CanBeDrawn(const Path& line) const
{
    return !line.empty() && line[0] == startSq && paths::IsUnbroken(line) &&
           std::ranges::all_of(line, [this](Vec2i cell) { return IsPresent(cell); });
}

// --- measures ---------------------------------------------------------------------------------------

int FillLevel::NMissing() const
{
    if (!nMissing_) {
        nMissing_ = 0;
        for (auto [cell, x, y] : *this) *nMissing_ += cell == CellState::Missing;
    }
    return *nMissing_;
}

float FillLevel::NMissingWeighted() const
{
    if (nMissingWeighted_) return *nMissingWeighted_;
    float sum = float(NMissing());
    for (auto [cell, x, y] : *this) {
        if (cell != CellState::Missing) continue;
        int open = 0;
        for (auto neighbour : AllNonDiagonalNeighbours({x, y})) open += neighbour.cell == CellState::Empty;
        // The additions build up: a missing cell counts 1 with up to one empty neighbour, 1.28
        // with two, 1.61 with three and 2.03 with four. Filled neighbours don't count as open, so
        // measure before anything is drawn.
        if (open >= 2) sum += 0.28f;
        if (open >= 3) sum += 0.33f;
        if (open == 4) sum += 0.42f;
    }
    return *(nMissingWeighted_ = sum);
}

int FillLevel::NumZigs() const
{
    if (!numZigs_) numZigs_ = Enforce::GreaterThan(solution.size(), 1) ? paths::CountTurns(solution) : 0;
    return *numZigs_;
}

float FillLevel::ZigsRatio() const
{
    // A path of n cells can turn at all but its two ends, so 22 cells with 5 turns give 5 / 20 =
    // 0.25. Below 3 cells there is no such place, and the guard avoids dividing by zero.
    return NumEmpty() >= 3 ? float(NumZigs()) / float(NumEmpty() - 2) : 0;
}

// Counts the places where a step is repeated after one in another direction, as on a staircase.
// Right, down, right, down gives 2; right, down, left gives 0.
int FillLevel::NumZigsSameDir() const
{
    auto step = [this](int i) { return solution[i + 1] - solution[i]; };
    int count = 0;
    for (int i = 0; i + 3 < std::ssize(solution); ++i)
        count += step(i + 2) != step(i + 1) && step(i + 2) == step(i);
    return count;
}

// --- hashes -----------------------------------------------------------------------------------------

std::int64_t FillLevel::HashGrid(const Grid2D& grid)
{
    return HashOfCells(grid).hash;
}

std::int64_t FillLevel::Hash64(bool includeStartAndCurSq) const
{
    Hash64Gen hash = HashOfCells(*this);
    if (includeStartAndCurSq) {
        hash.Add(startSq);
        hash.Add(curSq);
    }
    return hash.hash;
}

std::int64_t FillLevel::Hash() const
{
    // Stays as first computed even if the cells or curSq change later. Hash64 computes afresh each
    // time.
    if (!hash_) hash_ = Hash64(true);
    return *hash_;
}

const std::set<std::int64_t>& FillLevel::AllHashes() const
{
    if (!allHashes_.empty()) return allHashes_;
    for (auto [cell, x, y] : *this)
        if (!Enforce::False(cell == CellState::Filled)) break;
    // Each grid passes through four states: as it is, flipped sideways, flipped both ways, flipped
    // upright. With the swapped copy that makes all eight symmetries. A symmetric board yields
    // fewer hashes, as the set drops duplicates.
    for (Grid2D grid : {Grid2D(*this), CloneWithFlippedXY()}) {
        for (int i = 0; i < 2; ++i) {
            allHashes_.insert(HashGrid(grid));
            grid.FlipHorizontal();
            allHashes_.insert(HashGrid(grid));
            grid.FlipVertical();
        }
    }
    return allHashes_;
}

std::optional<std::array<std::int64_t, 8>> FillLevel::GetAllSolutionHashes(const Path& path)
{
    if (!Enforce::GreaterThan(path.size(), 1)) return {};
    std::array<std::int64_t, 8> hashes;
    for (int symmetry = 0; symmetry < 8; ++symmetry) {
        Hash64Gen hash;
        for (int i = 1; i < std::ssize(path); ++i) {
            auto [x, y] = path[i] - path[i - 1];
            // The hash takes steps and not cells, so it doesn't depend on where the path lies.
            // Each place stands for one symmetry: place 1 turns right, right, down into left,
            // left, down. Keep the order, as it decides which hash lands where.
            Vec2i images[] = {{x, y}, {-x, y}, {-x, -y}, {x, -y}, {-y, x}, {y, x}, {y, -x}, {-y, -x}};
            hash.Add(images[symmetry]);
        }
        hashes[symmetry] = hash.hash;
    }
    return hashes;
}

// --- states for the solver --------------------------------------------------------------------------

FillLevel FillLevel::CloneFillLevel() const
{
    // Takes only what a search needs. The solution, the id and the other kept results stay behind;
    // the count of missing cells can come along because the cells are the same.
    FillLevel clone;
    static_cast<Grid2D&>(clone) = *this;
    clone.startSq = startSq;
    clone.curSq = curSq;
    clone.nMissing_ = nMissing_;
    return clone;
}

void FillLevel::ResetStateToStartState()
{
    // Missing cells are left alone. The start is filled again at the end, because it counts as
    // visited from the beginning.
    for (auto [cell, x, y] : *this)
        if (cell == CellState::Filled) Set(x, y, CellState::Empty);
    curSq = startSq;
    Set(startSq, CellState::Filled);
}

// --- texts for logs ---------------------------------------------------------------------------------

std::string FillLevel::DumpGrid(const Grid2D& grid)
{
    std::string text;
    for (auto [cell, x, y] : grid) {
        if (x == 0) text += "\n    ";
        text += cell == CellState::Empty ? '.' : cell == CellState::Filled ? 'x' : ' ';
    }
    return text;
}

std::string FillLevel::SolutionString() const
{
    if (solution.size() < 2) return "-";
    // y grows downwards, so a step of +1 in y is D.
    constexpr std::pair<Vec2i, const char*> names[] = {
        {{-1, 0}, "L, "}, {{1, 0}, "R, "}, {{0, 1}, "D, "}, {{0, -1}, "U, "}};
    std::string text;
    for (int i = 1; i < std::ssize(solution); ++i)
        for (auto [step, name] : names)
            if (solution[i] - solution[i - 1] == step) text += name;
    return text;
}

std::string FillLevel::ToString() const
{
    return Format("start:({0}, {1}), cur:({2}, {3}) sol:{4}:{5}", startSq.x, startSq.y, curSq.x, curSq.y,
                  SolutionString(), DumpGrid(*this));
}

std::string FillLevel::ToShortString() const
{
    return Format("id:{0}, hash:{1}, diff:{2}, size:{3}x{4}_{5}, prob:{6}", id, HashAsUInt32(), difficulty,
                  width, height, NMissing(), solutionProb);
}

}  // namespace lumidor::fill
