/*
 * Builds the refutation of a mistake move by move and gives it up as soon as the player has a
 * second good choice. A shallow search first decides between two ways: a forced mate, or a gain of
 * material that outlasts the opponent's reply. Both append the player's move and then the best
 * reply, and return a line that ends with a player's move. The boards aren't stored but replayed
 * from the start.
 */
#include "games/chess/chess_puzzles/making/solution.h"

#include <algorithm>

#include "foundation/text/texts.h"
#include "games/chess/shared/engine/evaluation.h"

namespace lumidor::chess_puzzles {
namespace {

constexpr int longestMate = 3, longestLine = 4;
// Beside a win, the second best move is at least so much worse, and no better than so much.
constexpr int clearMargin = 215, bestAlternative = 125;
// Beside a mate, nothing else wins this easily.
constexpr int easyWin = 450;
constexpr int leastGain = 170;  // a rook for a bishop

// A piece ahead wins only with pawns to promote, or with much more than a piece.
bool CanConvert(const Board& board, int side)
{
    return board.CountOf(side, Pawn) >= 3 || Evaluation2::MaterialBalance(board, side) >= 480;
}

std::optional<Line> FindMate(Analyser& analyser, Line line, int depth)
{
    for (int left = longestMate; left > 0; --left) {
        Board board = line.End();
        auto [move, score] = analyser.Best(board, depth);
        int distance = MateDistance(score);
        if (distance == 0 || distance > left) return {};
        left = distance;
        // Asked at the first move only, and not for a mate in one.
        if (line.moves.size() == 1 && left > 1 && analyser.AnotherMoveReaches(board, move, easyWin, depth))
            return {};
        line.moves.push_back(move);
        if (left == 1) return line;  // the game accepts any mate

        // The chosen move must be the only one that mates in time. For a mate in 3 this is checked
        // with left at 3, then 2.
        for (MoveCode other : board.GenerateLegalMoves())
            if (MatesWithin(board, other, left) != (other == move)) return {};
        line.moves.push_back(analyser.Best(line.End(), depth - 1).move);
    }
    return {};
}

std::optional<Line> FindGain(Analyser& analyser, Line line, int depth)
{
    int side = -line.start.sideToMove;
    // Taking back what the mistake took gains nothing.
    int enough = std::max(Evaluation2::MaterialBalance(line.start, side), -70) + leastGain;
    while (line.PlayerMoves() < longestLine) {
        Board board = line.End();
        if (analyser.AnotherMoveReaches(board, analyser.Best(board, 3).move, winningScore, 3))
            return {};  // quickly
        auto [move, score] = analyser.Best(board, depth);
        if (score < winningScore || MateDistance(score)) return {};
        // With a score of 240 no other move may reach 25; from 340 upwards the limit stays at 125.
        if (analyser.AnotherMoveReaches(board, move, std::min(score - clearMargin, bestAlternative), depth))
            return {};
        line.moves.push_back(move);

        Board after = line.End();
        MoveCode reply = analyser.Best(after, depth - 1).move;
        if (reply == InvalidMove) return {};
        // Material is counted after the reply, so that an immediate recapture shows. The reply
        // joins the line only if play goes on.
        Board settled = after.After(reply);
        if ((IsCapture(move) || IsPromo(move)) && Evaluation2::MaterialBalance(settled, side) >= enough)
            return CanConvert(settled, side) ? std::optional(line) : std::nullopt;
        line.moves.push_back(reply);
    }
    return {};
}

}  // namespace

Board Line::Before(int move) const
{
    Board board = start;
    for (int i = 0; i < move; ++i) board.MakeMove(moves[i]);
    return board;
}

std::string Line::ToString() const
{
    std::string text = start.ToString() + ";";
    for (MoveCode move : moves) text += ConvertMoveToAlgebraicNotation(move) + " ";
    return Trimmed(text);
}

Line Line::Parse(std::string_view text)
{
    auto parts = Split(text, ';');
    Line line{Board(parts.at(0))};
    // A move is encoded on the board it is played from, so the earlier ones must be in the line
    // already.
    for (auto& move : Split(parts.at(1), ' ')) line.moves.push_back(line.End().EncodeMove(move));
    return line;
}

std::optional<Line> FindSolution(Analyser& analyser, const Board& board, MoveCode mistake, int depth)
{
    Line line{board, {mistake}};
    // A distance of 0 means that no mate was seen, and leads to the search for a gain.
    int distance = MateDistance(analyser.Best(line.End(), 4).score);
    if (distance > longestMate) return {};
    return distance ? FindMate(analyser, line, distance == 1 ? 1 : std::min(depth, 6))
                    : FindGain(analyser, line, depth);
}

}  // namespace lumidor::chess_puzzles
