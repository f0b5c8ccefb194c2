/*
 * Turns rows of letters into a solved grid and answers questions about it. Most answers about a
 * piece rest on FollowLine, which walks from the piece's first dot; SolutionLine accepts the walk
 * only if it ends on another dot, and IsSound and CalcZig build on that. Line lengths, turns and
 * the hash are worked out on first use and kept in mutable fields, so const methods write to the
 * level and calls from several threads would need a lock.
 */
#include "games/paths/flow/level.h"

#include <cctype>
#include <numeric>

#include "collections/list_extensions.h"
#include "foundation/hashes.h"
#include "foundation/log/enforce.h"
#include "platform/base/random.h"

namespace lumidor::flow {
namespace {

// The order matters only where a cell has two possible continuations, which the rule that no line
// runs beside itself excludes.
constexpr Vec2i allDirections[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};

}  // namespace

FlowLevel FlowLevel::Parse(std::string_view rows)
{
    // Without a space the whole text is one row.
    int width = int(std::min(rows.find(' '), rows.size()));
    FlowLevel level;
    // The added 1 stands in for the space that the last row lacks. "AaaA BbbB" has 9 characters
    // and width 4, so the height is 10 / 5 = 2.
    level.grid = Grid2D<int>(width, int(rows.size() + 1) / (width + 1));
    for (auto [cell, x, y] : level.grid) {
        char letter = rows[y * (width + 1) + x];
        int piece = std::tolower(letter) - 'a';
        level.grid.Set(x, y, std::isupper(letter) ? piece : piece + lineOffset);
        // The highest letter sets the count, so a skipped letter still counts as a piece.
        level.nPieces = std::max(level.nPieces, piece + 1);
    }
    return level;
}

Path FlowLevel::AllDots() const
{
    Path dots;
    for (auto [cell, x, y] : grid)
        if (cell < lineOffset) dots.push_back({x, y});
    return dots;
}

Path FlowLevel::FollowLine(int piece) const
{
    Path line;
    for (auto [cell, x, y] : grid) {
        // Only a dot equals the bare piece number, since line cells are 64 higher. This finds the
        // starting dot.
        if (cell != piece) continue;
        line.push_back({x, y});
        break;
    }
    // Cells already in the line are refused, or the walk would turn back to where it came from.
    auto leadsOn = [&](Vec2i step) {
        Vec2i next = line.back() + step;
        return grid.InBounds(next) && PieceAt(next) == piece && !Contains(line, next);
    };
    // Ends at a dead end or at the second dot. Each step adds a new cell, so the walk can't go on
    // for ever. A piece without a dot gives an empty line.
    while (!line.empty()) {
        auto step = std::ranges::find_if(allDirections, leadsOn);
        if (step == std::end(allDirections)) break;
        line.push_back(line.back() + *step);
        if (IsDot(line.back())) break;
    }
    return line;
}

Path FlowLevel::SolutionLine(int piece) const
{
    Path line = FollowLine(piece);
    // A lone dot is a line of one cell that ends on a dot, so the size has to be tested too.
    return line.size() > 1 && IsDot(line.back()) ? line : Path();
}

bool FlowLevel::IsSound() const
{
    if (width() < 4 || width() > 13 || height() < 4 || height() > 13 || nPieces > maxPieces) return false;
    // Rejects line cells of pieces beyond nPieces, on which the `at` in CalcLineLengths would
    // throw.
    for (auto [cell, x, y] : grid)
        if (cell >= lineOffset + nPieces) return false;
    int covered = 0;
    for (int piece = 0; piece < nPieces; ++piece) {
        int length = int(SolutionLine(piece).size());
        if (length == 0) return false;
        covered += length;
    }
    // Lines of different pieces share no cell, so equal totals mean full cover. Two lines of 8
    // fill a 4x4 board; a stray dot or a cut-off piece of line leaves the sum short. With no
    // pieces the sum is 0 and the level fails.
    return covered == width() * height();
}

const FlowLevel::Measure& FlowLevel::CalcLineLengths() const
{
    if (lengths_) return *lengths_;
    std::vector<int> counts(nPieces);
    for (auto [cell, x, y] : grid)
        if (cell >= lineOffset) ++counts.at(cell - lineOffset);
    // For counts 2, 4 and 6 the mean is 4 and the distances add up to 4, so the average difference
    // is 4 / 3 and the longest is 6.
    double mean = std::accumulate(counts.begin(), counts.end(), 0.0) / nPieces, apart = 0;
    for (int count : counts) apart += std::abs(count - mean);
    return lengths_.emplace(Measure{MaxElement(counts, std::identity()), float(apart / nPieces)});
}

int FlowLevel::CalcZig(int c) const
{
    if (Path line = SolutionLine(c); !line.empty()) return paths::CountTurns(line);

    // The line is broken. Follow it again to report where it stopped and in which direction it was
    // going.
    Path prevPoses = FollowLine(c);
    Vec2i pos = prevPoses.empty() ? Vec2i{} : prevPoses.back();
    Vec2i prevDir = prevPoses.size() < 2 ? Vec2i{} : pos - prevPoses[prevPoses.size() - 2];
    Enforce::Fail(Format("c:{0}, pos:{1}, prevDir:({2}, {3}), prevPoses:{4}, puzzle:{5}", c,
                         paths::NameOf(pos), prevDir.x, prevDir.y, paths::NamesOf(prevPoses), ToString()));
    return 0;
}

const FlowLevel::Measure& FlowLevel::CalcZigs() const
{
    if (zigs_) return *zigs_;
    int most = 0, sum = 0;
    for (int piece = 0; piece < nPieces; ++piece) {
        int turns = CalcZig(piece);
        most = std::max(most, turns);
        sum += turns;
    }
    return zigs_.emplace(Measure{most, float(double(sum) / nPieces)});
}

std::uint32_t FlowLevel::Hash() const
{
    if (!hash) {
        MurmurHash2 murmur(0);
        for (auto [cell, x, y] : grid) murmur.Add(cell);
        // Kept from the first call on; a hash that was restored beforehand is returned without
        // looking at the grid.
        hash = murmur.ToHashCode();
    }
    return *hash;
}

// Swapping colours only reorders the counts per piece, and mirroring keeps lengths and turns, so
// measures that were already computed stay right.
void FlowLevel::ShuffleColors(Random& random)
{
    if (!Enforce::GreaterThan(nPieces, 1)) return;
    for (int i = 0; i < 5; ++i) {
        int a = random.Int(0, nPieces), b = random.Int(0, nPieces);
        for (auto [cell, x, y] : grid) {
            int piece = PieceAt({x, y});
            // Taking the piece off the cell leaves 0 for a dot or 64 for a line, so the kind of
            // cell survives. With a = 1 and b = 3, 65 becomes 67 and dot 3 becomes dot 1. If a
            // equals b, nothing changes.
            if (piece == a || piece == b) grid.Set(x, y, cell - piece + (piece == a ? b : a));
        }
    }
    if (random.Value() > 0.5f) grid.FlipVertical();
    if (random.Value() > 0.5f) grid.FlipHorizontal();
}

std::string FlowLevel::ToShortString() const
{
    return Format("id:{0}, hash:{1}, diff:{2}, nPieces:{3}, dim:{4}x{5}", id, hash, difficulty, nPieces,
                  width(), height());
}

std::string FlowLevel::Rows() const
{
    std::string text;
    for (auto [cell, x, y] : grid) {
        text += char((IsDot({x, y}) ? 'A' : 'a') + PieceAt({x, y}));
        if (x == width() - 1) text += '\n';
    }
    return text;
}

}  // namespace lumidor::flow
