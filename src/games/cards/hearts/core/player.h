// One seat of a game, and the interface of the computer player that may sit there.
#pragma once
#include <memory>
#include <optional>

#include "games/cards/hearts/core/card.h"

namespace lumidor::hearts {

class HsGame;
struct FlatAi;
struct HsPlayerState;

class IHsAi {
public:
    virtual ~IHsAi() = default;
    virtual HsCardId PickCard(const HsGame& game, HsPlayerState& player) = 0;  // may reorder the hand
    virtual HsPassCards PickPassCards(const HsPlayerState& player, HsPassRule rule) = 0;
    virtual void TrickCompleted(const HsGame&, const HsPlayerState&) {}
    virtual FlatAi Deflate() const = 0;
};

struct HsPlayerState {
    struct FlatPlayer;

    HsPlayerId Id;
    std::string Name;
    HsCards Hand;                          // in the order received
    int Points = 0;                        // of the whole game
    std::optional<HsPassCards> PassCards;  // stays until the next deal
    std::shared_ptr<IHsAi> Ai;             // none for the person

    void GiveCard(HsCardId card) { Hand.push_back(card); }
    bool TakeCard(HsCardId card) { return std::erase(Hand, card) > 0; }
    HsCardId AiPickAndPlayCard(HsGame& game);
    void AiPickPassCards(HsPassRule rule) { PassCards = Ai->PickPassCards(*this, rule); }

    bool HasCard(HsCardId card) const { return std::ranges::count(Hand, card) > 0; }
    int CardsOfSuitInHandCount(HsSuit suit) const
    {
        return int(std::ranges::count(Hand, suit, &HsCardId::Suit));
    }
    bool HasInHand(HsSuit suit) const { return CardsOfSuitInHandCount(suit) > 0; }
    bool HasOnlyInHand(HsSuit suit) const { return CardsOfSuitInHandCount(suit) == int(Hand.size()); }
    bool HasAnyZeroPointCardsInHand() const { return std::ranges::count(Hand, 0, &HsCardId::PointValue) > 0; }
};

}  // namespace lumidor::hearts
