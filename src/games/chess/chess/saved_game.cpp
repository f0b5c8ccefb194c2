/*
 * Writes positions, histories and the free undos as JSON and checks them on the way back. A
 * position is refused if its counters are out of range or its piece counts disagree with the
 * board, and a history is refused if one of its undo positions is. The undo allowance is treated
 * more mildly: its numbers are pulled into range, so it survives odd values.
 */
#include "games/chess/chess/saved_game.h"

#include <algorithm>

#include "foundation/save/base64_record.h"
#include "foundation/save/json.h"
#include "foundation/save/require.h"

namespace lumidor::chess {
namespace {

// Writer and reader must use the same width for the count. Twelve bits hold numbers up to 4095,
// and another width would make histories already saved unreadable.
constexpr int savedUndos = 3, historyCountBits = 12;
constexpr int movesCreditedPerGame = 7;
constexpr int largestCount = 1'000'000;  // of moves or undos; a counter beyond it is damaged

// The field names become the keys of the JSON text, so renaming one breaks saved games.
struct StateHistoryInf {
    std::string stateHistory;
    std::vector<std::string> prevState;
    LUMIDOR_RECORD(stateHistory, prevState)
};

bool IsCount(int number)
{
    return number >= 0 && number <= largestCount;
}

}  // namespace

std::string SerializeState(const Board& board, const MoveRecord& record, int turnsCount)
{
    return ToJson(StateInf{board.ToString(), board.CountOf(White), board.CountOf(Black), turnsCount,
                           record.lastMoveFrom, record.lastMoveTo, record.movesSinceCapturedOrMovedPawn});
}

StateInf DeserializeState(const std::string& text)
{
    auto state = FromJson<StateInf>(text);
    Board board = Board::FromUntrustedFen(state.fenString);
    // The counts could be had from the board; here they serve as a check that the text belongs
    // together.
    Require(state.redPieces == board.CountOf(White) && state.bluePieces == board.CountOf(Black));
    Require(IsCount(state.numMoves) && IsCount(state.movesSinceCapturedOrMovedPawn));
    return state;
}

std::string SerializeStateHistory(const GameHistory& history)
{
    Base64Writer writer;
    writer.Add(history.stateHistory.Count(), historyCountBits);
    for (std::uint64_t hash : history.stateHistory) writer.Add(hash, 64);
    auto& undos = history.prevStateForUndo;
    // The smaller of the two numbers keeps the start inside the deque: of five undos the last
    // three are written, of two both.
    return ToJson(StateHistoryInf{writer.OutputToString(),
                                  {undos.end() - std::min(savedUndos, undos.Count()), undos.end()}});
}

GameHistory DeserializeStateHistory(const std::string& text)
{
    auto saved = FromJson<StateHistoryInf>(text);
    GameHistory history;
    // An empty text stands for an empty history, without even a count to read.
    if (!saved.stateHistory.empty()) {
        Base64Reader reader(saved.stateHistory);
        for (int left = reader.ReadInt(historyCountBits); left > 0; --left)
            history.stateHistory.AddToBack(reader.ReadULong(64));
    }
    for (auto& state : saved.prevState) {
        DeserializeState(state);  // better to fail now than after the undo is paid
        history.prevStateForUndo.AddToBack(state);
    }
    return history;
}

bool OverallProgressStateInf::ConsiderGrantingUndo(const Variants& variants)
{
    // Decided before the counter changes, so the credit for this game helps only the next one.
    // From 0 it stands at 7 and then 14 after two starts. It grows even while an undo remains, so
    // a new one may be due at the first start after that one is spent.
    bool isDue = numUndosRemaining <= 0 && numMovesSinceLastUndoGranted >= variants.UndoGrantThreshold();
    if (isDue)
        *this = {.numUndosRemaining = 1, .numMovesSinceLastUndoGranted = 0};
    else
        numMovesSinceLastUndoGranted += movesCreditedPerGame;
    return isDue;
}

std::string SerializeOverallProgressState(const OverallProgressStateInf& progress)
{
    return ToJson(progress);
}

OverallProgressStateInf DeserializeOverallProgressState(const std::string& text)
{
    auto progress = FromJson<OverallProgressStateInf>(text);
    for (int* count : {&progress.numUndosRemaining, &progress.numMovesSinceLastUndoGranted})
        *count = std::clamp(*count, 0, largestCount);
    return progress;
}

}  // namespace lumidor::chess
