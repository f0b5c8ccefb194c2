/*
 * Keeps the committed lines of a level and answers questions about them. A drag takes a colour's
 * line out with TakeLineAt, and Commit puts the result back at the end of the list; a hint goes in
 * through PlaceHint, which clears its way first. The other methods rely on what IsSound checks:
 * lines are not empty, start on a dot of their colour and share no cell.
 */
#include "games/paths/flow/round.h"

#include <cmath>
#include <set>

#include "collections/list_extensions.h"
#include "foundation/random_pick.h"

namespace lumidor::flow {
namespace {

// A colour that a hint could draw.
struct PossibleHintInf {
    int color;
    int nTiles;      // between its dots
    int nReplacing;  // of these, the ones that lie on a line now

    // Long lines are preferred, up to a cap. Whether the player has covered some of the cells breaks ties.
    int Merit(int hintChoice) const
    {
        int replacingFactor = -1;
        if (hintChoice == 3 || hintChoice == 6) replacingFactor = 0;
        if (hintChoice == 4 || hintChoice == 7) replacingFactor = 1;
        int tileCap = hintChoice >= 5 && hintChoice <= 7 ? 5 : 4;
        // Length counts double, so the covered cells can't outweigh one tile of difference below
        // the cap. With choice 0, four tiles partly covered give 8 - 1 = 7, and three bare ones 6.
        return std::min(nReplacing, 1) * replacingFactor + std::min(nTiles, tileCap) * 2;
    }
};

}  // namespace

const Line* Round::GetLineForTile(Vec2i tile) const
{
    // The pointer leads into `lines` and is good until that changes.
    int index = IndexOf(lines, [tile](auto& line) { return Contains(line.tiles, tile); });
    return index < 0 ? nullptr : &lines[index];
}

bool Round::IsComplete() const
{
    return std::ranges::count_if(lines, [this](auto& line) { return IsJoined(line.tiles); }) == level.nPieces;
}

bool Round::HaveAnyLinesReally() const
{
    // A lone dot doesn't count, nor do two neighbouring dots joined directly.
    return std::ranges::any_of(
        lines, [this](auto& line) { return line.tiles.size() > 1 && !level.IsDot(line.tiles[1]); });
}

bool Round::IsSound() const
{
    std::set<int> colours;
    for (auto& line : lines) {
        auto& tiles = line.tiles;
        auto isItsOwn = [&](Vec2i cell) {
            // The first line through a cell is the one found, so a cell on two lines fails for the
            // later one. The bounds come first because the checks below read the grid.
            return level.grid.InBounds(cell) && GetLineForTile(cell) == &line;
        };
        if (tiles.empty() || !paths::IsUnbroken(tiles) || !std::ranges::all_of(tiles, isItsOwn)) return false;
        auto numDots = std::ranges::count_if(tiles, [this](Vec2i cell) { return level.IsDot(cell); });
        if (!level.IsDot(tiles.front()) || numDots != (IsJoined(tiles) ? 2 : 1)) return false;
        if (IsJoined(tiles) && level.PieceAt(tiles.back()) != ColourOf(tiles)) return false;
        if (line.cameFromHint && tiles != level.SolutionLine(ColourOf(tiles))) return false;
        if (!colours.insert(ColourOf(tiles)).second) return false;
    }
    return true;
}

// --- drawing ----------------------------------------------------------------------------------------

void Round::RemoveLine(int colour)
{
    std::erase_if(lines, [&](auto& line) { return ColourOf(line.tiles) == colour; });
}

Path Round::TakeLineAt(Vec2i tile)
{
    Path taken{tile};
    // Copies the part up to the tile before RemoveLine destroys the line. On a dot the drag starts
    // anew, even if the old line began at the other dot.
    if (auto* line = GetLineForTile(tile); line && !level.IsDot(tile))
        taken.assign(line->tiles.begin(), std::ranges::find(line->tiles, tile) + 1);
    RemoveLine(ColourOf(taken));
    return taken;
}

void Round::CutOff(Vec2i tile)
{
    for (auto& line : lines) line.tiles.erase(std::ranges::find(line.tiles, tile), line.tiles.end());
}

std::optional<Vec2i> Round::ClosingTile(const Path& line) const
{
    if (line.empty()) return {};
    // Dots hold the bare piece number and line cells have an offset added, so this matches dots
    // alone. A line that is already joined finds just its own start, which is ruled out.
    for (auto [cell, x, y] : level.grid.AllNonDiagonalNeighbours(line.back()))
        if (cell == ColourOf(line) && Vec2i{x, y} != line.front()) return Vec2i{x, y};
    return {};
}

const Line& Round::Commit(Path line)
{
    // Cuts nothing: the colour's old line and whatever lay in the way must be gone by now.
    if (auto closing = ClosingTile(line)) line.push_back(*closing);
    return lines.emplace_back(Line{std::move(line)});
}

// --- hints ------------------------------------------------------------------------------------------

Path Round::ChooseHint(int hintChoice, Random& random) const
{
    auto isCovered = [this](Vec2i cell) { return !level.IsDot(cell) && GetLineForTile(cell); };
    std::vector<PossibleHintInf> candidates;
    for (int colour = 0; colour < level.nPieces; ++colour) {
        auto joinsIt = [&](auto& line) { return ColourOf(line.tiles) == colour && IsJoined(line.tiles); };
        // A pair joined by another way than the solution's is passed over too.
        if (std::ranges::any_of(lines, joinsIt)) continue;
        Path hint = level.SolutionLine(colour);
        candidates.push_back({colour, int(hint.size()) - 2, int(std::ranges::count_if(hint, isCovered))});
    }
    if (candidates.empty()) return {};
    Shuffle(candidates, random);
    // The sort keeps the shuffled order among equals, so the last one is a random pick from the
    // best.
    std::ranges::stable_sort(candidates, {}, [&](auto& each) { return each.Merit(hintChoice); });
    return level.SolutionLine(candidates.back().color);
}

void Round::PlaceHint(const Path& hint)
{
    // Must come before the cutting. A line of this colour starts on one of the hint's dots and
    // would be cut down to nothing; other lines keep at least their first dot.
    RemoveLine(ColourOf(hint));
    for (Vec2i tile : hint) CutOff(tile);
    lines.push_back({hint, true});
}

float Round::Stuckness() const
{
    int right = 0, wrong = 0;
    for (auto& [tiles, cameFromHint] : lines) {
        int colour = ColourOf(tiles);
        bool strays = std::ranges::any_of(tiles, [&](Vec2i cell) { return level.PieceAt(cell) != colour; });
        wrong += strays;
        right += !strays && IsJoined(tiles);
    }
    // Runs 0, 0.5, 0.75 and on towards 1. Two straying lines and one right one give 0.25 + 0.75 -
    // 0.25 = 0.75.
    auto weight = [](int count) { return 1 - std::ldexp(1.f, -count); };
    return 0.25f + weight(wrong) - 0.5f * weight(right);
}

}  // namespace lumidor::flow
