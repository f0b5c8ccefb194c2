/*
 * Packs a round into text and reads it back field by field. The order and the bit widths are the
 * format, so both directions have to change together. A cell is its status and amount, followed by
 * its pieces only where the status can hold some; hand slots have the same form. A round that
 * doesn't fit is settled before writing, on the function's own copy. Reading checks values before
 * they are used as cells, sizes or a score.
 */
#include "games/sorting/hexagon_sort/saved_game.h"

#include <algorithm>
#include <cmath>

#include "foundation/log/enforce.h"
#include "foundation/save/base64_record.h"
#include "foundation/save/require.h"

namespace lumidor::hexagon_sort::HexagonSortLoader {
namespace {

constexpr int sizeBits = 4, statusBits = 3, amountBits = 10, heightBits = 5, pieceBits = 3;
constexpr int slotsBits = 3, handCountBits = 10, toCheckBits = 3;

// 3 bits hold up to 7, 5 bits up to 31.
constexpr int Largest(int bits)
{
    return (1 << bits) - 1;
}

bool CanHoldPieces(TileState status)
{
    return status == TileState::Placeble || status == TileState::Hand;
}

bool Fits(const Round& round)
{
    auto isLow = [&](Vec2i cell) { return int(round.grid.Get(cell).Stack.size()) <= Largest(heightBits); };
    // The grab flag isn't stored, so a chain set off by a grab has to end first; when resumed it
    // would score. Otherwise up to 7 queued cells and 31 pieces in a stack fit.
    return !round.isGrabActive && int(round.stacksToCheck.size()) <= Largest(toCheckBits) &&
           std::ranges::all_of(round.GetFilledStacks(), isLow);
}

void WriteCell(Base64Writer& writer, const HexagonSortStack& cell)
{
    writer.Add(cell.Status, statusBits);
    writer.Add(cell.AmountToUnlock, amountBits);
    // `ReadCell` stops at the same place, or all later fields would be read from the wrong bits.
    if (!CanHoldPieces(cell.Status)) return;
    writer.Add(cell.Stack.size(), heightBits);
    for (auto piece : cell.Stack) writer.Add(piece, pieceBits);
}

HexagonSortStack ReadCell(Base64Reader& reader, bool isOfHand)
{
    HexagonSortStack cell{TileState(reader.ReadInt(statusBits)), reader.ReadInt(amountBits)};
    // Three bits can also give numbers beyond the enum. These comparisons refuse them and keep the
    // hand's states off the board.
    Require(isOfHand ? cell.Status == TileState::Hand : cell.Status < TileState::Hand,
            "Impossible state of a cell");
    if (!CanHoldPieces(cell.Status)) return cell;
    cell.AmountToUnlock = 0;
    cell.Stack.resize(reader.ReadInt(heightBits));
    // Needs no check: three bits give 0 to 7, and there are eight kinds of piece.
    for (auto& piece : cell.Stack) piece = HexaPieceType(reader.ReadInt(pieceBits));
    return cell;
}

Vec2i ReadCoord(Base64Reader& reader, const Grid& grid)
{
    Vec2 at = reader.ReadVector2();
    // Checked before rounding, so that NaN fails the comparison and a huge number never reaches
    // the conversion to int.
    Require(at.x >= 0 && at.x <= grid.width - 1 && at.y >= 0 && at.y <= grid.height - 1,
            "A cell outside the grid");
    return {int(std::lround(at.x)), int(std::lround(at.y))};
}

}  // namespace

std::string SerializeState(Round round)
{
    if (!Fits(round)) round.Settle();
    Base64Writer writer;
    writer.Add(round.grid.width, sizeBits);
    writer.Add(round.grid.height, sizeBits);
    for (Vec2i cell : AllCoords(round.grid)) WriteCell(writer, round.grid.Get(cell));
    writer.Add(round.hand.size(), slotsBits);
    for (auto& pieces : round.hand) WriteCell(writer, {.Status = TileState::Hand, .Stack = pieces});
    // Counts above 1023 are stored as 1023 instead of spilling out of the field.
    writer.Add(std::min(round.handCount, Largest(handCountBits)), handCountBits);
    writer.AddSignedDouble(round.score);
    writer.Add(round.stacksToCheck.size(), toCheckBits);
    for (Vec2i cell : round.stacksToCheck) writer.Add(Vec2(cell));
    for (bool flag : {round.hasFreeHammer, round.hasFreeGrab, round.hasFreeRefresh, round.hasStartedToPlay})
        writer.Add(flag);
    return writer.OutputToString();
}

Round DeserializeState(const std::string& text)
{
    Base64Reader reader(text);
    Round round;
    int columns = reader.ReadInt(sizeBits), rows = reader.ReadInt(sizeBits);
    Require(Enforce::GreaterThan(columns, 0) && Enforce::GreaterThan(rows, 0), "A grid without cells");
    round.grid = Grid(columns, rows);
    for (Vec2i cell : AllCoords(round.grid)) round.grid.Set(cell, ReadCell(reader, false));
    round.hand.resize(reader.ReadInt(slotsBits));
    for (auto& pieces : round.hand) pieces = ReadCell(reader, true).Stack;
    Require(Enforce::Equal(int(round.hand.size()), HAND_SIZE) && !round.IsHandEmpty(), "Impossible hand");
    round.handCount = reader.ReadInt(handCountBits);
    double score = reader.ReadSignedDouble();
    // The limit keeps the conversion to int in range, and NaN fails it too.
    Require(Enforce::GreaterThanOrEqual(score, 0) && score < 1e9, "Impossible score");
    round.score = int(score);
    round.stacksToCheck.resize(reader.ReadInt(toCheckBits));
    for (Vec2i& cell : round.stacksToCheck) cell = ReadCoord(reader, round.grid);
    for (bool* flag :
         {&round.hasFreeHammer, &round.hasFreeGrab, &round.hasFreeRefresh, &round.hasStartedToPlay})
        *flag = reader.ReadBool();
    // A full board is accepted once play has begun, for instance while the last drop still waits
    // for its chain.
    Require(round.hasStartedToPlay || round.HasMovements(), "A new game without room");
    return round;
}

}  // namespace lumidor::hexagon_sort::HexagonSortLoader
