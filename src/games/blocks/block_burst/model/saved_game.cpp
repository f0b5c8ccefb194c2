/*
 * Turns a game in progress into bit-packed text and back, and boards into readable rows and back.
 * SerializeState and DeserializeState run the same Transfer functions, with a Writing or a Reading
 * as the stream, so both sides agree on order and widths. What was read is handed out only once
 * IsValidData has passed it. CellsOf and ToString stand apart from that format and use rows of
 * digits and dots.
 */
#include "games/blocks/block_burst/model/saved_game.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>

#include "foundation/log/enforce.h"
#include "foundation/save/base64_record.h"

namespace lumidor::block_burst {
namespace {

struct Writing {
    Base64Writer writer;

    void Field(auto& value, int bits) { writer.Add(std::int64_t(value), bits); }
    void Length(auto& list, int bits) { writer.Add(list.size(), bits); }
};

struct Reading {
    Base64Reader reader;

    template<class T>
    void Field(T& value, int bits)
    {
        value = T(reader.ReadLong(bits));
    }
    // Resizing first gives the loops in Transfer the elements that they then fill in place.
    void Length(auto& list, int bits) { list.resize(reader.ReadInt(bits)); }
};

// One description of the format serves both writing and reading.
void Transfer(auto& stream, Vec2i& position)
{
    // Three bits hold 0 to 7, just the coordinates of an 8 x 8 board.
    stream.Field(position.x, 3);
    stream.Field(position.y, 3);
}

// The width of the count differs by caller: a board needs 7 bits, since 6 end at 63 and it has 64
// squares.
void Transfer(auto& stream, Cells& cells, int countBits)
{
    stream.Length(cells, countBits);
    for (auto& cell : cells) {
        Transfer(stream, cell.GridPosition);
        stream.Field(cell.ColorIndex, 3);
    }
}

void TransferBlock(auto& stream, int& slot, int& id, int& colorIndex)
{
    stream.Field(slot, 2);
    stream.Field(id, 6);
    stream.Field(colorIndex, 3);
}

void Transfer(auto& stream, UndoData& undo)
{
    TransferBlock(stream, undo.blockOptionIndex, undo.blockId, undo.blockColorIndex);
    stream.Field(undo.scoreDelta, 20);
    Transfer(stream, undo.blastedPositions, 6);
    stream.Length(undo.droppedPositions, 4);
    for (auto& position : undo.droppedPositions) Transfer(stream, position);
    stream.Field(undo.currentComboLevel, 10);
    stream.Field(undo.dropsSinceCombo, 2);
}

// Nothing here writes a field's name or a version, so after a change of order or width, texts
// stored before would be misread.
void Transfer(auto& stream, BlockBurstLoadedData& data)
{
    Transfer(stream, data.cells, 7);
    stream.Length(data.blockOptions, 2);
    for (auto& [slot, id, colorIndex] : data.blockOptions) TransferBlock(stream, slot, id, colorIndex);
    stream.Field(data.currentScore, 30);
    stream.Field(data.isComboActive, 1);
    stream.Field(data.currentCombo, 10);
    stream.Field(data.dropsSinceCombo, 2);
    stream.Field(data.totalRowColsEver, 12);
    stream.Field(data.turnsSinceRevive, 4);
    stream.Field(data.turnsSinceRefresh, 4);
    stream.Field(data.isInHammerMode, 1);
    stream.Field(data.isPerformingHint, 1);
    stream.Length(data.undoData, 5);
    for (auto& undo : data.undoData) Transfer(stream, undo);
    for (int* count :
         {&data.freeRefreshCount, &data.freeHammerCount, &data.freeUndoCount, &data.freeHintCount})
        stream.Field(*count, 20);
}

bool IsBlock(int slot, int id)
{
    // Two bits can also carry a slot of 3, which lies beyond a hand of three.
    return slot < handSize && id < int(AllBlocks().size());
}

bool HasFullLine(const Cells& cells)
{
    BlockBurstGrid grid;
    // Restore clears no lines, so a full one is still there to be counted.
    grid.Restore(cells);
    return grid.GetBoard().ClearFullLines() > 0;
}

}  // namespace

bool BlockBurstLoadedData::IsValidData() const
{
    for (int turns : {turnsSinceRevive, turnsSinceRefresh})
        if (!Enforce::InRange(turns, 0, longAgo + 1)) return false;
    for (auto& option : blockOptions)
        if (!IsBlock(option.index, option.id)) return false;
    // Taking back every drop must not lead below zero: a score of 100 with deltas of 60 and 50
    // would end at -10 and is refused.
    std::int64_t scoreAfterUndos = currentScore;
    for (auto& undo : undoData) {
        if (!IsBlock(undo.blockOptionIndex, undo.blockId) || undo.dropsSinceCombo > 2) return false;
        scoreAfterUndos -= undo.scoreDelta;
    }
    return scoreAfterUndos >= 0 && dropsSinceCombo <= 2 && (!isComboActive || currentCombo >= 1) &&
           std::max({freeRefreshCount, freeHammerCount, freeUndoCount, freeHintCount}) <= 1 &&
           !(isInHammerMode && cells.empty()) && !HasFullLine(cells);
}

// Takes a copy because Transfer, which serves reading too, wants references that it can change.
std::string SerializeState(BlockBurstLoadedData data)
{
    Writing stream;
    Transfer(stream, data);
    return stream.writer.OutputToString();
}

BlockBurstLoadedData DeserializeState(const std::string& text)
{
    Reading stream{Base64Reader(text)};
    BlockBurstLoadedData data;
    Transfer(stream, data);
    if (!data.IsValidData()) throw std::runtime_error("The saved game is damaged");
    return data;
}

Cells CellsOf(std::string_view rows)
{
    std::string squares(rows);
    std::erase_if(squares, [](unsigned char letter) { return std::isspace(letter); });
    Cells cells;
    // Rows are counted from the end: of 16 squares the first gets y = 15 / 8 = 1 and the last y =
    // 0. The x is right only when each row is complete.
    for (int i = 0, count = int(squares.size()); i < count; ++i)
        if (squares[i] != '.')
            cells.push_back({{i % boardSize, (count - 1 - i) / boardSize}, squares[i] - '0'});
    return cells;
}

std::string ToString(const BlockBurstGrid& grid)
{
    std::string text;
    // From the top row down, as CellsOf expects, so the text can be read back.
    for (int y = boardSize - 1; y >= 0; --y) {
        for (int x = 0; x < boardSize; ++x) {
            auto color = grid.ColorAt({x, y});
            text += color ? char('0' + *color) : '.';
        }
        text += '\n';
    }
    return text;
}

}  // namespace lumidor::block_burst
