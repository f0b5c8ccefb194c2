/*
 * Counts and finds the pieces on the bar and in the trays. The bar is one list for both sides, so
 * its queries filter by player and keep the order of arrival. A tray has fixed places: a piece
 * keeps its own until it is removed, and the gap is filled by a later AddPieceToSlot.
 */
#include "games/race/backgammon/places.h"

#include <algorithm>

namespace lumidor::backgammon {

// --- the bar ----------------------------------------------------------------------------------------

int BackgammonBoardCenter::NumberOfPieces(Player player) const
{
    return int(std::ranges::count(pieces, player, &BackgammonPiece::PiecePlayer));
}

std::optional<BackgammonPiece> BackgammonBoardCenter::GetPieceOnCenter(Player player) const
{
    auto found = std::ranges::find(pieces, player, &BackgammonPiece::PiecePlayer);
    if (found == pieces.end()) return {};
    return *found;
}

std::vector<int> BackgammonBoardCenter::GetAllPiecesIndexOnCenter(Player player) const
{
    std::vector<int> indexes;
    for (auto piece : pieces)
        if (piece.PiecePlayer == player) indexes.push_back(piece.PieceIndex);
    return indexes;
}

// --- a tray -----------------------------------------------------------------------------------------

int BackgammonBoardSlot::NumberOfPieces() const
{
    return int(std::ranges::count_if(slotsWithPieces, [](auto& place) { return place.has_value(); }));
}

std::optional<int> BackgammonBoardSlot::PlaceOf(int pieceIndex) const
{
    // An empty place equals no index, so it needs no test of its own.
    for (int place = 0; place < piecesPerSide; ++place)
        if (slotsWithPieces[place] == pieceIndex) return place;
    return {};
}

// Needs a free place, which there is as long as each of the fifteen pieces is added only once.
void BackgammonBoardSlot::AddPieceToSlot(int pieceIndex)
{
    *std::ranges::find_if(slotsWithPieces, [](auto& place) { return !place; }) = pieceIndex;
}

void BackgammonBoardSlot::RemovePieceFromSlot(int pieceIndex)
{
    // A piece that is not in the tray changes nothing.
    if (auto place = PlaceOf(pieceIndex)) slotsWithPieces[*place].reset();
}

}  // namespace lumidor::backgammon
