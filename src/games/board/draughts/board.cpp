/*
 * Holds the rules of draughts on a board whose row 0 is RED's side and the last line of the text
 * form. Captures is the base of move finding: the lists of targets and of movable pieces are built
 * on it, and forced taking only narrows them. DoMove carries out a move without checking it, so
 * callers choose from those lists first.
 */
#include "games/board/draughts/board.h"

#include <span>

#include "foundation/hashes.h"
#include "foundation/log/enforce.h"

namespace lumidor::draughts {
namespace {

// The order matters: the first two go up the rows, as RED's men do, and the last two go down, as
// BLUE's do. Kings use all four.
constexpr Vec2i diagonals[] = {{1, 1}, {-1, 1}, {1, -1}, {-1, -1}};

std::span<const Vec2i> DirectionsOf(Piece piece)
{
    std::span<const Vec2i> all = diagonals;
    if (piece.isKing) return all;
    return piece.player == Player::RED ? all.first(2) : all.last(2);
}

std::optional<Piece> PieceOf(char letter)
{
    if (letter == 'w' || letter == 'W') return Piece{Player::RED, letter == 'W'};
    if (letter == 'b' || letter == 'B') return Piece{Player::BLUE, letter == 'B'};
    return {};
}

char LetterOf(const Casella& square)
{
    // The flags serve as indexes: a red king takes "wW"[1], which is W.
    return square.IsEmpty() ? '.' : (square.IsRed() ? "wW" : "bB")[square.IsKing()];
}

std::vector<std::string_view> Rows(std::string_view text)
{
    constexpr auto blanks = " \t\r\n";
    std::vector<std::string_view> rows;
    for (auto start = text.find_first_not_of(blanks); start != text.npos;) {
        auto end = text.find_first_of(blanks, start);
        // At the end of the text `end` is npos; substr then takes what is left, and the next
        // search finds nothing and ends the loop.
        rows.push_back(text.substr(start, end - start));
        start = text.find_first_not_of(blanks, end);
    }
    return rows;
}

}  // namespace

bool InBounds(Vec2i square)
{
    return square.x >= 0 && square.x < boardSize && square.y >= 0 && square.y < boardSize;
}

int FarRow(Player player)
{
    return player == Player::RED ? boardSize - 1 : 0;
}

std::string SquareName(Vec2i square)
{
    // Column 2 and row 3 give "c4".
    return {char('a' + square.x), char('1' + square.y)};
}

Board Board::BuildNewGameBoard(bool takesForced)
{
    Board board;
    board.takesForced = takesForced;
    for (auto square : darkSquares) {
        if (square.y <= 2) board[square] = {Piece{Player::RED}};
        if (square.y >= 5) board[square] = {Piece{Player::BLUE}};
    }
    return board;
}

Board Board::Of(std::string_view text, bool takesForced)
{
    Board board;
    board.takesForced = takesForced;
    auto rows = Rows(text);
    // A wrong number of rows gives an empty board, while a row of wrong length is skipped and
    // stays empty.
    if (!Enforce::Equal(rows.size(), boardSize, "rows of a board")) return board;
    for (int y = 0; y < boardSize; ++y) {
        // The text starts with the highest row, so it is read from its end for y = 0.
        auto row = rows[boardSize - 1 - y];
        if (!Enforce::Equal(row.size(), boardSize, "squares of a row")) continue;
        for (int x = 0; x < boardSize; ++x) board[{x, y}] = {PieceOf(row[x])};
    }
    return board;
}

std::string Board::ToString() const
{
    std::string text;
    for (int y = boardSize - 1; y >= 0; --y) {
        for (int x = 0; x < boardSize; ++x) text += LetterOf((*this)[{x, y}]);
        text += '\n';
    }
    return text;
}

std::vector<Vec2i> Board::GetPiecesForPlayer(Player player) const
{
    std::vector<Vec2i> pieces;
    for (auto square : darkSquares)
        if ((*this)[square].Holds(player)) pieces.push_back(square);
    return pieces;
}

std::vector<Vec2i> Board::Captures(Vec2i from) const
{
    // The square must hold a piece.
    Piece piece = (*this)[from].pezzoSopra.value();
    Player other = PlayerMethods::Invert(piece.player);
    std::vector<Vec2i> targets;
    for (auto step : DirectionsOf(piece)) {
        // A man of RED on (2, 2) can jump over a piece of BLUE on (3, 3) if (4, 4) is empty. Once
        // the landing square is on the board, the one between is too.
        Vec2i to = from + step * 2;
        if (InBounds(to) && (*this)[to].IsEmpty() && (*this)[from + step].Holds(other)) targets.push_back(to);
    }
    return targets;
}

std::vector<Vec2i> Board::GetAllTilesThatPieceCanMoveTo(Vec2i piece, bool isFirstMove) const
{
    auto targets = Captures(piece);
    // After the first step of a move only further jumps count. On the first step a jump shuts out
    // plain steps if taking is forced; otherwise both are offered.
    if (!isFirstMove || (takesForced && !targets.empty())) return targets;
    for (auto step : DirectionsOf(*(*this)[piece].pezzoSopra))
        if (InBounds(piece + step) && (*this)[piece + step].IsEmpty()) targets.push_back(piece + step);
    return targets;
}

bool Board::CanTakeSomething(Vec2i piece) const
{
    return !Captures(piece).empty();
}

std::vector<Vec2i> Board::PiecesThatCanTake(Player player) const
{
    auto pieces = GetPiecesForPlayer(player);
    std::erase_if(pieces, [this](Vec2i piece) { return !CanTakeSomething(piece); });
    return pieces;
}

std::vector<Vec2i> Board::PiecesEligibleToMove(Player player) const
{
    // One piece that can take bars all those that cannot. The result is empty when the player has
    // no move at all.
    if (takesForced)
        if (auto takers = PiecesThatCanTake(player); !takers.empty()) return takers;
    auto pieces = GetPiecesForPlayer(player);
    std::erase_if(pieces, [this](Vec2i piece) { return GetAllTilesThatPieceCanMoveTo(piece, true).empty(); });
    return pieces;
}

bool Board::IsPromotion(Move move) const
{
    // Looks at the square the piece leaves, so it has to be asked before the move is made.
    Piece piece = (*this)[move.from].pezzoSopra.value();
    return !piece.isKing && move.to.y == FarRow(piece.player);
}

void Board::DoMove(Move move)
{
    Piece piece = (*this)[move.from].pezzoSopra.value();
    // The piece is copied and promoted while its old square still holds it, since IsPromotion
    // reads that square.
    piece.isKing |= IsPromotion(move);
    if (move.IsJump()) (*this)[move.GetBoxInMiddle()].Clear();
    (*this)[move.from].Clear();
    (*this)[move.to] = {piece};
}

std::uint64_t Board::GetBoardHash() const
{
    Hash64Gen hash;
    for (auto& column : squares_)
        for (auto& square : column) {
            // An empty square adds one value and a piece three, with emptiness first, so that
            // different positions feed different sequences. Neither the side to move nor
            // takesForced is part of the hash.
            hash.Add(square.IsEmpty());
            if (square.IsEmpty()) continue;
            hash.Add(square.IsRed());
            hash.Add(square.IsKing());
        }
    return hash.hash;
}

}  // namespace lumidor::draughts
