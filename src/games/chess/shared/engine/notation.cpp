/*
 * Converts between square numbers, square names and move texts; reading a whole move relies on the
 * strict check of each square name.
 */
#include "games/chess/shared/engine/notation.h"

#include <stdexcept>

namespace lumidor::chess {

std::string ConvertSquareToAlgebraic(int square)
{
    return {char('a' + FileOf(square)), char('1' + RankOf(square))};
}

std::optional<int> AlgebraicToIntegerIndex(std::string_view name)
{
    // Capital letters are refused too. The range check must come first, because the conversion
    // below would turn any characters into some number.
    if (name.size() != 2 || name[0] < 'a' || name[0] > 'h' || name[1] < '1' || name[1] > '8') return {};
    return ConvertXYToSquare({name[0] - 'a', name[1] - '1'});
}

std::string ConvertMoveToAlgebraicNotation(int from, int to)
{
    return ConvertSquareToAlgebraic(from) + ConvertSquareToAlgebraic(to);
}

std::string ConvertMoveToAlgebraicNotation(MoveCode move)
{
    return ConvertMoveToAlgebraicNotation(GetFromSquare(move), GetToSquare(move)) +
           (IsPromo(move) ? "q" : "");
}

std::pair<int, int> ConvertAlgebraicNotationToFromAndToSquares(std::string_view text)
{
    // Whatever follows the fourth character is ignored, so "e7e8q" gives 52 and 60 and the
    // promotion letter is lost.
    if (text.size() >= 4) {
        auto from = AlgebraicToIntegerIndex(text.substr(0, 2)),
             to = AlgebraicToIntegerIndex(text.substr(2, 2));
        if (from && to) return {*from, *to};
    }
    throw std::invalid_argument("Not a move: '" + std::string(text) + "'");
}

}  // namespace lumidor::chess
