/*
 * Formats shapes, hands and search results as text. The texts build on each other: a candidate's
 * contains that of its result and the patterns of its blocks. Patterns are drawn row by row, so
 * that several blocks can stand side by side.
 */
#include "games/blocks/block_burst/search/debug_text.h"

#include <algorithm>

namespace lumidor::block_burst {
namespace {

// Indexed by the block's name, so the table must follow ShapeName; a name left out would leave a
// null pointer at the end.
const char* NameOf(const Block& block)
{
    constexpr const char* names[numShapeGroups] = {"R1", "S2", "D2", "L3", "S3", "D3", "R4", "S4",
                                                   "T4", "L4", "Z4", "S5", "L5", "R6", "R9"};
    return names[block.name];
}

// Blank below the block.
std::string RowOf(const Block& block, int y)
{
    // Starts with the full width, so that blocks to the right stay aligned even beside a lower
    // one.
    std::string row(block.w, y < block.h ? '.' : ' ');
    for (Vec2i point : block.points)
        if (point.y == y) row[point.x] = 'x';
    return row;
}

}  // namespace

std::string ToStringShort(const Block& block)
{
    return Format("{0} (#{1})", NameOf(block), block.index);
}

std::string ToString(const Block& block)
{
    std::string text = ToStringShort(block) + "\n";
    for (int y = 0; y < block.h; ++y) text += "   " + RowOf(block, y) + "\n";
    return text;
}

// Takes the name from the group's first block, so the group must not be empty.
std::string ToString(const ShapeGroup& group)
{
    return Format("{0}:{1:N2}", NameOf(*group.blocks.front()), group.prob);
}

std::string DumpBlocks(PlacementSearch::Blocks blocks)
{
    // The tallest block sets the number of rows; an empty hand gives an empty text.
    int height = 0;
    for (auto* block : blocks) height = std::max(height, block->h);
    std::string text;
    for (int y = 0; y < height; ++y) {
        for (auto* block : blocks) text += "  " + RowOf(*block, y);
        text += '\n';
    }
    return text;
}

std::string ToString(const ResultInf& result)
{
    return Format("[lines: {0} (max:{1}), fits:{2}, stuck:{3:N2}%]", result.NumLines, result.MaxLines,
                  result.NumFits, result.AvStuck);
}

// Here `AvStuck` is a running average rather than a plain percentage, so it has to be read through
// GetAverage().
std::string ToString(const ResultInfExt& result)
{
    return Format("[lines:{0} (max:{1}), fits:{2}, ", result.NumLines, result.MaxLines, result.NumFits) +
           Format("stuck:{0:N2}%, linesFirst:{1}, linesLeadingToStuck:{2}, ", result.AvStuck.GetAverage(),
                  result.NumLinesFirstMove, result.NumLinesLeadingToStuck) +
           Format("totalClears:{0}]", result.TotalClears);
}

std::string ToString(const Move& move)
{
    return Format("[b:{0}, pos:{1}, ri:{2}]", NameOf(*move.block), move.pos, ToString(move.resultInf));
}

// Steps that scoring didn't reach still show their initial -1, which marks a hand that doesn't
// fit.
std::string ToString(const CandidatesResultInf& candidate)
{
    return Format("score:{0:N0} (prefLFMAdj:{1:N0}, ", candidate.score, candidate.scorePreLinesFirstMoveAdj) +
           Format("preMaxLinesAdj:{0:N0}, preStuckAdj:{1:N0}, ", candidate.scorePreMaxLinesAdj,
                  candidate.scorePreStuckAdj) +
           Format("preLLSAdj:{0:N0}), result:{1}, blocks:\n{2}", candidate.scorePreLLSAdj,
                  ToString(candidate.resultInf), DumpBlocks(candidate.blocks));
}

}  // namespace lumidor::block_burst
