/*
 * Rates reversi positions for the computer's searches. A search steps from state to state with
 * MakeBotMove, which copies the board, and rates a position with one of two evaluations. The
 * simple one looks at corners, brackets and open discs; the full one adds up weighted terms from a
 * table chosen by the number of discs. Scores are from the view of the player passed in, so a
 * higher one is better for that player.
 */
#include "games/board/reversi/ai_game_state.h"

#include <algorithm>

namespace lumidor::reversi {
namespace {

// The upper left quarter of a table of weights; the other three mirror it.
using Quarter = int[4][4];

// The factors by which EvaluateScore multiplies its terms in one phase. `squares` is added per
// disc, while `frontier` is added or subtracted once for the whole board.
struct PhaseWeights {
    Quarter squares;
    int moves, edges, discs, stable, parity, frontier;
};

// Indexed by GamePhase, so the rows must stay in the order of that enum.
constexpr PhaseWeights byPhase[] = {
    {{{120, -20, 20, 10}, {-20, -40, -5, -5}, {20, -5, 15, 3}, {10, -5, 3, 3}}, 2, 2, 0, 0, 2, 10},
    {{{120, -20, 20, 10}, {-20, -40, -5, -5}, {20, -5, 30, 10}, {10, -5, 10, 5}}, 2, 3, 1, 4, 4, 8},
    {{{150, -25, 25, 15}, {-25, -50, -10, -10}, {25, -10, 40, 20}, {15, -10, 20, 10}}, 3, 5, 2, 6, 6, 5},
    {{{200, -30, 30, 20}, {-30, -60, -15, -15}, {30, -15, 50, 25}, {20, -15, 25, 15}}, 0, 4, 8, 6, 8, 2},
};
constexpr Quarter plainWeights = {{100, -20, 20, 5}, {-20, -30, -5, -5}, {20, -5, 15, 3}, {5, -5, 3, 3}};

// Folds the board onto its upper left quarter: row 6, column 1 becomes [1][1], which is -30 in
// plainWeights.
int Mirrored(const Quarter& weights, Position pos)
{
    return weights[std::min(pos.Row, Rows - 1 - pos.Row)][std::min(pos.Col, Cols - 1 - pos.Col)];
}

// Two corners are rated apart from their mirror images.
int EvaluateBoardScore(GamePhase phase, Position pos)
{
    if (phase == GamePhase::Opening && pos == Position{0, 7}) return 100;
    if (phase == GamePhase::Middle && pos == Position{0, 0}) return 180;
    return Mirrored(byPhase[int(phase)].squares, pos);
}

// Only who has more open discs matters, not by how many: in the opening it is -10 for the longer
// frontier and otherwise, a tie included, 10.
int EvaluateFrontierScore(GamePhase phase, bool hasLongerFrontier)
{
    return byPhase[int(phase)].frontier * (hasLongerFrontier ? -1 : 1);
}

bool IsCorner(Position pos)
{
    return (pos.Row == 0 || pos.Row == Rows - 1) && (pos.Col == 0 || pos.Col == Cols - 1);
}

bool IsFrontier(const Squares& board, Position pos)
{
    // At the edge `pos + step` lies off the board, so this relies on Holds being false there.
    for (auto step : Directions)
        if (board.Holds(pos + step, ReversiPlayer::None)) return true;
    return false;
}

// No disc of the other side lies in it.
bool IsRowStable(const Squares& board, int row, ReversiPlayer player)
{
    // Empty squares don't break it: a row with one disc of the player and seven gaps passes.
    for (int col = 0; col < Cols; ++col)
        if (board[{row, col}] == Opponent(player)) return false;
    return true;
}

bool IsColStable(const Squares& board, int col, ReversiPlayer player)
{
    for (int row = 0; row < Rows; ++row)
        if (board[{row, col}] == Opponent(player)) return false;
    return true;
}

bool IsStableDisc(const Squares& board, Position pos)
{
    // `pos` must hold a disc, whose owner is the side tested. EvaluateScore skips empty squares
    // before it asks.
    return IsRowStable(board, pos.Row, board[pos]) && IsColStable(board, pos.Col, board[pos]);
}

// Counts the empty squares that connect to `pos`, and fills them.
int GetRegionSize(Squares& board, Position pos)
{
    if (!board.Holds(pos, ReversiPlayer::None)) return 0;
    // Marks the square as visited before the recursion, which would otherwise run back and forth
    // between neighbours forever. The colour has no meaning here.
    board[pos] = ReversiPlayer::Black;
    int size = 1;
    for (Position step : {Position{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) size += GetRegionSize(board, pos + step);
    return size;
}

// Each square of an odd empty region counts for, every other square against.
int Parity(Squares board)
{
    // The board is a copy because the count fills it, so each region is counted once, from its
    // first square. With regions of 5 and 4 squares the result is 10 * (5 - 59) = -540.
    int inOddRegions = 0;
    for (auto pos : allSquares)
        if (int size = GetRegionSize(board, pos); size % 2) inOddRegions += size;
    return 10 * (inOddRegions - (Rows * Cols - inOddRegions));
}

// Opposite edges count once for each row or column.
int CountEdges(const Squares& board, ReversiPlayer player)
{
    // One index serves rows and columns, which needs a square board. A corner disc alone gives 2,
    // since it lies on two edges; the most is 16.
    int edges = 0;
    for (int i = 0; i < Rows; ++i) {
        edges += board[{0, i}] == player || board[{Rows - 1, i}] == player;
        edges += board[{i, 0}] == player || board[{i, Cols - 1}] == player;
    }
    return edges;
}

// 1 for the player's own disc, -1 for the other side's.
int Sign(ReversiPlayer owner, ReversiPlayer player)
{
    return owner == player ? 1 : -1;
}

}  // namespace

int BoardPositionScore(Position pos)
{
    return Mirrored(plainWeights, pos);
}

// One side without moves is not enough, as the other may still play.
bool AIGameState::IsGameOver() const
{
    return !Board.HaveValidMoves(CurrentPlayer) && !Board.HaveValidMoves(Opponent(CurrentPlayer));
}

AIGameState AIGameState::MakeBotMove(Position pos) const
{
    AIGameState after{Board, Opponent(CurrentPlayer)};
    // CurrentPlayer is the mover here, while `after` already has the turn of the other side.
    after.Board.Place(pos, CurrentPlayer);
    return after;
}

GamePhase AIGameState::CurrentGamePhase() const
{
    // The limits belong to the earlier phase: 20 discs are still Opening, and 12 empty squares
    // mean 52 discs, so Finishing.
    int discs = Rows * Cols - Board.DiscCount(ReversiPlayer::None);
    if (discs <= 20) return GamePhase::Opening;
    if (discs <= 40) return GamePhase::Middle;
    return discs <= 50 ? GamePhase::Ending : GamePhase::Finishing;
}

int AIGameState::SimpleEvaluateScore(ReversiPlayer player) const
{
    int discs = 0, position = 0;
    bool anyBracket = false;
    for (auto pos : allSquares) {
        ReversiPlayer owner = Board[pos];
        if (owner == ReversiPlayer::None) continue;
        bool brackets = Board.OutflanksAny(pos, owner);
        anyBracket |= brackets;
        discs += Sign(owner, player);
        // A corner that brackets and touches an empty square is worth 16 + 2 - 1 = 17.
        position += Sign(owner, player) * (16 * IsCorner(pos) + 2 * brackets - IsFrontier(Board, pos));
    }
    // When no disc of either side brackets, the position is dropped and only the disc lead counts:
    // three more discs give 60.
    return anyBracket ? position : 20 * discs;
}

int AIGameState::EvaluateScore(ReversiPlayer player) const
{
    GamePhase phase = CurrentGamePhase();
    auto& weights = byPhase[int(phase)];
    int score = 0, frontier = 0;
    for (auto pos : allSquares) {
        if (Board[pos] == ReversiPlayer::None) continue;
        // `stable` runs from 0 to 2, as a corner adds one of its own. A corner with 2 in the
        // Ending phase gives 150 + 2 + 6 * 2 = 164.
        int sign = Sign(Board[pos], player), stable = IsStableDisc(Board, pos) + IsCorner(pos);
        score += sign * (EvaluateBoardScore(phase, pos) + weights.discs + weights.stable * stable);
        frontier += sign * IsFrontier(Board, pos);
    }
    // The other side's share is subtracted: in Middle, 5 moves against 8 add 2 * (5 - 8) = -6.
    for (auto side : {player, Opponent(player)})
        score += Sign(side, player) *
                 (weights.moves * int(GetValidMoves(side).size()) + weights.edges * CountEdges(Board, side));
    return score + weights.parity * Parity(Board) + EvaluateFrontierScore(phase, frontier > 0);
}

}  // namespace lumidor::reversi
