// The strongest computer player: fixed rules over the estimates of its blackboard, without search or chance.
// It avoids points, and tries to shoot the moon while it alone has taken a trick full of them.
#pragma once
#include "games/cards/hearts/ai/blackboard.h"

namespace lumidor::hearts {

class HsAdvancedAi : public IHsAi {
public:
    static constexpr float ProbabilityThreshold = 0.025f;  // below it a thing is taken not to happen
    static constexpr float ExpectedPointsMin = 0.5f, ExpectedPointsMax = 1000;
    static constexpr float ProbabilityToWinExpectedPointsMin = 0.2f;

    explicit HsAdvancedAi(std::optional<HsAiBlackboard> blackboard = {})
        : blackboard_(blackboard.value_or(HsAiBlackboard()))
    {}

    HsCardId PickCard(const HsGame& game, HsPlayerState& player) override;
    HsPassCards PickPassCards(const HsPlayerState& player, HsPassRule rule) override;
    void TrickCompleted(const HsGame& game, const HsPlayerState& player) override;
    FlatAi Deflate() const override;

private:
    bool ShouldAvoidMoonShot(HsPlayerId me) const;
    bool HasTakenPointsBesidesMe(HsPlayerId me) const;
    HsCards PassFromBehindTheQueen() const;

    HsAiBlackboard blackboard_;
};

}  // namespace lumidor::hearts
