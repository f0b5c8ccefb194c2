/*
 * Searches the placements of a hand and turns the counts into scores. A hand of three runs through
 * six orders; each first placement leads to a search of the other two, whose last step is looked
 * up in a cache by board. Counters for emptied boards and fits run across the whole search, so
 * ClearCandidatesCache() must come first. For a hint the same search also collects first
 * placements, which are then scored one by one; for a deal it returns only the sums.
 */
#include "games/blocks/block_burst/search/placement_search.h"

#include <algorithm>
#include <cmath>

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/random_pick.h"
#include "games/blocks/block_burst/search/debug_text.h"

namespace lumidor::block_burst {
namespace {

// Equal blocks are not merged: a hand with two of them still counts both of their orders.
constexpr int orderings[6][3] = {{0, 1, 2}, {0, 2, 1}, {1, 0, 2}, {1, 2, 0}, {2, 0, 1}, {2, 1, 0}};
constexpr int plentyOfFits = 20000;  // beyond them, only placements that touch something are tried
constexpr float alwaysStuck = 100;

// The clears are those counted since just before this placement, its own included: 2 before and 5
// now give 3. Place 19 is x 3, y 2.
Move MoveOf(const Placement& first, const ResultInf& rest, int totalClears)
{
    return {first.after,
            &first.block,
            {first.place % boardSize, first.place / boardSize},
            {.NumLines = first.lines + rest.NumLines,
             .NumFits = rest.NumFits,
             .NumLinesFirstMove = first.lines,
             .TotalClears = totalClears - first.clearsBefore,
             .MaxLines = first.lines + rest.MaxLines,
             .AvStuck = {rest.AvStuck, 1}}};
}

template<class Result>
void AddFits(Result& sum, int firstLines, const ResultInf& rest)
{
    // The first block's lines count once, not once per fit. If it clears 1 and the rest has 10
    // fits, 4 lines and at most 2, the sums grow by 10 fits and 5 lines, and the maximum is at
    // least 3.
    sum.NumFits += rest.NumFits;
    sum.NumLines += firstLines + rest.NumLines;
    sum.MaxLines = std::max(sum.MaxLines, firstLines + rest.MaxLines);
}

// Of a hand that fits.
void CheckResult(const CandidatesResultInf& candidate)
{
    auto& result = candidate.resultInf;
    if (result.NumLines < 1)
        Enforce::Equal(result.MaxLines, 0);
    else if (result.MaxLines < 1)
        Log::Warning(
            Format("ScoreCandidate() - NumLines > 0, but MaxLines 0 (can happen correctly I guess if "
                   "all lines lead to stuck) - cand:{0}",
                   ToString(candidate)));
    Enforce::LessThan(result.AvStuck.GetAverage(), alwaysStuck);
    Enforce::GreaterThanOrEqual(result.AvStuck.GetAverage(), 0.f);
}

// A hint prefers the move that leaves the board empty and tidy.
float ScoreMove(const Move& move, bool extraSmart)
{
    Board after = move.resultantBoard;
    CandidatesResultInf candidate{.resultInf = move.resultInf};
    ScoreCandidate(candidate, true);
    Enforce::GreaterThan(candidate.score, -1.f, [after] { return Format("board:\n{0}", after.ToString()); });
    // 20 occupied squares and 2 empty regions make a clutter of 4, which divides the plain score
    // by 1.33. The smart score is divided by 1.31, and by another 1.5 at a messiness of 20.
    float clutter = float(after.NumSet()) / 10 + float(after.CountEmptyRegions());
    if (!extraSmart) return candidate.score / (clutter / 12 + 1);
    return candidate.score / (clutter / 13 + 1) / (float(after.CountMessiness()) / 40 + 1);
}

}  // namespace

ResultInfExt& ResultInfExt::operator+=(const ResultInfExt& other)
{
    NumLines += other.NumLines;
    NumFits += other.NumFits;
    NumLinesFirstMove += other.NumLinesFirstMove;
    NumLinesLeadingToStuck += other.NumLinesLeadingToStuck;
    // The clears are counted over the whole search, so parts can't be added up;
    // EvaluateOrderings() sets the total at the end.
    TotalClears = 0;
    MaxLines = std::max(MaxLines, other.MaxLines);
    AvStuck.Add(other.AvStuck);
    return *this;
}

void ScoreCandidate(CandidatesResultInf& candidate, bool doingHint)
{
    if (!candidate.Fits()) return;
    CheckResult(candidate);
    auto& result = candidate.resultInf;
    // Powers below 1 make further lines and fits count for less. 1 line and 16 fits score 4000 + 8
    // = 4008; a placement that empties the board makes that 21012.
    float score = 4000 * std::pow(float(result.NumLines), 0.75f) +
                  std::pow(float(std::min(result.NumFits, plentyOfFits)), 0.75f);
    if (result.TotalClears >= 1) score = (score + 10000) * 1.5f;
    candidate.scorePreLinesFirstMoveAdj = score;

    if (float n = float(result.NumLinesFirstMove); n >= 1) {
        if (doingHint)
            score = std::pow(0.025f * n + 1.15f, 0.3f) * (score + 1000 * std::pow(n, 0.35f) + 2000);
        else
            score = std::pow(0.05f * n + 1.3f, 0.3f) * (score + 2000 * std::pow(n, 0.35f) + 4000);
    }
    candidate.scorePreMaxLinesAdj = score;

    // The bonus grows with the most lines one way can clear: for 2, the score gains 40000 and is
    // multiplied by 1.5625.
    if (float most = float(result.MaxLines); result.NumLines >= 1 && most >= 1)
        score = std::pow(1.25f, most) * (score + 20000 * most);
    candidate.scorePreStuckAdj = score;

    // Divides by 1 when no first placement gets stuck, by about 2.5 at 50 percent and by nearly 6
    // close to 100.
    score /= 5 * std::pow(result.AvStuck.GetAverage() / alwaysStuck, 1.75f) + 1;
    candidate.scorePreLLSAdj = score;
    // A single first placement that clears lines but leaves no room halves the score and caps it
    // at 1000.
    candidate.score = result.NumLinesLeadingToStuck >= 1 ? std::min(score / 2, 1000.f) : score;
}

void PlacementSearch::ClearCandidatesCache(int recordMovesOf)
{
    // A new number frees all cache entries without touching them. It must grow before the first
    // lookup, because untouched entries carry 0 and would otherwise pass for used ones.
    ++search_;
    recordMovesOf_ = recordMovesOf;
    bestMoveChoices_.clear();
    totalNumFits_ = totalClears_ = numCacheHits = numRejNoTouch = 0;
}

// The board's entry, or the free one where it belongs.
PlacementSearch::MoveInf& PlacementSearch::CacheEntry(Board board)
{
    constexpr std::uint64_t goldenRatio = 0x9E3779B97F4A7C15;
    auto at = (board.value ^ board.value >> 29) * goldenRatio >> (64 - cacheBits);
    // Probes onward from the hashed slot, wrapping at the end. The loop ends because a search
    // stores at most 24576 boards in 32768 slots.
    while (prevTried_[at].search == search_ && prevTried_[at].board != board.value)
        at = (at + 1) % (1 << cacheBits);
    return prevTried_[at];
}

// At a place where the block fits. Nothing when a large search skips the place because it touches no square.
inline std::optional<Placement> PlacementSearch::TryPlace(Board board, const Block& block, int place)
{
    // Only searches of three blocks raise `totalNumFits_`, so smaller hands are never thinned.
    if (totalNumFits_ > plentyOfFits && (board.value & block.SurroundingsAt(place)) == 0) {
        ++numRejNoTouch;
        return {};
    }
    Board after{board.value | block.SquaresAt(place)};
    // `clearsBefore` is read before this placement is counted, so that MoveOf() can include it.
    int lines = after.ClearFullLines(), clearsBefore = totalClears_;
    totalClears_ += after.Empty();
    return Placement{block, place, after, lines, clearsBefore};
}

// Row by row from the top.
template<class Visit>
void PlacementSearch::ForEachPlacement(Board board, const Block& block, Visit visit)
{
    // `places & places - 1` drops the lowest bit, the one just handled.
    for (auto places = block.PlacesOn(board); places != 0; places &= places - 1)
        if (auto placement = TryPlace(board, block, std::countr_zero(places))) visit(*placement);
}

// The last block need never touch anything.
ResultInf PlacementSearch::EvaluateCandidates(Board board, const Block& b1)
{
    ResultInf result;
    for (auto places = b1.PlacesOn(board); places != 0; places &= places - 1) {
        Board after{board.value | b1.SquaresAt(std::countr_zero(places))};
        int lines = after.ClearFullLines();
        ++result.NumFits;
        // Without a cleared line the block itself is still there, so the board can't be empty.
        if (lines == 0) continue;
        result.NumLines += lines;
        result.MaxLines = std::max(result.MaxLines, lines);
        totalClears_ += after.Empty();
    }
    return result;
}

ResultInf PlacementSearch::EvaluateCandidates(Board board, const Block& b1, const Block& b2)
{
    ResultInf result;
    AvFloat stuck;
    ForEachPlacement(board, b1, [&](const Placement& first) {
        // The reference stays valid during the nested search, which neither uses the cache nor
        // resizes it.
        auto& entry = CacheEntry(first.after);
        bool isNew = entry.search != search_;
        numCacheHits += !isNew;
        if (isNew) {
            auto last = EvaluateCandidates(first.after, b2);
            entry = {first.after.value, search_, std::uint16_t(last.NumLines), std::uint8_t(last.NumFits),
                     std::uint8_t(last.MaxLines)};
        }
        ResultInf rest{entry.NumLines, entry.NumFits, entry.MaxLines, entry.NumFits == 0 ? alwaysStuck : 0};
        // Each first placement counts 100 when the second block has no room and 0 otherwise: 1
        // stuck out of 4 gives 25.
        stuck.Add(rest.AvStuck);
        if (rest.NumFits == 0) return;
        AddFits(result, first.lines, rest);
        // This also runs inside searches of three, which must not record here. A board seen before
        // adds no move, so the second order of two equal blocks adds none.
        if (isNew && recordMovesOf_ == 2) bestMoveChoices_.push_back(MoveOf(first, rest, totalClears_));
    });
    // A first block without any place counts as fully stuck.
    result.AvStuck = stuck.n == 0 ? alwaysStuck : stuck.GetAverage();
    return result;
}

ResultInfExt PlacementSearch::EvaluateCandidates(Board board, const Block& b1, const Block& b2,
                                                 const Block& b3)
{
    ResultInfExt result;
    ForEachPlacement(board, b1, [&](const Placement& first) {
        auto rest = EvaluateCandidates(first.after, b2, b3);
        result.AvStuck.Add(rest.AvStuck);
        // Such a placement adds to the stuck average, but its lines and fits stay out of the sums.
        if (rest.NumFits == 0) {
            result.NumLinesLeadingToStuck += first.lines > 0;
            return;
        }
        AddFits(result, first.lines, rest);
        result.NumLinesFirstMove += first.lines > 0;
        // Added after the nested search, so thinning can begin only with the next first placement.
        totalNumFits_ += rest.NumFits;
        if (recordMovesOf_ == 3) bestMoveChoices_.push_back(MoveOf(first, rest, totalClears_));
    });
    return result;
}

ResultInfExt PlacementSearch::EvaluateOrderings(Board board, Blocks hand)
{
    ResultInfExt sum;
    for (auto [a, b, c] : orderings) sum += EvaluateCandidates(board, *hand[a], *hand[b], *hand[c]);
    sum.TotalClears = totalClears_;
    return sum;
}

ResultInfExt PlacementSearch::EvaluateCandidates(Board board, Blocks hand)
{
    // 0 matches no hand size, so judging a deal collects no moves.
    ClearCandidatesCache(0);
    return EvaluateOrderings(board, hand);
}

void PlacementSearch::EvaluateCandidatesForHint(Board board, const Block& b1)
{
    ForEachPlacement(board, b1, [&](const Placement& only) {
        // One fit is set by hand, because ScoreCandidate() leaves a candidate without fits
        // unscored.
        bestMoveChoices_.push_back(MoveOf(only, {.NumFits = 1}, totalClears_));
    });
}

std::optional<Move> PlacementSearch::GetBestMoveChoice(Board board, Blocks hand, SeededRandom& rand,
                                                       bool extraSmart)
{
    // The size decides which overload records moves, so that they are always first placements of
    // the whole hand.
    ClearCandidatesCache(int(hand.size()));
    if (hand.size() == 3) {
        EvaluateOrderings(board, hand);
    } else if (hand.size() == 2) {
        // Both orders share one search number, so the second finds the boards cached by the first.
        EvaluateCandidates(board, *hand[0], *hand[1]);
        EvaluateCandidates(board, *hand[1], *hand[0]);
    } else if (Enforce::Equal(hand.size(), 1)) {
        EvaluateCandidatesForHint(board, *hand[0]);
    }

    Shuffle(bestMoveChoices_, rand);
    std::optional<Move> best;
    float bestScore = -1;
    for (auto& move : bestMoveChoices_) {
        float score = ScoreMove(move, extraSmart);
        // Of equal scores the first one stays, so the shuffle decides between them.
        if (score <= bestScore) continue;
        bestScore = score;
        best = move;
    }
    return best;
}

}  // namespace lumidor::block_burst
