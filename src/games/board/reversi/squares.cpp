/*
 * Implements the rules on a flat array of owners. OutflankedInDir is the base: legality, the lists
 * of moves and the discs turned over all follow from the runs it measures. Place does not test
 * legality, so callers check IsMoveLegal first.
 */
#include "games/board/reversi/squares.h"

#include <algorithm>

namespace lumidor::reversi {
namespace {

constexpr std::string_view letters = ".XO";  // by ReversiPlayer

}  // namespace

ReversiPlayer Opponent(ReversiPlayer player)
{
    if (player == ReversiPlayer::None) return player;
    return player == ReversiPlayer::Black ? ReversiPlayer::White : ReversiPlayer::Black;
}

Squares Squares::Opening()
{
    Squares board;
    board[{3, 3}] = board[{4, 4}] = ReversiPlayer::White;
    board[{3, 4}] = board[{4, 3}] = ReversiPlayer::Black;
    return board;
}

Squares Squares::Of(std::string_view text)
{
    Squares board;
    int index = 0;
    // Characters other than the three letters are skipped, so rows may be spaced apart and
    // ToString's line breaks read back. A short text leaves the rest empty; a 65th letter makes
    // at() throw.
    for (char letter : text)
        if (auto owner = letters.find(letter); owner != letters.npos)
            board.owners_.at(index++) = ReversiPlayer(owner);
    return board;
}

std::string Squares::ToString() const
{
    std::string text;
    for (auto pos : allSquares) {
        text += letters[int((*this)[pos])];
        if (pos.Col == Cols - 1) text += '\n';
    }
    return text;
}

int Squares::DiscCount(ReversiPlayer player) const
{
    return int(std::ranges::count(owners_, player));
}

std::vector<Position> Squares::OccupiedPositions() const
{
    std::vector<Position> occupied;
    for (auto pos : allSquares)
        if ((*this)[pos] != ReversiPlayer::None) occupied.push_back(pos);
    return occupied;
}

int Squares::OutflankedInDir(Position pos, ReversiPlayer player, Position step) const
{
    int run = 0;
    // Holds is false off the board, so the walk stops at the edge. In .OOX, black on the first
    // square gets a run of 2; without the X the run is open and counts 0.
    for (pos = pos + step; Holds(pos, Opponent(player)); pos = pos + step) ++run;
    return Holds(pos, player) ? run : 0;
}

bool Squares::OutflanksAny(Position pos, ReversiPlayer player) const
{
    for (auto step : Directions)
        if (OutflankedInDir(pos, player, step) > 0) return true;
    return false;
}

std::vector<Position> Squares::Outflanked(Position pos, ReversiPlayer player) const
{
    std::vector<Position> discs;
    for (auto step : Directions) {
        Position disc = pos;
        // The run length says how far to walk, so a run of 2 adds the two squares next to pos.
        for (int run = OutflankedInDir(pos, player, step); run > 0; --run)
            discs.push_back(disc = disc + step);
    }
    return discs;
}

bool Squares::IsMoveLegal(Position pos, ReversiPlayer player) const
{
    // The test for an empty square is needed because OutflanksAny ignores what stands on pos.
    return Holds(pos, ReversiPlayer::None) && OutflanksAny(pos, player);
}

bool Squares::HaveValidMoves(ReversiPlayer player) const
{
    return std::ranges::any_of(allSquares, [&](Position pos) { return IsMoveLegal(pos, player); });
}

std::vector<Position> Squares::FindLegalMoves(ReversiPlayer player) const
{
    std::vector<Position> moves;
    for (auto pos : allSquares)
        if (IsMoveLegal(pos, player)) moves.push_back(pos);
    return moves;
}

void Squares::Place(Position pos, ReversiPlayer player)
{
    // The list is complete before the first disc changes, so no direction sees another's result.
    for (auto disc : Outflanked(pos, player)) (*this)[disc] = player;
    (*this)[pos] = player;
}

}  // namespace lumidor::reversi
