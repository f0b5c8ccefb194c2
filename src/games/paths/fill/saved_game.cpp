/*
 * Turns the state of one difficulty into JSON and back. The counters and the tune are plain
 * fields, while the level and its line are packed bit by bit and written as Base64. Writer and
 * reader share no description of the layout, so the order and widths of the fields in each pair of
 * functions must change together. Reading checks the counters, then the tune, then the board, and
 * a fault in the last two costs just that part.
 */
#include "games/paths/fill/saved_game.h"

#include "foundation/save/json.h"
#include "foundation/save/require.h"
#include "platform/base/report.h"

namespace lumidor::fill {
namespace {

struct SavedState : StateForDiff {
    int hintedUpToMove = 0;
    std::string lines_base64, currentLevel_base64;

    LUMIDOR_RECORD(level, numHintsRemaining, timeSoFarOnThisPuzzleMs, hintsUsed, hintedUpToMove,
                   numSolvedSinceLastHintGift, currentExtraHintEvery, lines_base64, currentLevel_base64,
                   colorSetIndex, melodyThisLevel, prevMelody, melodyPosition, levelsWithCurrentMelody)
};

std::string WriteLevel(const FillLevel& level)
{
    Base64Writer writer;
    // Four bits hold 0 to 15, which bounds the sides and the start's coordinates.
    writer.Add(level.width, 4);
    writer.Add(level.height, 4);
    writer.Add(level.id, 16);
    writer.AddSignedFloat(level.difficulty);
    writer.AddSignedFloat(level.solutionProb);
    writer.Add(level.numVisited, 32);
    writer.Add(level.startSq.x, 4);
    writer.Add(level.startSq.y, 4);
    paths::WritePath(writer, level.solution);
    for (auto [cell, x, y] : level) writer.Add(cell, 2);
    return writer.OutputToString();
}

FillLevel ReadLevel(Base64Reader reader)
{
    int width = reader.ReadInt(4), height = reader.ReadInt(4);
    FillLevel level(width, height);
    level.id = reader.ReadUShort(16);
    level.difficulty = reader.ReadSignedFloat();
    level.solutionProb = reader.ReadSignedFloat();
    level.numVisited = reader.ReadUInt(32);
    // Braces evaluate from left to right, so x is read before y, as it was written.
    level.startSq = {reader.ReadInt(4), reader.ReadInt(4)};
    level.solution = paths::ReadPath(reader);
    for (auto [cell, x, y] : level) {
        auto state = CellState(reader.ReadInt(2));
        // Two bits can hold 0 to 3, so a damaged text can yield a number that is no CellState.
        Require(state <= CellState::Filled, "A cell of no known kind");
        // Holes alone are restored. Which cells are filled follows from the line.
        if (state == CellState::Missing) level.Set(x, y, state);
    }
    Require(level.IsSound(), "The level can't be played");
    return level;
}

// The second bit is `cameFromHint`, which no line of this game has.
std::string WriteLine(const Path& line)
{
    Base64Writer writer;
    writer.Add(!line.empty());
    if (!line.empty()) {
        writer.Add(false);
        paths::WritePath(writer, line);
    }
    return writer.OutputToString();
}

Path ReadLine(Base64Reader reader)
{
    if (!reader.ReadBool()) return {};
    // Skips the second bit, so that the path starts at the right place.
    reader.ReadBool();
    return paths::ReadPath(reader);
}

Round ReadRound(const SavedState& saved)
{
    Round round{ReadLevel(Base64Reader(saved.currentLevel_base64)),
                ReadLine(Base64Reader(saved.lines_base64)), saved.hintedUpToMove};
    Require(round.line.empty() || round.level.CanBeDrawn(round.line), "The line can't be drawn");
    constexpr int mostMovesPerHint = 4;
    // A hint near the end may be granted past the last cell, so the limit is a little above the
    // number of cells.
    Require(round.hintedUpToMove >= 0 && round.hintedUpToMove <= round.level.NumEmpty() + mostMovesPerHint,
            "More hinted moves than cells");
    return round;
}

bool IsSound(const Tune& tune)
{
    return tune.melodyThisLevel >= Melody::ScaleAscending && tune.melodyThisLevel <= Melody::Random &&
           tune.melodyPosition >= 0 && tune.melodyPosition < 1 << 30;
}

}  // namespace

std::string SerializeState(const StateForDiff& state)
{
    // Throws when no level has been chosen yet.
    auto& round = state.round.value();
    return ToJson(SavedState{state, round.hintedUpToMove, WriteLine(round.line), WriteLevel(round.level)});
}

StateForDiff DeserializeState(const std::string& text)
{
    auto saved = FromJson<SavedState>(text);
    // Stands outside the guard below, so bad counters reach the caller as an exception.
    saved.CheckCounters();
    if (!IsSound(saved)) static_cast<Tune&>(saved) = {};
    // The round is assigned after all its checks, so a throw leaves it empty and the counters
    // intact.
    Guarded("DeserializeState", [&] { saved.round = ReadRound(saved); });
    return saved;
}

}  // namespace lumidor::fill
