/*
 * Rates a single move of BLUE's for a given roll; higher is better. ScoreMove returns early for a
 * move that gets home or captures, and otherwise adds up safety, danger from red pieces behind,
 * chances to catch those ahead, and progress. The distances come from DistanceToRed, which is
 * asked along both sides' paths, as either path alone misses some neighbours. The flag four
 * switches between the long game and the one where a single piece wins, and changes most weights.
 */
#include "games/race/ludo/move_score.h"

#include <algorithm>

#include "foundation/text/format.h"

namespace lumidor::ludo {
namespace {

using enum Player;

// An index counts a distance only between squares on the same side of where that path has its ends.
constexpr int middleOfPath = 25, endOfRing = 51;
constexpr int nearHome = 6;

// The indexes along a path of RED's pieces that are on their way.
std::vector<int> RedsAlong(const Board& board, Player path)
{
    std::vector<int> indexes;
    for (Piece piece : GetPieces(RED))
        if (Square square = board.SlotOf(piece); square && !square->isFinal())
            indexes.push_back(square->GetIdx(path));
    return indexes;
}

// From the square to the nearest red piece ahead (1) or behind (-1), along a path.
std::optional<int> DistanceToRed(const Board& board, Slot from, Player path, int direction, int boundary)
{
    int index = from.GetIdx(path);
    std::optional<int> nearest;
    for (int red : RedsAlong(board, path)) {
        int distance = (red - index) * direction;
        // A negative index means that the red piece's square is not on this path. Pieces on the
        // other side of the boundary are skipped, as the difference of indexes would not be a true
        // distance.
        if (red < 0 || distance <= 0 || (red < boundary) != (index < boundary)) continue;
        nearest = std::min(distance, nearest.value_or(distance));
    }
    return nearest;
}

float EscapeBonus(const Board& board, Slot from)
{
    int bonus = 0;
    for (auto behind :
         {DistanceToRed(board, from, BLUE, -1, middleOfPath), DistanceToRed(board, from, RED, -1, endOfRing)})
        if (behind && *behind <= 12) bonus = std::max(bonus, *behind <= 6 ? 41 - 3 * *behind : 18 - *behind);
    // The further a piece has come, the more it has to lose: the bonus counts half at index 0 and
    // in full from 9 on.
    return bonus * (std::min(9, from.GetIdx(BLUE)) / 9.f * 0.5f + 0.5f);
}

float ChaseBonus(const Board& board, Slot to)
{
    // Urgent when RED needs just one more piece and BLUE has fewer than two home. It extends the
    // reach by a square and multiplies the bonus: a red piece 3 ahead is worth 18 normally, but 20
    // * 10 + 15 = 215 then.
    int urgency = board.NumFinished(RED) == 3 && board.NumFinished(BLUE) < 2;
    int bonus = 0;
    for (auto ahead :
         {DistanceToRed(board, to, BLUE, 1, endOfRing), DistanceToRed(board, to, RED, 1, middleOfPath)})
        if (ahead && *ahead < urgency + 13)
            bonus = std::max(bonus,
                             *ahead < urgency + 7 ? 2 * (urgency + 7 - *ahead) + 10 : urgency + 15 - *ahead);
    return bonus > 0 && urgency ? bonus * 10 + 15 : bonus;
}

float UnlockBonus(const Board& board, bool four)
{
    int out = piecesPerSide - board.NumLocked(BLUE);
    // When one piece is enough, a second piece out is worth much, a third little, and the first or
    // fourth nothing.
    return four ? 4000 : out == 1 ? 1000 : out == 2 ? 5 : 0;
}

float PenaltyForLeavingSafety(const Board& board, Slot from, bool four)
{
    float penalty = from.GetIdx(BLUE) > 9 ? (four ? 100 : 11) : (four ? 50 : 8);
    // Counted before the move, so two blue pieces mean that one remains behind on the square.
    bool oneStays = std::ranges::count(board.PiecesOn(from), BLUE, &Piece::player) >= 2;
    return oneStays ? penalty * 0.7f : penalty;
}

bool PassesRed(const Board& board, int oldIdx, int newIdx)
{
    // A red piece on the starting square counts as passed, one on the target square does not.
    return std::ranges::any_of(RedsAlong(board, BLUE),
                               [&](int red) { return red >= oldIdx && red < newIdx; });
}

}  // namespace

std::string MoveInf::ToString(const Board& board) const
{
    return Format("[p:{0}, v:{1}, w:{2}, t:{3}]", board.ToString(piece, false), value, isWinning, isTaking);
}

MoveInf ScoreMove(const Round& round, Piece piece, int roll, bool four)
{
    auto& board = round.board;
    Square from = board.SlotOf(piece);
    // The piece must be able to move by this roll, or there is no slot to take.
    Slot to = board.GetSlotAfterMove(piece, roll).value();
    float value = from ? 0 : UnlockBonus(board, four);
    // In the long game a capture (5000) beats unlocking (4000), which beats getting home (3000).
    // In the short one getting home, at 10000, comes first.
    if (to.isFinal()) return {piece, value + (four ? 3000 : 10000), true};
    if (!board.GetKilledPiece(piece, roll).empty()) return {piece, value + 5000, false, true};

    int oldIdx = GetSlotIdx(from, BLUE), newIdx = to.GetIdx(BLUE);
    bool isNearHome = pathLength - oldIdx <= nearHome;
    if (to.isSafePlace()) value += four ? 200 : 20;
    if (from && from->isSafePlace()) value -= PenaltyForLeavingSafety(board, *from, four);
    if (four && from && !isNearHome && !to.isSafePlace()) value += EscapeBonus(board, *from);
    if (four && newIdx < endOfRing) value += ChaseBonus(board, to);
    // Close to home a lone piece is held back by 100, while one that shares its square is urged
    // on.
    if (isNearHome) value += board.PiecesOn(*from).size() == 1 ? -100 : four ? 50 : 300;
    // Overtaking a red piece puts BLUE in front of it, which costs 250, or just 20 on a six that
    // is not at least the second in a row.
    if (four && from && PassesRed(board, oldIdx, newIdx))
        value -= roll == six && round.sequenceOf6 <= 1 ? 20 : 250;
    // Progress adds at most a few dozen points, so it mainly decides between moves that are
    // otherwise alike.
    return {piece, value + newIdx};
}

}  // namespace lumidor::ludo
