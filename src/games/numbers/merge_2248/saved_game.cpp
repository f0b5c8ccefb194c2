/*
 * Turns a board into a record that can be stored, and back. Writing settles a pending rise of the
 * minimum; reading checks score, values and cells and throws on the first that can't be, which the
 * controller answers by dropping the undo or the game.
 */
#include "games/numbers/merge_2248/saved_game.h"

#include <stdexcept>

#include "foundation/log/log.h"
#include "games/numbers/shared/powers.h"

namespace lumidor::merge_2248 {
namespace {

using namespace numbers;

int PowerOf(double value)
{
    // Written as a negation so that NaN fails as well. For 6, ilogb gives 2 and ValueOf(2) is 4,
    // not 6, so it is refused.
    if (!(value >= 2 && value < ValueOf(powerLimit)) || ValueOf(std::ilogb(value)) != value)
        throw std::runtime_error("A saved value is no power of two");
    return std::ilogb(value);
}

}  // namespace

// Takes a copy, so the minimum rises only in the record and the live board can still find and
// celebrate its new high.
StateForDiff StateForDiff::Of(Board board, int numUndosRemaining)
{
    // A loaded game can't tell that its highest tile is new, so the minimum rises now.
    board.CheckForNewHigh();
    StateForDiff state{.score = board.score,
                       .minBlockNumber = ValueOf(board.minPower),
                       .gameIsFinished = false,
                       .numUndosRemaining = numUndosRemaining};
    for (Vec2i cell : board.Tiles()) state.blocks.push_back({ValueOf(board[cell]), cell.x, cell.y});
    return state;
}

Board StateForDiff::ToBoard(Settings settings) const
{
    if (blocks.empty()) throw std::runtime_error("gameIsFinished was false, but no blocks in stored state!");
    if (!IsPossibleScore(score)) throw std::runtime_error("The saved score is damaged");
    // A game begun under a variant with one more row is played to its end.
    if (std::ranges::count(blocks, settings.rows, &BlockInf::y) > 0) {
        Log::Warning(
            "More rows in what was loaded than according to settings - should only be possible if using a "
            "test build and changing settings, or if we at some point force a setting on existing users");
        // Allows for exactly one row more: under 6 rows a tile with y = 6 makes it 7, but y = 7 is
        // still refused below.
        ++settings.rows;
    }
    Board board(settings);
    board.score = score;
    board.minPower = PowerOf(std::max(minBlockNumber, 2.0));
    for (auto [value, x, y] : blocks) {
        // The bounds come first, as the last test looks the cell up; it refuses two tiles in one
        // cell.
        if (x < 0 || x >= columns || y < 0 || y >= settings.rows || board[{x, y}])
            throw std::runtime_error("some blocks have crazy x/y values!");
        board.Put({x, y}, PowerOf(value));
    }
    return board;
}

}  // namespace lumidor::merge_2248
