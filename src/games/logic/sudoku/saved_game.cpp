/*
 * Packs a round into base64 text and unpacks it again. Writers and readers come in pairs: both
 * sides must name the same fields in the same order and with the same widths, or everything after
 * the first difference is misread. The order is lives, notes mode, the earlier boards, the present
 * board and the selected square. Reading passes most numbers through Checked, which refuses the
 * text at the first one out of range.
 */
#include "games/logic/sudoku/saved_game.h"

#include "foundation/save/base64_record.h"
#include "foundation/save/require.h"

namespace lumidor::sudoku {
namespace {

// The largest count that the 10 bits written for it can hold.
constexpr std::size_t mostMoves = 1023;
constexpr int nothingSelected = 255;

int Checked(int value, int min, int max)
{
    Require(value >= min && value <= max, "A number of the saved game is impossible");
    return value;
}

void WriteSize(Base64Writer& w)
{
    w.Add(size, 4);
    w.Add(size, 4);
}

void ReadSize(Base64Reader& r)
{
    Checked(r.ReadInt(4), size, size);
    Checked(r.ReadInt(4), size, size);
}

void Write(Base64Writer& w, const Information& cellInf)
{
    auto values = cellInf.hasActiveNotes() ? cellInf.GetCurrentNotes() : std::vector{cellInf.value};
    w.Add(cellInf.hasActiveNotes());
    w.Add(values.size(), 4);
    for (int value : values) w.Add(value, 4);
}

// The count is at least 1 because a square without notes still writes its value, even a 0. Notes
// are stored one lower than their digit, 0 to 8 for 1 to 9.
Information ReadInformation(Base64Reader& r)
{
    Information cellInf;
    bool hasNotes = r.ReadBool();
    for (int count = Checked(r.ReadInt(4), 1, size); count > 0; --count) {
        int entry = r.ReadInt(4);
        if (hasNotes)
            cellInf.notes.set(Checked(entry, 0, size - 1) + 1);
        else
            cellInf.value = Checked(entry, 0, size);
    }
    return cellInf;
}

void SerializeCell(Base64Writer& w, const Square& c)
{
    w.Add(c.value, 4);
    w.Add(c.correctValue, 4);
    w.Add(c.isGiven);
    Write(w, c.GetCellInformation());
}

Square DeserializeCell(Base64Reader& r)
{
    Square square;
    int value = r.ReadInt(4);  // again in what follows
    square.correctValue = Checked(r.ReadInt(4), 1, size);
    square.isGiven = r.ReadBool();
    static_cast<Information&>(square) = ReadInformation(r);
    // The value was written twice, so both copies must agree. A square with notes has no second
    // copy and keeps its initial value here, which the first copy must then match.
    Checked(square.value, value, value);
    return square;
}

}  // namespace

std::string SerializeState(const Round& round)
{
    Base64Writer w;
    w.Add(round.lives, 3);
    w.Add(round.isInNotesMode);
    std::size_t count = std::min(round.moves.size(), mostMoves);
    w.Add(count, 10);
    // Starts so far before the end that the oldest moves drop out: of 1,030 the first 7 are
    // skipped.
    for (auto move = round.moves.end() - std::ptrdiff_t(count); move != round.moves.end(); ++move) {
        WriteSize(w);
        for (auto& cellInf : *move) Write(w, cellInf);
    }
    WriteSize(w);
    for (auto& square : round.board) SerializeCell(w, square);
    Vec2i selected = round.selected.value_or(Vec2i{nothingSelected, nothingSelected});
    w.Add(selected.x, 8);
    w.Add(selected.y, 8);
    return w.OutputToString();
}

Round DeserializeState(const std::string& text)
{
    Base64Reader r(text);
    Round round;
    round.lives = Checked(r.ReadInt(3), 0, Round::livesAtStart);
    round.isInNotesMode = r.ReadBool();
    round.moves.resize(r.ReadUInt(10));
    for (auto& move : round.moves) {
        ReadSize(r);
        for (auto& cellInf : move) cellInf = ReadInformation(r);
    }
    ReadSize(r);
    for (auto& square : round.board) square = DeserializeCell(r);
    int x = r.ReadInt(8), y = r.ReadInt(8);
    // x alone tells whether a square is selected; y is checked only then.
    if (x != nothingSelected) round.selected = {Checked(x, 0, size - 1), Checked(y, 0, size - 1)};
    return round;
}

}  // namespace lumidor::sudoku
