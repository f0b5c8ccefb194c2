/*
 * Converts chess puzzles between their compact form, binary buckets and JSON. A bucket is read
 * puzzle by puzzle until the reader is finished, and each one must pass CheckPlayable, so a single
 * unplayable puzzle makes the whole constructor throw. The JSON route makes no such check, and its
 * callers have to run CheckPlayable themselves. Save and the reading constructor share one field
 * order and must change together.
 */
#include "games/chess/chess_puzzles/puzzle.h"

#include "foundation/log/log.h"
#include "foundation/save/record_json.h"
#include "foundation/text/format.h"
#include "games/chess/shared/engine/board.h"

namespace lumidor::chess_puzzles {

void PuzzleCompact::SetFen(std::string_view sixFields)
{
    // Finds the second space from the end, where the two move counters begin: "... w - - 0 1" is
    // cut to "... w - -", and Fen() puts " 0 1" back. A text that fails the test is logged and
    // stored whole.
    auto last = sixFields.rfind(' ');
    auto before = last == sixFields.npos ? last : sixFields.substr(0, last).rfind(' ');
    bool isValid = before != sixFields.npos && before > 7;
    if (!isValid) Log::Warning("Invalid FEN");
    fen = isValid ? sixFields.substr(0, before) : sixFields;
}

std::vector<PuzzleMove> PuzzleCompact::Moves() const
{
    std::vector<PuzzleMove> pairs;
    for (int i = 0; i < MoveCount(); ++i) pairs.push_back({moves[2 * i], moves[2 * i + 1]});
    return pairs;
}

void PuzzleCompact::CheckPlayable() const
{
    auto board = chess::Board::FromUntrustedFen(Fen());
    // Two squares a move and two moves a round make four bytes, so the solution ends with the
    // player's move.
    bool isPlayable = !moves.empty() && moves.size() % 4 == 0;
    // The range tests come first, so EncodeMove gets squares from 0 to 63. The moves are made on
    // one board, so each is judged in the position its predecessors left.
    for (auto [from, to] : Moves())
        isPlayable = isPlayable && from < 64 && to < 64 && board.MakeUserMove(board.EncodeMove(from, to));
    if (!isPlayable) throw std::invalid_argument(Format("The solution of puzzle {0} can't be played", id));
}

std::string PuzzleCompact::ToString() const
{
    std::string line;
    for (auto [from, to] : Moves())
        line +=
            Format("{0}\"{1}\"", line.empty() ? "" : ", ", chess::ConvertMoveToAlgebraicNotation(from, to));
    return Format("id:{0}, rating:{1}, pop:{2}, numPlays:{3}, moves:[{4}], fen:{5}", id, rating, pop,
                  numPlays, line, Fen());
}

PuzzleBucket::PuzzleBucket(BitReader& reader)
{
    while (!reader.Finished()) {
        // Braced initializers run from left to right, which makes this the order of the stored
        // fields. The count of squares precedes them in one byte.
        puzzles.push_back({.id = reader.ReadUInt32(),
                           .fen = reader.ReadText(),
                           .moves = reader.ReadBytes(reader.ReadByte()),
                           .rating = reader.ReadInt32(),
                           .themes = reader.ReadUInt64(),
                           .pop = reader.ReadInt32(),
                           .numPlays = reader.ReadInt32()});
        puzzles.back().CheckPlayable();
    }
}

Bytes PuzzleBucket::Save() const
{
    BinaryWriter writer;
    for (auto& puzzle : puzzles) {
        writer.WriteUInt32(puzzle.id);
        writer.WriteText(puzzle.fen);
        writer.WriteByte(std::uint8_t(puzzle.moves.size()));
        writer.WriteBytes(puzzle.moves);
        writer.WriteInt32(puzzle.rating);
        writer.WriteUInt64(puzzle.themes);
        writer.WriteInt32(puzzle.pop);
        writer.WriteInt32(puzzle.numPlays);
    }
    return writer.Finish();
}

}  // namespace lumidor::chess_puzzles

namespace lumidor {

using chess_puzzles::PuzzleCompact;

Json JsonConv<PuzzleCompact>::WriteJson(const PuzzleCompact& puzzle)
{
    Json json = MembersToJson(puzzle);
    return json.Set("Moves", puzzle.Moves());
}

PuzzleCompact JsonConv<PuzzleCompact>::ReadJson(const Json& json)
{
    PuzzleCompact puzzle;
    ForEachMember(puzzle, [&](auto name, auto& member) {
        // A member that the JSON lacks keeps its default.
        if (auto* value = json.Find(name)) value->ReadInto(member);
    });
    return puzzle;
}

}  // namespace lumidor
