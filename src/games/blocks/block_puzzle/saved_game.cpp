/*
 * Packs a round into Base64 text bit by bit and unpacks it again. The text holds neither names nor
 * a version, so the reader must take the fields in the same order and width as the writer. The
 * extra lives come last, because a text that ends before them still loads. Other damage that is
 * noticed throws, so no half-filled round is returned.
 */
#include "games/blocks/block_puzzle/saved_game.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/save/base64_record.h"

namespace lumidor::block_puzzle {
namespace {

constexpr int cellOffset = 5, highestCell = 4;  // cells lie from -5 to 4

void Write(Base64Writer& w, const Cells& piece)
{
    w.Add(piece.size(), 5);
    for (Vec2i cell : piece) {
        for (int coordinate : {cell.x, cell.y}) {
            Enforce::InRange(coordinate, -cellOffset, highestCell + 1);
            // A coordinate is stored from 0 to 9, so -5 becomes 0 and 4 becomes 9; the mask keeps
            // other values from running into the neighbouring bits.
            w.Add((coordinate + cellOffset) & 15, 4);
        }
    }
}

Cells ReadPiece(Base64Reader& r)
{
    Cells piece(r.ReadUInt(5));
    for (Vec2i& cell : piece) {
        cell.x = r.ReadInt(4) - cellOffset;
        cell.y = r.ReadInt(4) - cellOffset;
        // Four bits less the offset give -5 to 10, so only the upper end needs a test.
        if (std::max(cell.x, cell.y) > highestCell) throw std::out_of_range("a saved piece is too large");
    }
    // Vec2i{} is the pivot, so an empty piece is refused here too.
    if (std::count(piece.begin(), piece.end(), Vec2i{}) != 1)
        throw std::out_of_range("a saved piece has no pivot");
    return piece;
}

// Texts of early versions end before this number.
int ReadExtraLives(Base64Reader& r)
{
    try {
        return r.ReadInt(30);
    } catch (const std::out_of_range&) {
        Log::Warning(
            "No extraLives used in serialized state - I guess we upgraded from a beta/test build that "
            "didn't store this.");
        return 0;
    }
}

}  // namespace

std::string SerializeState(const Round& round)
{
    Base64Writer w;
    w.Add(round.score, 32);
    // A streak too long for eight bits is cut: 300 comes back as 255.
    w.Add(std::min(round.streak, 255), 8);
    for (std::size_t slot = 0; slot < allSlots.size(); ++slot) {
        w.Add(!round.board.occupied[slot]);
        w.Add(bool(round.board.blocked[slot]));
    }
    auto isThere = [](auto& piece) { return !piece.empty(); };
    w.Add(std::count_if(round.alivePieces.begin(), round.alivePieces.end(), isThere), 4);
    for (auto& piece : round.alivePieces)
        if (isThere(piece)) Write(w, piece);
    w.Add(round.numClearingMoves, 30);
    w.Add(round.extraLivesUsed, 30);
    return w.OutputToString();
}

Round DeserializeState(const std::string& text)
{
    Base64Reader r(text);
    Round round;
    round.score = r.ReadUInt(32);
    round.streak = r.ReadInt(8);
    for (std::size_t slot = 0; slot < allSlots.size(); ++slot) {
        bool isFree = r.ReadBool();
        round.board.blocked[slot] = r.ReadBool();
        round.board.occupied[slot] = !isFree && !round.board.blocked[slot];
    }
    // Four bits can count to 15, which is more than there are holders; at() then throws.
    std::size_t numPieces = r.ReadUInt(4);
    // They come back in the first holders, wherever they waited.
    for (std::size_t i = 0; i < numPieces; ++i) round.alivePieces.at(i) = ReadPiece(r);
    round.numClearingMoves = r.ReadInt(30);
    round.extraLivesUsed = ReadExtraLives(r);
    return round;
}

}  // namespace lumidor::block_puzzle
