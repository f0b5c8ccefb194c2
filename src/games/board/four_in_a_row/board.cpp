/*
 * Keeps the grid as one 64-bit set of discs for each player plus the height of each column.
 * Dropping and removing change a set and its height together, and lookups rely on the two
 * agreeing. Winner answers from the bits alone, while ReturnWinnerPins walks the cells to find
 * where the line ends.
 */
#include "games/board/four_in_a_row/board.h"

#include <bit>

namespace lumidor::four_in_a_row {
namespace {

constexpr int bitsPerColumn = 8;  // the spare ones keep a line from running on into the next column

// Column 2 at height 1 is bit 2 * 8 + 1 = 17; seven columns take 56 of the 64 bits.
std::uint64_t BitOf(int column, int height)
{
    return std::uint64_t(1) << (column * bitsPerColumn + height);
}

bool HasFour(std::uint64_t discs)
{
    // The steps run up a column, along the two diagonals and along a row. A bit in pairs marks two
    // discs one step apart, and two such pairs two steps apart make four: for 1111 in one column
    // pairs is 0111, and shifted by 2 it still shares bit 0.
    for (int step : {1, bitsPerColumn - 1, bitsPerColumn, bitsPerColumn + 1}) {
        auto pairs = discs & discs >> step;
        if (pairs & pairs >> 2 * step) return true;
    }
    return false;
}

}  // namespace

std::optional<Player> Connect4ColumnData::TryGetPlayerIdForHeight(int height) const
{
    if (height >= std::ssize(pieces)) return {};
    return pieces[height];
}

Connect4Board Connect4Board::Of(std::string_view columns)
{
    Connect4Board board;
    int column = 0;
    for (char letter : columns) {
        if (letter == '/')
            ++column;
        else
            board.DropCoin(letter == 'R' ? Player::RED : Player::BLUE, column);
    }
    return board;
}

std::string Connect4Board::ToString() const
{
    std::string text;
    for (int row = 0; row < Rows; ++row) {
        for (int column = 0; column < Columns; ++column) {
            auto disc = At({column, row});
            text += {'|', disc ? char('0' + int(*disc)) : ' '};
        }
        text += "|\n";
    }
    return text;
}

std::optional<Player> Connect4Board::At(Vec2i cell) const
{
    int height = Rows - 1 - cell.y;
    if (cell.x < 0 || cell.x >= Columns || height < 0 || height >= Height(cell.x)) return {};
    return discs_[0] & BitOf(cell.x, height) ? Player::RED : Player::BLUE;
}

int Connect4Board::NumDiscs() const
{
    return std::popcount(discs_[0] | discs_[1]);
}

std::array<Connect4ColumnData, Connect4Board::Columns> Connect4Board::GetColumnsData() const
{
    std::array<Connect4ColumnData, Columns> columns;
    for (int column = 0; column < Columns; ++column)
        for (int height = 0; height < Height(column); ++height)
            columns[column].pieces.push_back(*At(CellAt(column, height)));
    return columns;
}

bool Connect4Board::DropCoin(Player player, int column)
{
    if (!ColumnFree(column)) return false;
    discs_[player != Player::RED] |= BitOf(column, heights_[column]++);
    lastPlayedCulomn_ = column;
    return true;
}

bool Connect4Board::RemoveTopCoin(int column)
{
    if (Height(column) == 0) return false;
    auto bit = BitOf(column, --heights_[column]);
    for (auto& discs : discs_) discs &= ~bit;
    return true;
}

std::optional<Player> Connect4Board::Winner() const
{
    if (HasFour(discs_[0])) return Player::RED;
    if (HasFour(discs_[1])) return Player::BLUE;
    return {};
}

// The cell must hold a disc: the walk ends where At differs, and outside the grid At gives none,
// which an empty cell would match without end.
Vec2i Connect4Board::LastInLine(Vec2i cell, Vec2i step) const
{
    while (At(cell + step) == At(cell)) cell += step;
    return cell;
}

std::optional<std::array<Vec2i, 2>> Connect4Board::ReturnWinnerPins() const
{
    constexpr Vec2i directions[] = {{1, 0}, {0, 1}, {1, 1}, {-1, 1}};
    for (int column = 0; column < Columns; ++column)
        for (int row = Rows - Height(column); row < Rows; ++row)
            for (auto step : directions) {
                Vec2i cell{column, row}, last = LastInLine(cell, step);
                // The walk back matters for lines that fall to the left. In one of five discs the
                // scan from the left stops at the fourth, the first with three more along the
                // step, and -step then finds the fifth above it.
                if (std::max(last.x - column, last.y - row) >= 3) return {{LastInLine(cell, -step), last}};
            }
    return {};
}

int Connect4Board::WinningRotation() const
{
    auto [first, last] = ReturnWinnerPins().value();
    if (first.y == last.y) return 90;
    if (first.x == last.x) return 0;
    return first.x < last.x ? 45 : -45;
}

}  // namespace lumidor::four_in_a_row
