// One level: a grid with holes and a start, from which one line must pass every cell once.
//
// The level that is played holds only Empty and Missing cells. The solver works on clones, in which the
// line's cells are Filled and `curSq` is its head. Measures are computed when first asked for and then kept.
#pragma once
#include <array>
#include <cstdint>
#include <optional>
#include <set>
#include <string>

#include "collections/grid2d.h"
#include "games/paths/shared/cells.h"

namespace lumidor::fill {

using paths::Path;

enum class CellState { Empty, Missing, Filled };

class FillLevel : public Grid2D<CellState> {
public:
    Vec2i startSq, curSq;
    std::uint16_t id = 0;  // its index in the set
    float difficulty = 0;
    float solutionProb = 0;        // how often a casual player gets through at the first try
    std::uint32_t numVisited = 0;  // states that the solver needs
    Path solution;                 // empty where the pack has none

    using Grid2D::Grid2D;
    // Rows such as "S.. .#. ...": S is the start, # a hole.
    static FillLevel Parse(std::string_view rows);

    bool IsPresent(Vec2i cell) const { return InBounds(cell) && Get(cell) != CellState::Missing; }
    // It has a size that can be shown and a start, and a stored solution solves it.
    bool IsSound() const;
    bool CanBeDrawn(const Path& line) const;  // from the start, over present cells

    int NMissing() const;
    int NumEmpty() const { return width * height - NMissing(); }  // the present cells, filled or not
    float NMissingWeighted() const;                               // holes in the open count more
    int NumZigs() const;                                          // turns of the solution
    void SetNumZigs(int count) { numZigs_ = count; }              // for a level without one
    float ZigsRatio() const;
    int NumZigsSameDir() const;  // pairs of turns that restore the heading

    static std::int64_t HashGrid(const Grid2D& grid);
    std::int64_t HashOfJustGrid() const { return HashGrid(*this); }
    std::int64_t Hash64(bool includeStartAndCurSq) const;
    std::int64_t Hash() const;  // Hash64(true) as it was at the first call: the level's identity in events
    std::uint32_t HashAsUInt32() const { return std::uint32_t(Hash()); }
    const std::set<std::int64_t>& AllHashes() const;  // of the grid, mirrored and turned in every way
    // The same for the steps of a path. Nothing, with a report, for one without a step.
    static std::optional<std::array<std::int64_t, 8>> GetAllSolutionHashes(const Path& path);

    FillLevel CloneFillLevel() const;  // cells, start and head only
    void ResetStateToStartState();     // only the start is filled, and is the head

    static std::string DumpGrid(const Grid2D& grid);
    std::string SolutionString() const;
    std::string ToString() const;
    std::string ToShortString() const;

private:
    mutable std::optional<int> nMissing_, numZigs_;
    mutable std::optional<float> nMissingWeighted_;
    mutable std::optional<std::int64_t> hash_;
    mutable std::set<std::int64_t> allHashes_;
};

}  // namespace lumidor::fill
