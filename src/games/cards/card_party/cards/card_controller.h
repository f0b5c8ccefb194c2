// The cards on the table: lays them out from a game, and moves them as its events tell.
//
// All that moves cards answers how many seconds that takes.
#pragma once
#include "games/cards/card_party/cards/piles.h"
#include "games/cards/card_party/core/rules.h"
#include "games/cards/shared/card_sound_fx.h"

namespace lumidor::card_party {

class CardPartyCardController : public Component {
public:
    // --- set by the scene, before it is switched on; the animator sits on the same object ---------------
    float playerDealStaggerSeconds = 0.021f, drawCardsDealDelay = 0.5f;
    Ref<CardPartyDrawPile> drawPile;
    Ref<CardPartyDiscardPile> discardPile;
    Ref<CardPartyUserHand> userHand;
    std::vector<Ref<CardPartyCardPile>> playerHands;  // of the players from 1 on
    Ref<CardPartyCardPile> presentationHand;          // the person's drawn card, until it is kept or played
    Ref<CardPartyCardPile> shufflerHand;              // reclaimed discards on their way to the draw pile
    const CardPartyCardSettings* cardSettings = &CardPartyCardSettings::Default();

    // The game must last until the next call. It already holds the outcome of the events that still wait, so
    // these will move nothing.
    float GameStarted(const CpGame& game, int numWaitingEvents = 0);
    float HandleGameEvent(const CpEvent& event);
    float SelectWildSuit(CpSuit suit, CpPlayDirection direction);
    cards::CardPile<CpCard>* SceneHandByPlayerId(CpPlayerId id) const;
    SceneObject* TouchableAt(Vec3 worldPoint) const;  // a card that may be played, or a part of the draw pile

    void OnCreate() override;
    void OnFrame() override;

private:
    void ClearTable();
    float LayOutDiscards(const CpGame& game);
    float LayOutHands(const CpGame& game);

    float Show(const CpCardsDealtEvent& event);
    float Show(const CpPlayerTurnStarted& event);
    float Show(const CpDrewXEvent& event)
    {
        return DrawAfterDelay(*event.DrawingPlayer, event.Cards, drawCardsDealDelay);
    }
    float Show(const CpDrewEvent& event);
    float Show(const CpKeptEvent& event);
    float Show(const CpDiscardedEvent& event) { return Discard(event.Player, event.Card); }
    float Show(const CpDiscardsReclaimed& event) { return ReclaimDiscards(event.Reclaimed, 0); }
    float Show(const auto&) { return 0; }

    cards::CardPile<CpCard>* HandOf(CpPlayerId id) const;  // reports it when there is none
    float DealPlayerCards(CpPlayerId player, const CpCards& cards, float delay);
    float Draw(CpPlayerId player, const CpCards& cards) { return DealPlayerCards(player, cards, 0); }
    float DrawAfterDelay(const CpPlayer& player, const CpCards& cards, float delay);
    float Discard(const CpPlayer* player, CpCard card);
    float ReclaimDiscards(const CpCards& cards, float delay);
    float TakeReclaimedCards(const CpCards& cards);
    void PlayMoveSound(int numCards);

    SceneObject::Builder cardTemplate_ = [](SceneObject& card) { card.With<CardPartyCard>(); };
    Pool<SceneCard> cardPool_{*this, cardTemplate_};
    Ref<CardPartyCardAnimator> cardAnimator_;
    Ref<cards::CardSoundFx> cardSoundFx_;     // optional
    std::vector<SceneCard*> reclaimedCards_;  // out of the discard pile, but still lying under its top card
    int numEventsLaidOut_ = 0;
};

}  // namespace lumidor::card_party
