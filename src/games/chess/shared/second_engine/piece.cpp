/*
 * Translates squares, pieces and moves to and from text. Reading a move goes through ToSquare and
 * ToPiece, whose exceptions pass through to the caller; writing one uses their counterparts.
 */
#include "games/chess/shared/second_engine/piece.h"

#include <stdexcept>

#include "foundation/text/format.h"

namespace lumidor::chess::second {
namespace {
// ToPiece and ToChar both depend on this order: black at even places, white at odd ones.
constexpr std::string_view letters = "pPnNbBrRqQkK";  // by ColoredIndex
}

Move::Move(std::string_view text)
{
    if (text.size() < 4)
        throw std::invalid_argument(Format("Long algebraic notation expected. '{0}' is too short!", text));
    if (text.size() > 5)
        throw std::invalid_argument(Format("Long algebraic notation expected. '{0}' is too long!", text));
    *this = Move(Notation::ToSquare(text.substr(0, 2)), Notation::ToSquare(text.substr(2, 2)),
                 text.size() == 5 ? Notation::ToPiece(text[4]) : Piece::None);
}

std::string Move::ToString() const
{
    std::string text = Notation::ToSquareName(FromSquare) + Notation::ToSquareName(ToSquare);
    return Promotion == Piece::None ? text : text + Notation::ToChar(Promotion);
}

int Notation::ToSquare(std::string_view text)
{
    // "e4" gives 3 * 8 + 4 = 28. Text that is too short becomes -1 and so shares the exception
    // below.
    int square = text.size() < 2 ? -1 : (text[1] - '1') * 8 + (text[0] - 'a');
    if (square < 0 || square > 63)
        throw std::invalid_argument(
            Format("The given square notation {0} does not map to a valid index between 0 and 63", text));
    return square;
}

std::string Notation::ToSquareName(int square)
{
    return {char('a' + (square & 7)), char('1' + (square >> 3))};
}

Piece Notation::ToPiece(char letter)
{
    auto index = letters.find(letter);
    if (index == letters.npos)
        throw std::invalid_argument(Format("Piece character {0} not supported.", letter));
    // Undoes ColoredIndex: 'Q' is at 9, and 2 * 9 + 5 = 23 is WhiteQueen.
    return Piece(2 * index + int(Piece::BlackPawn));
}

char Notation::ToChar(Piece piece)
{
    // A kind without a colour equals its own TypeOf and gives a space; its index would otherwise
    // pick the black letter.
    return Order(piece) > 0 && TypeOf(piece) != piece ? letters[ColoredIndex(piece)] : ' ';
}

}  // namespace lumidor::chess::second
