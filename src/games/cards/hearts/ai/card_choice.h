// The advanced player's rules for one turn. The blackboard must have evaluated the hand and the trick.
#pragma once
#include "games/cards/hearts/ai/blackboard.h"

namespace lumidor::hearts {

class CardChoice {
public:
    CardChoice(const HsAiBlackboard& blackboard, const HsGame& game, const HsPlayerState& player);

    HsCardId PickCardAvoidingPoints() const;
    HsCardId PickCardTryForMoonShot() const;

private:
    HsCardId InFirstTrick() const;
    HsCardId LeadWithTheQueenInHand() const;
    HsCardId LeadToLose() const;
    HsCardId Discard() const;
    HsCardId Follow(HsSuit lead) const;
    HsCardId LeadForMoonShot() const;
    HsCardId FollowForMoonShot(HsSuit lead) const;

    bool Holds(HsSuit suit) const { return blackboard_.NumberOfCardsPerSuit[suit] > 0; }
    HsCardId Highest(HsSuit suit) const { return blackboard_.SortedHand[suit].front(); }
    HsCardId LowestSpadeSparingTheQueen() const;
    std::optional<HsCardId> SpadeAboveTheQueen() const;
    HsCardId LeastLikelyToWinAsLead() const;
    HsCards Losers(HsSuit suit) const;  // highest first
    bool MayLead(HsSuit suit) const;
    float ChanceToWin(HsCardId card) const
    {
        return blackboard_.ProbabilityToWinTrickWithCard(player_.Id, trick_, card);
    }

    const HsAiBlackboard& blackboard_;
    const HsPlayerState& player_;
    const HsTrick& trick_;
    bool areHeartsBroken_;
    HsCards ranked_;  // the hand, likeliest to win first
};

}  // namespace lumidor::hearts
