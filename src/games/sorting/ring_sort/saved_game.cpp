/*
 * Turns a game's state into JSON text and back, and keeps a remembered solution in step with the
 * moves played. Level, position and solution are packed one after the other into a single base64
 * field, so reading must follow the same order and bit widths. The solution is dropped when a move
 * departs from it; otherwise its unplayed rest can be asked for.
 */
#include "games/sorting/ring_sort/saved_game.h"

#include "foundation/save/json.h"
#include "foundation/save/require.h"
#include "platform/base/report.h"

namespace lumidor::ring_sort {
namespace {

using namespace sorting;

// Five bits hold up to 31, twelve up to 4095.
constexpr int indexBits = 5, lengthBits = 12;

void WriteLevel(Base64Writer& writer, const RingSortLevel& level)
{
    WriteLevelHead(writer, level);
    writer.Add(level.numEmpty, 2);
    writer.Add(level.n, 5);
    writer.Add(level.numPerBottle, 4);
    writer.Add(level.numColoursWithTwo, 3);
    writer.Add(level.seed, 16);
    WriteVals(writer, level.vals);
}

void ReadLevel(Base64Reader& reader, StateForDiff& state)
{
    RingSortLevel& level = state.currentLevel;
    ReadLevelHead(reader, level);
    level.numEmpty = reader.ReadInt(2);
    level.n = reader.ReadInt(5);
    level.numPerBottle = reader.ReadInt(4);
    level.numColoursWithTwo = reader.ReadInt(3);
    level.seed = reader.ReadUShort(16);
    level.shuffledAlready = true;
    // Set before the nuts are read, so that the level's id is still known if they turn out
    // damaged.
    state.levelIdToRestart = level.id;
    level.vals = ReadVals(reader);
    // The bits can spell sizes that don't belong together. Eight bolts of four nuts need 32
    // values, eight bolts of five need 64.
    Require(level.HasSoundParameters() && int(level.vals.size()) == level.n * level.NumPerSlot(),
            "Impossible level");
}

void WriteSolution(Base64Writer& writer, const std::optional<FullSolutionInf>& solution)
{
    // A solution that doesn't fit is written as a count of 0, at which `ReadSolution` stops.
    bool fits = solution && solution->HasSolution() && solution->moveIndex < 1 << lengthBits;
    writer.Add(fits ? solution->moves.size() : 0, indexBits);
    if (!fits) return;
    writer.Add(solution->solutionMinDepth, lengthBits);
    writer.Add(solution->moveIndex, lengthBits);
    for (auto [from, to] : solution->moves) {
        writer.Add(from, indexBits);
        writer.Add(to, indexBits);
    }
}

// Catching here means that running out of data costs the solution alone, not the level and
// position read before.
std::optional<FullSolutionInf> ReadSolution(Base64Reader& reader)
try {
    FullSolutionInf solution;
    solution.moves.resize(reader.ReadInt(indexBits));
    if (solution.moves.empty()) return {};
    solution.solutionMinDepth = reader.ReadInt(lengthBits);
    solution.moveIndex = reader.ReadInt(lengthBits);
    // Braces evaluate from left to right, so `from` is read before `to`, as written.
    for (auto& move : solution.moves) move = {reader.ReadInt(indexBits), reader.ReadInt(indexBits)};
    return solution;
} catch (const std::out_of_range& error) {
    Log::Warning(
        Format("State has no remembered solution - presumably an older state trying to be loaded? - e:{0}",
               error.what()));
    return {};
}

}  // namespace

std::optional<FullSolutionInf> StateForDiff::RestOfRememberedSolution() const
{
    if (!rememberedSolution) return {};
    FullSolutionInf rest = *rememberedSolution;
    // `moveIndex` is the number of moves before the solution's first. If that is 10 and 13 are
    // played, three moves are cut off and the depth falls by three. Going back before move 10
    // makes this negative.
    int played = int(moves.size()) - rest.moveIndex;
    if (played < 0 || played >= int(rest.moves.size())) return {};
    rest.moves.erase(rest.moves.begin(), rest.moves.begin() + played);
    rest.solutionMinDepth -= played;
    rest.isRememberedSolution = true;
    return rest;
}

void StateForDiff::FollowRememberedSolution()
{
    if (!rememberedSolution) return;
    // The move must already be in `moves`, and `board` must show its result. With a `moveIndex` of
    // 10, the eleventh move is compared with position 0.
    int position = int(moves.size()) - 1 - rememberedSolution->moveIndex;
    if (position >= int(rememberedSolution->moves.size())) return;
    const Move& move = moves.back();
    // The solver knows the hidden nuts, so its move included those that were revealed only now.
    bool pourAmountConstrainedByHidden = board[move.to].CanPourIntoBottle(board[move.from].TopColorId());
    if (position < 0 || rememberedSolution->moves[position] != MoveInf{move.from, move.to} ||
        pourAmountConstrainedByHidden)
        rememberedSolution.reset();
}

// The state is a copy, so filling `stateBase64` leaves the caller's alone.
std::string SerializeState(StateForDiff state)
{
    Base64Writer writer;
    WriteLevel(writer, state.currentLevel);
    WritePosition(writer, state);
    WriteSolution(writer, state.rememberedSolution);
    state.stateBase64 = writer.OutputToString();
    return ToJson(state);
}

StateForDiff DeserializeState(const std::string& text)
{
    auto state = FromJson(text, StateForDiff());
    CheckCounters(state);
    Guarded("DeserializeState", [&] {
        Base64Reader reader(state.stateBase64);
        ReadLevel(reader, state);
        // The position is read against the opening board, so the level has to come first.
        ReadPosition(reader, state.currentLevel.OpeningBoard(), state);
        // Reached once level and position are both read; an exception before this leaves the id to
        // restart from.
        state.levelIdToRestart.reset();
        state.rememberedSolution = ReadSolution(reader);
    });
    return state;
}

}  // namespace lumidor::ring_sort
