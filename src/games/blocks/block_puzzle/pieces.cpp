/*
 * Holds the shapes and blocked layouts, and turns shapes from text into cells and back. Each table
 * is built at its first use and then shared by reference. Cells are offsets from a pivot with y
 * falling from row to row, while the layouts name slots of the board itself.
 */
#include "games/blocks/block_puzzle/pieces.h"

#include <algorithm>

namespace lumidor::block_puzzle {
namespace {

std::vector<Cells> PiecesOf(std::initializer_list<const char*> shapes)
{
    std::vector<Cells> pieces;
    for (auto* shape : shapes) pieces.push_back(PieceOf(shape));
    return pieces;
}

}  // namespace

Cells PieceOf(const std::string& rows)
{
    Cells cells;
    Vec2i at;
    for (char c : rows) {
        if (c == 'x') cells.push_back(at);
        // A slash goes to the start of the row below; other characters, also a gap, move one cell
        // to the right.
        at = c == '/' ? Vec2i{0, at.y - 1} : at + Vec2i{1, 0};
    }
    // There must be at least one x. In ".x/xxx/.x" the first is at {1, 0}, so the row below it
    // becomes {-1, -1}, {0, -1} and {1, -1}.
    Vec2i pivot = cells.front();
    for (Vec2i& cell : cells) cell -= pivot;
    return cells;
}

std::string ToString(const Cells& piece)
{
    // The box grows from {0, 0}, the pivot that PieceOf puts into each piece and that mirroring
    // leaves in place.
    Vec2i low, high;
    for (Vec2i cell : piece) {
        low = {std::min(low.x, cell.x), std::min(low.y, cell.y)};
        high = {std::max(high.x, cell.x), std::max(high.y, cell.y)};
    }
    std::string rows;
    // From the highest y down, so the text reads from the top as in PieceOf.
    for (int y = high.y; y >= low.y; --y) {
        if (y < high.y) rows += '/';
        for (int x = low.x; x <= high.x; ++x)
            rows += std::count(piece.begin(), piece.end(), Vec2i{x, y}) ? 'x' : '.';
    }
    return rows;
}

const std::vector<Cells>& EasyPieces()
{
    static const auto pieces = PiecesOf({"x", "xx", "x/x", "xxx", "x/x/x", "xx/x", "xx/xx"});
    return pieces;
}

const std::vector<Cells>& MediumPieces()
{
    static const auto pieces = PiecesOf({
        "xxxx", "x/x/x/x",    // bars
        "xxx/x", "xx/x/x",    // L
        "xxx/.x", "x/xx/x",   // T
        "xx/.xx", "x/xx/.x",  // S
        "x/.x", "xxx/x/x",    // two corners that touch; a wide corner
    });
    return pieces;
}

const std::vector<Cells>& HardPieces()
{
    static const auto pieces = PiecesOf({
        "xxxxx",
        "x/x/x/x/x",  // long bars
        "xxx/x.x",
        "xx/x/xx",  // U
        "xxx/.x/.x",
        "x/xxx/x",    // long T
        ".x/xxx/.x",  // plus
        "x/.x/..x",   // diagonal
        "xxx/xxx/xxx",
    });
    return pieces;
}

const std::vector<Cells>& Grids()
{
    // Absolute slots from 0 to 8, not offsets: they go to IndexOf as they are, without mirroring.
    static const std::vector<Cells> grids{
        {{1, 1}, {1, 7}, {4, 4}, {7, 1}, {7, 7}},  // five of a die
        {{0, 0}, {0, 8}, {4, 4}, {8, 0}, {8, 8}},  // corners
        {{1, 4}, {4, 1}, {4, 7}, {7, 4}},          // compass
        {{0, 4}, {4, 0}, {4, 8}, {8, 4}},          // gates
        {{3, 3}, {3, 5}, {5, 3}, {5, 5}},          // window
        {{2, 3}, {3, 6}, {5, 2}, {6, 5}},          // windmill
        {{1, 7}, {2, 6}, {6, 2}, {7, 1}},          // stairs
        {{0, 6}, {2, 0}, {6, 8}, {8, 2}},          // pinwheel
    };
    return grids;
}

}  // namespace lumidor::block_puzzle
