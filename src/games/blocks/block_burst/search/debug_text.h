// Shapes and the results of searches as text, for the log and for tuning the dealer.
#pragma once
#include "games/blocks/block_burst/search/placement_search.h"

namespace lumidor::block_burst {

std::string ToStringShort(const Block& block);  // "L3 (#5)"
std::string ToString(const Block& block);       // with its pattern below
std::string ToString(const ShapeGroup& group);
std::string DumpBlocks(PlacementSearch::Blocks blocks);  // their patterns side by side

std::string ToString(const ResultInf& result);
std::string ToString(const ResultInfExt& result);
std::string ToString(const Move& move);
std::string ToString(const CandidatesResultInf& candidate);

}  // namespace lumidor::block_burst
