// One level, stored as its solved grid. The player sees only the dots; hints draw the stored lines.
//
// A cell holds p for a dot of piece p and 64 + p for a cell of that piece's line. No line runs beside itself,
// so each can be followed from its dot. Measures are computed when first asked for and then kept.
#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "collections/grid2d.h"
#include "games/paths/shared/cells.h"

namespace lumidor {
class Random;
}

namespace lumidor::flow {

using paths::Path;

class FlowLevel {
public:
    static constexpr int lineOffset = 64;
    static constexpr int maxPieces = 16;  // there are so many colours

    std::uint16_t id = 0;  // its index in the set; 0 in the older lists
    Grid2D<int> grid;
    std::uint32_t difficulty = 0;
    int nPieces = 0;
    bool isAlt = false;                         // the board can be covered in more than one way
    mutable std::optional<std::uint32_t> hash;  // of Hash; a saved game restores it

    // Rows such as "AaaA BbbB": capitals are dots.
    static FlowLevel Parse(std::string_view rows);

    int width() const { return grid.width; }
    int height() const { return grid.height; }
    bool IsDot(Vec2i cell) const { return grid.Get(cell) < lineOffset; }
    int PieceAt(Vec2i cell) const { return grid.Get(cell) % lineOffset; }
    Path AllDots() const;  // row by row
    // From the piece's first dot to its other one. Empty where the grid has no such line.
    Path SolutionLine(int piece) const;
    // It has a size that can be shown, and its pieces' lines cover it.
    bool IsSound() const;

    float AverageDimension() const { return float(width() + height()) * 0.5f; }
    int LongestLine() const { return CalcLineLengths().most; }             // in cells between the dots
    float AverageLengthDiff() const { return CalcLineLengths().average; }  // from the mean length
    int MaxZigs() const { return CalcZigs().most; }                        // turns of one line
    float AvZigs() const { return CalcZigs().average; }
    std::uint32_t Hash() const;  // the level's identity in events

    // Exchanges some colours and mirrors the board at random.
    void ShuffleColors(Random& random);

    std::string ToShortString() const;
    std::string Rows() const;  // as in Parse, each on its own line
    std::string ToString() const { return ToShortString() + "\n" + Rows(); }

private:
    struct Measure {
        int most = 0;
        float average = 0;
    };
    Path FollowLine(int piece) const;  // from its first dot, as far as it leads
    int CalcZig(int c) const;          // turns of that piece's line
    const Measure& CalcLineLengths() const;
    const Measure& CalcZigs() const;

    mutable std::optional<Measure> lengths_, zigs_;
};

}  // namespace lumidor::flow
