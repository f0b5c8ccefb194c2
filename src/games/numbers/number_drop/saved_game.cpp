/*
 * Turns a round and its remaining undos into a compact text and back. The fields carry no names,
 * so reading must follow the writing step by step, with the same order and bit widths; a change on
 * one side needs the same change on the other. Rows and the other rules come from the caller's
 * settings, except the progression type, which the record replaces. What is read is checked
 * against the rules before the game is returned.
 */
#include "games/numbers/number_drop/saved_game.h"

#include <algorithm>

#include "foundation/log/log.h"
#include "foundation/save/base64_record.h"
#include "foundation/save/require.h"
#include "foundation/text/format.h"
#include "games/numbers/shared/powers.h"

namespace lumidor::number_drop {
namespace {

using namespace numbers;

constexpr int powerBits = 16;

// An empty cell takes one bit, a block one bit more than its power.
void WriteBlock(Base64Writer& writer, int power)
{
    writer.Add(power != 0);
    if (power) writer.Add(power, powerBits);
}

void WritePowers(Base64Writer& writer, const std::vector<int>& powers, int countBits)
{
    writer.Add(powers.size(), countBits);
    for (int power : powers) writer.Add(power, powerBits);
}

int ReadPower(Base64Reader& reader)
{
    int power = reader.ReadInt(powerBits);
    // Zero is refused too, because an empty cell is expressed by the flag in ReadBlock and never
    // by a power.
    if (power < 1 || power >= powerLimit)
        throw std::runtime_error(
            Format("Error deserializing block - pow:{0}, val:{1}", power, ValueOf(power)));
    return power;
}

int ReadBlock(Base64Reader& reader)
{
    return reader.ReadBool() ? ReadPower(reader) : 0;
}

std::vector<int> ReadPowers(Base64Reader& reader, int countBits)
{
    std::vector<int> powers(reader.ReadInt(countBits));
    // Matters for counts of three bits, which could go up to 7; two bits can't exceed 3.
    Require(powers.size() < 4, "Too many powers");
    for (int& power : powers) power = ReadPower(reader);
    return powers;
}

int ReadColumn(Base64Reader& reader)
{
    // Three bits reach 7, but the columns end at 4.
    int column = reader.ReadInt(3);
    Require(column < columns, "No such column");
    return column;
}

void ReadBoard(Base64Reader& reader, Round& round)
{
    Require(reader.ReadInt(4) == columns, "Width mismatch");
    Require(reader.ReadInt(4) == round.settings.rows, "Height mismatch");
    for (int y = 0; y < round.settings.rows; ++y)
        for (int x = 0; x < columns; ++x) round[{x, y}] = ReadBlock(reader);
    if (!reader.ReadBool()) return;
    int power = ReadBlock(reader);
    round[{ReadColumn(reader), -1}] = power;
}

void ReadFlight(Base64Reader& reader, Round& round)
{
    round.currentBlockThatDropping = ReadBlock(reader);
    // Only the height is taken from the stored position: row 2.5 was written as -2.5 cells and
    // becomes 2.5 again. The column has its own field, stored one higher so that -1 fits.
    if (round.currentBlockThatDropping) round.flightRow = -reader.ReadVector2().y / unitsPerCell;
    round.lastDropCol = reader.ReadInt(4) - 1;
    // Has to precede the clamp below, which would let a NaN through.
    Require(std::isfinite(round.flightRow) && round.lastDropCol < columns, "The block in flight is nowhere");
    // Land empties the flight when merging begins, whereas a block is in flight in the two other
    // states accepted.
    Require((round.currentBlockThatDropping != 0) == (round.state != GameState::Merging),
            "The block in flight doesn't fit the state");
    round.flightRow = std::clamp(round.flightRow, -1.f, float(round.settings.rows));
    if (round.currentBlockThatDropping && round.lastDropCol < 0) round.lastDropCol = columns / 2;
}

// Needs the board and the state to be read already.
void ReadCandidates(Base64Reader& reader, Round& round)
{
    for (int i = 0, count = reader.ReadInt(8); i < count; ++i) {
        // Braces fix the order of the two reads, column before row; as arguments of an ordinary
        // call they could be swapped.
        Vec2i cell{ReadColumn(reader), reader.ReadInt(4) - 1};
        Require(cell.y < round.settings.rows, "No such row");
        // An empty candidate is left out, since its empty neighbours would look like partners to
        // merge.
        if (round[cell])
            round.blocksToConsiderForMerging.push_back(cell);
        else
            Log::Error(Format("blocksToConsiderForMerging - block {0} / {1} - x:{2}, y:{3} - block is null!?",
                              i, count, cell.x, cell.y));
    }
    // Without candidates an interrupted chain would find nothing to merge, so each block on the
    // board is looked at again.
    if (round.blocksToConsiderForMerging.empty() && round.state == GameState::Merging)
        round.blocksToConsiderForMerging = round.Blocks();
}

void ReadProgression(Base64Reader& reader, Round& round)
{
    // Two bits can also hold 3, which is no progression type.
    round.settings.progressionType = ProgressionType(reader.ReadInt(2));
    Require(round.settings.progressionType <= ProgressionType::JustIncreaseMax, "No such progression");
    round.minBlockPower = ReadPower(reader);
    round.highestBlockPower = ReadPower(reader);
    Require(round.minBlockPower <= round.highestBlockPower, "The smallest block is too large");
    round.prevPreviewPowers = ReadPowers(reader, 3);
    round.rangeAdd = reader.ReadInt(powerBits);
    round.round = reader.ReadInt(30);
    Require(round.rangeAdd <= round.round && round.rangeAdd < round.highestBlockPower,
            "The range is too wide");
}

// Older records end before it.
void ReadTail(Base64Reader& reader, SavedGame& game)
{
    try {
        int number = reader.ReadInt(8);
        double points = number > 0 ? reader.ReadSignedDouble() : 0;
        Require(IsPossibleScore(points), "The points of the chain are damaged");
        // The last read, with the other two values still in locals: if the record ends anywhere in
        // the tail, none of the three fields has been changed.
        game.numUndosRemaining = reader.ReadInt(2);
        game.round.mergeSequenceNumber = number;
        game.round.mergeSequencePointsTotal = points;
    } catch (const std::out_of_range& error) {
        Log::Warning(std::string("Error loading mergeSequenceNumber: ") + error.what());
    }
}

}  // namespace

std::string SavedGame::SerializeState() const
{
    Base64Writer writer;
    writer.Add(round.state, 3);
    writer.Add(columns, 4);
    writer.Add(round.settings.rows, 4);
    for (int y = 0; y < round.settings.rows; ++y)
        for (int x = 0; x < columns; ++x) WriteBlock(writer, round[{x, y}]);
    auto blocks = round.Blocks();
    // Blocks lists the topmost first, so looking at the front is enough. Just one block above the
    // board is stored.
    bool hasBlockAbove = !blocks.empty() && blocks.front().y < 0;
    writer.Add(hasBlockAbove);
    if (hasBlockAbove) {
        WriteBlock(writer, round[blocks.front()]);
        writer.Add(blocks.front().x, 3);
    }
    WriteBlock(writer, round.currentBlockThatDropping);
    if (round.currentBlockThatDropping)
        writer.Add(Vec2{float(round.lastDropCol - columns / 2), -round.flightRow} * unitsPerCell);
    writer.Add(round.lastDropCol + 1, 4);
    WritePowers(writer, round.nextPreviewBlocks, 2);
    writer.AddSignedDouble(round.score);
    // Eight bits are ample for the 40 cells of a board with seven rows.
    writer.Add(round.blocksToConsiderForMerging.size(), 8);
    for (Vec2i cell : round.blocksToConsiderForMerging) {
        writer.Add(cell.x, 3);
        writer.Add(cell.y + 1, 4);
    }
    writer.Add(round.settings.progressionType, 2);
    writer.Add(round.minBlockPower, powerBits);
    writer.Add(round.highestBlockPower, powerBits);
    WritePowers(writer, round.prevPreviewPowers, 3);
    writer.Add(round.rangeAdd, powerBits);
    writer.Add(round.round, 30);
    writer.Add(round.mergeSequenceNumber, 8);
    if (round.mergeSequenceNumber > 0) writer.AddSignedDouble(round.mergeSequencePointsTotal);
    // Two bits hold at most 3, so a larger number of undos needs a wider field here and in
    // ReadTail.
    writer.Add(numUndosRemaining, 2);
    return writer.OutputToString();
}

SavedGame SavedGame::DeserializeState(const std::string& text, const Settings& settings)
{
    Base64Reader reader(text);
    SavedGame game{Round(settings)};
    Round& round = game.round;
    round.state = GameState(reader.ReadInt(3));
    // Refuses a lost game and one not yet started. The state comes first because the flight and
    // the candidates are judged by it.
    Require(round.state >= GameState::Dropping && round.state <= GameState::Merging, "No game in progress");
    ReadBoard(reader, round);
    ReadFlight(reader, round);
    round.nextPreviewBlocks = ReadPowers(reader, 2);
    round.score = reader.ReadSignedDouble();
    Require(IsPossibleScore(round.score), "The score is damaged");
    ReadCandidates(reader, round);
    ReadProgression(reader, round);
    ReadTail(reader, game);
    return game;
}

}  // namespace lumidor::number_drop
