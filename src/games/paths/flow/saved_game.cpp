/*
 * Turns the state of one difficulty into JSON and back. The counters are fields of their own,
 * while the round is packed into two texts, one for the level and one for the lines. Reading
 * checks the level, then the lines against it, and a round that fails is left out while the
 * counters survive.
 */
#include "games/paths/flow/saved_game.h"

#include "foundation/save/json.h"
#include "foundation/save/require.h"
#include "platform/base/report.h"

namespace lumidor::flow {
namespace {

struct SavedState : StateForDiff {
    std::string lines_base64, currentLevel_base64;

    // `round` isn't listed: the two texts stand in for it.
    LUMIDOR_RECORD(level, numHintsRemaining, timeSoFarOnThisPuzzleMs, hintsUsed, numSolvedSinceLastHintGift,
                   currentExtraHintEvery, lines_base64, currentLevel_base64)
};

std::string WriteLevel(const FlowLevel& level)
{
    // ReadLevel must take the same fields in the same order and widths. A 5 by 5 level needs 76
    // bits and 25 times 8, 276 in all.
    Base64Writer writer;
    writer.Add(level.Hash(), 32);
    writer.Add(level.difficulty, 30);
    writer.Add(level.nPieces, 6);
    writer.Add(level.width(), 4);
    writer.Add(level.height(), 4);
    for (auto [cell, x, y] : level.grid) writer.Add(cell, 8);
    return writer.OutputToString();
}

FlowLevel ReadLevel(Base64Reader reader)
{
    FlowLevel level;
    level.hash = reader.ReadUInt(32);
    level.difficulty = reader.ReadUInt(30);
    level.nPieces = reader.ReadInt(6);
    int width = reader.ReadInt(4), height = reader.ReadInt(4);
    level.grid = Grid2D<int>(width, height);
    for (auto [cell, x, y] : level.grid) level.grid.Set(x, y, reader.ReadInt(8));
    return level;
}

std::string WriteLines(const std::vector<Line>& lines)
{
    Base64Writer writer;
    // Six bits hold up to 63 lines.
    writer.Add(lines.size(), 6);
    for (auto& line : lines) {
        writer.Add(line.cameFromHint);
        paths::WritePath(writer, line.tiles);
    }
    return writer.OutputToString();
}

std::vector<Line> ReadLines(Base64Reader reader)
{
    std::vector<Line> lines(reader.ReadInt(6));
    for (auto& line : lines) {
        line.cameFromHint = reader.ReadBool();
        line.tiles = paths::ReadPath(reader);
    }
    return lines;
}

Round ReadRound(const SavedState& saved)
{
    Round round{ReadLevel(Base64Reader(saved.currentLevel_base64)),
                ReadLines(Base64Reader(saved.lines_base64))};
    // Comes first, since the check of the lines relies on the level's dots and solution.
    Require(round.level.IsSound(), "The level can't be played");
    Require(round.IsSound(), "The lines can't be drawn");
    return round;
}

}  // namespace

std::string SerializeState(const StateForDiff& state)
{
    // Throws when no level has been chosen yet.
    auto& round = state.round.value();
    // Lines before level, as declared. Both are strings, so a swap would compile.
    return ToJson(SavedState{state, WriteLines(round.lines), WriteLevel(round.level)});
}

StateForDiff DeserializeState(const std::string& text)
{
    auto saved = FromJson<SavedState>(text);
    // Outside the guard, so that bad counters reach the caller as an exception.
    saved.CheckCounters();
    Guarded("DeserializeState", [&] { saved.round = ReadRound(saved); });
    // Returns just the StateForDiff part, without the texts.
    return saved;
}

}  // namespace lumidor::flow
