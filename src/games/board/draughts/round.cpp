/*
 * Runs a game from turn to turn and keeps the history that undo and draw claims rely on. MovePiece
 * applies a move, then either leaves the piece in a chain or calls EndTurn, which names the winner
 * or passes the turn and lets BeginTurn record the new position. The record is a board hash for
 * each turn and a text snapshot for RED's turns. Undo and Restored rebuild it and finish with
 * BeginTurn, which adds the entries of the current position again.
 */
#include "games/board/draughts/round.h"

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "foundation/save/base64_record.h"
#include "foundation/save/json.h"
#include "foundation/save/require.h"

namespace lumidor::draughts {
namespace {

constexpr int mostHashes = 101, mostSnapshots = 12, savedSnapshots = 3;
constexpr int countBits = 12, hashBits = 64;
constexpr int repetitionsForDraw = 3;

// The field names are the keys of the saved JSON, so renaming one would break games already saved.
struct StateInf {
    std::string stateHistory;
    std::optional<std::vector<std::string>> prevState;
    LUMIDOR_RECORD(stateHistory, prevState)
};

}  // namespace

Round::Round(Position start) : position_(std::move(start))
{
    BeginTurn();
}

void Round::BeginTurn()
{
    if (stateHistory_.Count() >= mostHashes) stateHistory_.pop_front();
    auto hash = position_.board.GetBoardHash();
    if (stateHistory_.empty() || Enforce::NotEqual(hash, stateHistory_.back())) stateHistory_.push_back(hash);

    // Undo leads back to starts of RED's turns, so just those are kept; a restored game that
    // stands in a chain is not at such a start.
    if (position_.turno != Player::RED || position_.chainPiece) return;
    if (prevStateForUndo_.Count() >= mostSnapshots) prevStateForUndo_.pop_front();
    prevStateForUndo_.push_back(SerializeState(position_));
}

MoveResult Round::MovePiece(Move move)
{
    auto& board = position_.board;
    // This and IsPromotion need the board as it is before DoMove changes it.
    bool isProgress = move.IsJump() || !board[move.from].IsKing();
    auto& counter = position_.movesSinceCapturedOrMovedNonKing;
    counter = isProgress ? 0 : counter + 1;

    MoveResult result{.move = move, .promoted = board.IsPromotion(move)};
    board.DoMove(move);
    result.chainGoesOn = move.IsJump() && !result.promoted && board.CanTakeSomething(move.to);
    if (result.chainGoesOn)
        position_.chainPiece = move.to;
    else
        EndTurn();
    return result;
}

void Round::EndTurn()
{
    position_.chainPiece.reset();
    Player next = PlayerMethods::Invert(position_.turno);
    // Covers a side with no pieces as well as one that is blocked. The turn then stays with the
    // winner.
    if (position_.board.PiecesEligibleToMove(next).empty()) {
        winner_ = position_.turno;
        return;
    }
    position_.turno = next;
    ++position_.turnNumber;
    BeginTurn();
}

bool Round::ShouldOfferDraw(int drawMovesThreshold) const
{
    DisposableTimer timer("ShouldOfferDraw()");
    bool repeats = stateHistory_.Count() > repetitionsForDraw &&
                   std::ranges::count(stateHistory_, stateHistory_.back()) >= repetitionsForDraw;
    return repeats || position_.movesSinceCapturedOrMovedNonKing > drawMovesThreshold;
}

bool Round::NoMovesToUndo() const
{
    // Outside a chain the last snapshot is the current position itself, so going back takes a
    // second one.
    return prevStateForUndo_.Count() < (position_.chainPiece ? 1 : 2);
}

void Round::Undo()
{
    if (!Enforce::False(NoMovesToUndo())) return;
    if (!position_.chainPiece) prevStateForUndo_.pop_back();
    position_ = DeserializeState(prevStateForUndo_.RemoveFromBack(), position_.board.takesForced);
    // For a whole round these are the hashes of this turn, of BLUE's and of RED's before it;
    // BeginTurn puts the last of them back.
    for (int turn = 0; turn < 3 && !stateHistory_.empty(); ++turn) stateHistory_.pop_back();
    BeginTurn();
}

// Leaves out what BeginTurn adds again when the game is resumed.
std::string Round::SerializeStateHistory() const
{
    Base64Writer hashes;
    int count = std::max(0, stateHistory_.Count() - 1);
    hashes.Add(count, countBits);
    for (int i = 0; i < count; ++i) hashes.Add(stateHistory_[i], hashBits);

    bool hasOwnSnapshot = position_.turno == Player::RED && !position_.chainPiece;
    // With RED to move and five snapshots, end is 4 and the loop saves indices 1 to 3, leaving out
    // index 4, the current position. In a chain the last one is the start of this turn and is
    // saved too.
    int end = prevStateForUndo_.Count() - hasOwnSnapshot;
    std::vector<std::string> snapshots;
    for (int i = std::max(0, end - savedSnapshots); i < end; ++i) snapshots.push_back(prevStateForUndo_[i]);
    return ToJson(StateInf{hashes.OutputToString(), snapshots});
}

void Round::DeserializeStateHistory(const std::string& text)
{
    auto saved = FromJson<StateInf>(text);
    if (!saved.stateHistory.empty()) {
        Base64Reader hashes(saved.stateHistory);
        for (int left = hashes.ReadInt(countBits); left > 0; --left)
            stateHistory_.push_back(hashes.ReadULong(hashBits));
    }
    for (auto& text : saved.prevState.value_or(std::vector<std::string>())) {
        auto snapshot = DeserializeState(text, position_.board.takesForced);
        Require(snapshot.turno == Player::RED && !snapshot.chainPiece,
                "An undo snapshot is not the start of RED's turn");
        prevStateForUndo_.push_back(text);
    }
}

Round Round::Restored(Position position, const std::string& history)
{
    Round round(std::move(position));
    // The constructor has already recorded this position. Its entries must go, because the older
    // ones belong in front of them.
    round.stateHistory_.clear();
    round.prevStateForUndo_.clear();
    round.DeserializeStateHistory(history);
    round.BeginTurn();
    return round;
}

}  // namespace lumidor::draughts
