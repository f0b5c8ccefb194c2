// The dealer that searches: it draws some hands, tries each on the board, and picks one of the better ones.
#pragma once
#include "games/blocks/block_burst/search/deal_odds.h"
#include "games/blocks/block_burst/search/placement_search.h"

namespace lumidor::block_burst {

class BlockBurstLogic {
public:
    SeededRandom rand;
    std::vector<CandidatesResultInf> candidatesResultsList;  // of the last deal, best first
    float prevBestProb = 0;                                  // its chance of taking the best

    CandidatesResultInf GetNextBlocks(Board board, const DealSituation& situation, DealTuning tuning);
    std::optional<Move> GetBestMoveChoice(Board board, PlacementSearch::Blocks hand)
    {
        return search_.GetBestMoveChoice(board, hand, rand);
    }

    const Block& GetCandidate(const ShapeWeights& weights);
    std::vector<const Block*> GetCandidates(int numPieces, const ShapeWeights& weights,
                                            const DealTuning& tuning);

private:
    bool Refuses(const Block& shape, PlacementSearch::Blocks hand, int numPieces, const DealTuning& tuning);
    void CollectCandidates(Board board, const DealSituation& situation, const DealTuning& tuning,
                           bool mustFit);
    const CandidatesResultInf& Choose(float bestProb, bool mustFit);

    PlacementSearch search_;
};

}  // namespace lumidor::block_burst
