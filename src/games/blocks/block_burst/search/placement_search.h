// Judges a hand by trying every placement of its blocks in every order.
//
// The dealer's odds depend on these exact counts, so the order of evaluation must stay: both the cache
// and the thinning of large searches depend on it.
#pragma once
#include <optional>
#include <span>

#include "foundation/seeded_random.h"
#include "foundation/statistics.h"
#include "games/blocks/block_burst/search/shapes.h"

namespace lumidor::block_burst {

// Of one or two blocks. A fit is one way to place them all.
struct ResultInf {
    int NumLines = 0, NumFits = 0, MaxLines = 0;
    float AvStuck = 0;  // percent
};

struct ResultInfExt {
    int NumLines = 0, NumFits = 0;
    int NumLinesFirstMove = 0;       // first placements that clear and leave room for the rest
    int NumLinesLeadingToStuck = 0;  // those that clear and don't
    int TotalClears = 0;             // placements that empty the board
    int MaxLines = 0;
    AvFloat AvStuck;

    ResultInfExt& operator+=(const ResultInfExt& other);
};

// A block on a board, after the full lines were cleared.
struct Placement {
    const Block& block;
    int place;
    Board after;
    int lines;
    int clearsBefore;  // the search's count of emptied boards
};

// A first placement, with what can follow it.
struct Move {
    Board resultantBoard;
    const Block* block;
    Vec2i pos;  // of its top left corner
    ResultInfExt resultInf;
};

// A hand with its evaluation.
struct CandidatesResultInf {
    std::vector<const Block*> blocks;
    ResultInfExt resultInf;
    float score = 0;
    // The score after each step, for tuning; -1 when the hand doesn't fit.
    float scorePreLinesFirstMoveAdj = -1, scorePreMaxLinesAdj = -1, scorePreStuckAdj = -1,
          scorePreLLSAdj = -1;

    bool Fits() const { return resultInf.NumFits > 0; }
};

void ScoreCandidate(CandidatesResultInf& candidate, bool doingHint);  // one that has no score yet

class PlacementSearch {
public:
    using Blocks = std::span<const Block* const>;

    int numCacheHits = 0, numRejNoTouch = 0;  // of the last search

    ResultInfExt EvaluateCandidates(Board board, Blocks hand);  // of three
    // Of one to three blocks. Nothing when they can't all be placed; `rand` decides between equals.
    std::optional<Move> GetBestMoveChoice(Board board, Blocks hand, SeededRandom& rand,
                                          bool extraSmart = true);

private:
    // What the last block can do on a board. The entry of the first block that was tried serves for any
    // block.
    struct MoveInf {
        std::uint64_t board = 0;
        std::uint32_t search = 0;  // entries of earlier searches count as free
        std::uint16_t NumLines = 0;
        std::uint8_t NumFits = 0, MaxLines = 0;
    };

    void ClearCandidatesCache(int recordMovesOf);
    MoveInf& CacheEntry(Board board);
    std::optional<Placement> TryPlace(Board board, const Block& block, int place);
    template<class Visit>
    void ForEachPlacement(Board board, const Block& block, Visit visit);
    ResultInf EvaluateCandidates(Board board, const Block& b1);
    ResultInf EvaluateCandidates(Board board, const Block& b1, const Block& b2);
    ResultInfExt EvaluateCandidates(Board board, const Block& b1, const Block& b2, const Block& b3);
    ResultInfExt EvaluateOrderings(Board board, Blocks hand);
    void EvaluateCandidatesForHint(Board board, const Block& b1);

    static constexpr int cacheBits = 15;  // a hand reaches at most 6 * 64 * 64 boards
    std::vector<MoveInf> prevTried_ = std::vector<MoveInf>(1 << cacheBits);
    std::uint32_t search_ = 0;
    int recordMovesOf_ = 0;  // the size of the hand whose first placements are collected
    std::vector<Move> bestMoveChoices_;
    int totalNumFits_ = 0, totalClears_ = 0;
};

}  // namespace lumidor::block_burst
