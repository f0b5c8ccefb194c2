/*
 * Picks the computer's next step, either by search or at random. ChooseMove draws between the two
 * for each step, so one chain may mix both. The search scores a move by what it captures and
 * crowns, follows a chain through mutual calls of GetMoveScore and GetBestMovesForPlayer, and then
 * subtracts the opponent's best answer. It works on copies of the board, so the position passed in
 * stays as it was.
 */
#include "games/board/draughts/computer_player.h"

#include "collections/list_extensions.h"
#include "foundation/log/log.h"
#include "foundation/log/timed_log.h"
#include "foundation/random_pick.h"

namespace lumidor::draughts {
namespace {

// Pieces there keep the opponent from crowning, so the computer draws again before it moves one.
int HomeRow(Player player)
{
    return FarRow(PlayerMethods::Invert(player));
}

Vec2i RandomPiece(const Position& position, float crowningProbability, Random& random)
{
    auto pieces = position.PiecesEligibleToMove();
    Vec2i choice = GetRandomElement(pieces, random);
    // One more draw, which may hit the home row again. With one piece of four there, its chance
    // falls from 1/4 to 1/16.
    if (choice.y == HomeRow(position.turno)) choice = GetRandomElement(pieces, random);
    for (auto piece : pieces) {
        bool isNearCrown = !position.board[piece].IsKing() && std::abs(piece.y - FarRow(position.turno)) == 1;
        // Each man one step from its crown gets its own draw, and the last success wins. With two
        // such men and a probability of 0.5, the later is picked in 1/2 of the cases, the earlier
        // in 1/4.
        if (random.Value() < crowningProbability && isNearCrown) choice = piece;
    }
    return choice;
}

std::optional<Move> FindCheckersEngineMove(const Position& position, Random& random)
{
    DisposableTimer timer("FindCheckersEngineMove",
                          {.limitForError = 1500, .limitForWarning = 700, .logTimeTakenAsInfo = true});
    return CheckersEngine(position.board).GetGoodMoveForPlayer(position.turno, position.chainPiece, random);
}

}  // namespace

void CheckersEngine::AddMovesForSquare(Vec2i square, std::vector<Move>& moves, bool mustBeJump) const
{
    for (auto target : board_.GetAllTilesThatPieceCanMoveTo(square, !mustBeJump))
        moves.push_back({square, target});
}

std::vector<Move> CheckersEngine::Moves(Player player, std::optional<Vec2i> mustContinueFrom) const
{
    std::vector<Move> moves;
    for (auto piece : mustContinueFrom ? std::vector{*mustContinueFrom} : board_.GetPiecesForPlayer(player))
        AddMovesForSquare(piece, moves, mustContinueFrom.has_value());
    // Targets are found piece by piece, so one piece's capture does not rule out another's steps
    // until this filter.
    if (std::ranges::any_of(moves, &Move::IsJump))
        std::erase_if(moves, [](Move move) { return !move.IsJump(); });
    return moves;
}

int CheckersEngine::GetMoveScore(Move move, bool andFactorInResponse) const
{
    Player player = board_[move.from].pezzoSopra.value().player;
    bool promotion = board_.IsPromotion(move);
    // A man counts 1, a king 2 and a crowning 1 more. These are read from the board before the
    // move, as DoMove changes the copy below.
    int gain = promotion + (move.IsJump() ? 1 + board_[move.GetBoxInMiddle()].IsKing() : 0);

    CheckersEngine after = *this;
    after.board_.DoMove(move);
    if (move.IsJump() && !promotion) {
        auto chain = after.GetBestMovesForPlayer(player, andFactorInResponse, move.to);
        // The chain's score already contains the opponent's reply, so it is not subtracted again.
        // Two jumps over men, answered by the loss of one man, give 1 + (1 - 1) = 1. A crowning
        // ends the chain and skips this.
        if (!chain.empty()) return gain + chain.front().score;
    }
    return gain + after.GetNonMoveScore(player, andFactorInResponse);
}

int CheckersEngine::GetNonMoveScore(Player player, bool andFactorInResponse) const
{
    if (!andFactorInResponse) return 0;
    // Passing false ends the search after this reply, including the reply's own chain. No reply
    // counts 0, like one that wins nothing.
    auto replies = GetBestMovesForPlayer(PlayerMethods::Invert(player), false);
    return replies.empty() ? 0 : -replies.front().score;
}

std::vector<CheckersEngine::MoveWithScore> CheckersEngine::GetBestMovesForPlayer(
    Player player, bool andFactorInResponse, std::optional<Vec2i> mustContinueFrom) const
{
    std::vector<MoveWithScore> choices;
    for (auto move : Moves(player, mustContinueFrom))
        choices.push_back({move, GetMoveScore(move, andFactorInResponse)});
    // Stopping competes with the further jumps. If jumping on wins a man but loses a king, it
    // scores -1, and a stop that loses nothing scores 0 and is preferred.
    if (mustContinueFrom && !board_.takesForced)
        choices.push_back({std::nullopt, GetNonMoveScore(player, andFactorInResponse)});
    if (choices.empty()) return choices;

    int best = MaxElement(choices, &MoveWithScore::score).score;
    std::erase_if(choices, [best](auto& choice) { return choice.score < best; });
    return choices;
}

std::optional<Move> CheckersEngine::GetGoodMoveForPlayer(Player player, std::optional<Vec2i> mustContinueFrom,
                                                         Random& random) const
{
    auto best = GetBestMovesForPlayer(player, true, mustContinueFrom);
    if (best.empty()) {
        Log::Warning("GetGoodMoveForPlayer - no moves found, so returning null");
        return {};
    }
    auto move = GetRandomElement(best, random).move;
    // An empty move means stopping the chain and has no starting square to look at.
    if (move && move->from.y == HomeRow(player)) move = GetRandomElement(best, random).move;
    return move;
}

Move RandomMove(const Position& position, float crowningProbability, Random& random)
{
    Vec2i piece =
        position.chainPiece ? *position.chainPiece : RandomPiece(position, crowningProbability, random);
    // A random move never stops a chain by choice. The piece needs at least one target.
    return {piece, GetRandomElement(position.Targets(piece), random)};
}

std::optional<Move> ChooseMove(const Position& position, Strength strength, Random& random)
{
    if (random.Value() < strength.engineMoveProbability) return FindCheckersEngineMove(position, random);
    return RandomMove(position, strength.crowningProbability, random);
}

}  // namespace lumidor::draughts
