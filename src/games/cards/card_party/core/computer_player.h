// The computer players. They don't search: each decision favours either the person or the computer's seats,
// by sparing or attacking whoever plays next and by looking into the person's hand for a colour.
#pragma once
#include "games/cards/card_party/core/rules.h"

namespace lumidor::card_party {

// Decides for the game's current player, in a game that is under way and has a person in it.
class ICpAi {
public:
    virtual ~ICpAi() = default;
    virtual CpSuit PickSuit(const CpGame& game) const = 0;
    virtual std::optional<CpCard> PickDiscardOrDraw(const CpGame& game) const = 0;  // none: draw
    virtual bool ShouldKeep(const CpGame& game, CpCard card) const = 0;
    virtual bool ShouldDeclareLastCard(const CpGame& game) const = 0;
    virtual bool ShouldChallengeLastCard(const CpGame& game) const = 0;
};

class CpBiasedAi : public ICpAi {
public:
    // It won't go out before the person has played so many cards.
    CpBiasedAi(CpPlayerKind favorKind, int minPlayerDiscardsBeforeDiscardLastCard)
        : favorKind_(favorKind),
          minPlayerDiscardsBeforeDiscardLastCard_(minPlayerDiscardsBeforeDiscardLastCard)
    {}

    CpSuit PickSuit(const CpGame& game) const override;
    std::optional<CpCard> PickDiscardOrDraw(const CpGame& game) const override;
    bool ShouldKeep(const CpGame& game, CpCard card) const override;
    bool ShouldDeclareLastCard(const CpGame& game) const override;
    bool ShouldChallengeLastCard(const CpGame& game) const override;

private:
    bool Favors(const CpPlayer* player) const { return player && player->Kind == favorKind_; }

    CpPlayerKind favorKind_;
    int minPlayerDiscardsBeforeDiscardLastCard_;
};

// Draws lots for every single decision, by these weights, which side it favours.
class CpDistributedBiasAi : public ICpAi {
public:
    CpDistributedBiasAi(float userFavorWeight, float cpuFavorWeight,
                        int minPlayerDiscardsBeforeDiscardLastCard);

    CpSuit PickSuit(const CpGame& game) const override { return DrawAi().PickSuit(game); }
    std::optional<CpCard> PickDiscardOrDraw(const CpGame& game) const override
    {
        return DrawAi().PickDiscardOrDraw(game);
    }
    bool ShouldKeep(const CpGame& game, CpCard card) const override
    {
        return DrawAi().ShouldKeep(game, card);
    }
    bool ShouldDeclareLastCard(const CpGame& game) const override
    {
        return DrawAi().ShouldDeclareLastCard(game);
    }
    bool ShouldChallengeLastCard(const CpGame& game) const override
    {
        return DrawAi().ShouldChallengeLastCard(game);
    }

private:
    const CpBiasedAi& DrawAi() const;

    float userFavorNormalized_;
    CpBiasedAi userBiasedAi_, cpuBiasedAi_;
};

}  // namespace lumidor::card_party
