/*
 * Moves scene cards between the piles on the table. A game is first laid out as a whole; after
 * that an event goes to the `Show` overload for its type, which takes cards from one pile and
 * places them in another. Cards for a layout, a deal or a draw come out of the draw pile, backed
 * by a pool that grows over many frames. Moves in several steps are queued as delayed calls, and
 * the seconds answered already include them.
 */
#include "games/cards/card_party/cards/card_controller.h"

#include "games/cards/card_party/core/error_sink.h"

namespace lumidor::card_party {
namespace {

float WarnOfMissingCard(CpCard card, const CpPlayer& player)
{
    // The 0 lets a caller return this directly as the length of a move that doesn't take place.
    Log::Warning(Format("{0} is not in {1}'s hand. This might happen on load", card, player.Id));
    return 0;
}

}  // namespace

void CardPartyCardController::OnCreate()
{
    // The animator has to be found before the piles are initialized, since they are handed a
    // reference to it.
    cardAnimator_ = object.Get<CardPartyCardAnimator>();
    cardSoundFx_ = object.Get<cards::CardSoundFx>();
    drawPile->Initialize(cardPool_, cardSettings, *cardAnimator_);
    discardPile->Initialize(cardPool_, cardSettings, *cardAnimator_);
    for (auto* pile : object.FindAll<cards::CardPile<CpCard>>()) pile->Initialize(*cardAnimator_);
}

// The deal needs many cards at once and a reclaim most of the deck, which are too many to build in one frame.
void CardPartyCardController::OnFrame()
{
    // Fewer than 8 cards in the draw pile mean that a reclaim is near; until then the pool's
    // target stays at 33.
    constexpr int nearlyEmpty = 8, numDealt = 33, deckSize = 108;
    cardPool_.GrowTowards(drawPile->CardCount() < nearlyEmpty ? deckSize : numDealt);
}

cards::CardPile<CpCard>* CardPartyCardController::SceneHandByPlayerId(CpPlayerId id) const
{
    if (id.Index == 0) return userHand.get();
    // Player 0 has a hand of its own, so the others sit one place lower: id 3 finds element 2.
    // With three hands, id 4 answers null, and so does a negative id.
    return id.Index > 0 && id.Index <= int(playerHands.size()) ? playerHands[id.Index - 1].get() : nullptr;
}

cards::CardPile<CpCard>* CardPartyCardController::HandOf(CpPlayerId id) const
{
    auto* hand = SceneHandByPlayerId(id);
    if (!hand) CardParty::ReportError(Format("No scene hand for {0}", id));
    return hand;
}

SceneObject* CardPartyCardController::TouchableAt(Vec3 worldPoint) const
{
    // The topmost card of the hand counts: one that can't be played hides those behind it.
    SceneCard* top = nullptr;
    for (auto* card : userHand->SceneCards())
        if (card->Contains(worldPoint) && (!top || card->SortingOrder() > top->SortingOrder())) top = card;
    // When the top card can't be played, the draw pile is asked, just as if no card of the hand
    // lay there.
    return top && top->CanInteract() ? &top->object : drawPile->PartAt(worldPoint);
}

// --- laying out ---------------------------------------------------------------------------------------

float CardPartyCardController::GameStarted(const CpGame& game, int numWaitingEvents)
{
    numEventsLaidOut_ = numWaitingEvents;
    userHand->ShouldCardBeInteractiveFunc = [&game](const SceneCard& card) {
        return game.CanDiscard(card.Card());
    };
    ClearTable();
    float seconds = LayOutDiscards(game);
    userHand->SetInteractive(game.State() == CpGameState::PlayerTurnDiscardOrDraw && game.IsUsersTurn());
    // The cards of the draw for the dealer are never shown: on the table they stay in the draw pile.
    bool isDealerDraw = game.State() == CpGameState::DealerSelected;
    if (!isDealerDraw) seconds = std::max(seconds, LayOutHands(game));
    // While the dealer is drawn for, the game's pile lacks one card for each player, which are
    // added back here: four players and 100 cards left show as 104.
    drawPile->SetCardCount(game.DrawPileCardCount() + (isDealerDraw ? game.Players().Count() : 0));
    return seconds;
}

void CardPartyCardController::ClearTable()
{
    for (auto* pile : object.FindAll<cards::CardPile<CpCard>>())
        for (auto* card : pile->TakeAllCards()) cardPool_.Destroy(*card);
    // Cards in the middle of a reclaim lie in no pile, so the loop above doesn't reach them.
    for (auto* card : std::exchange(reclaimedCards_, {})) cardPool_.Destroy(*card);
    drawPile->DestroyExistingCards();
    discardPile->DestroyExistingCards();
}

float CardPartyCardController::LayOutDiscards(const CpGame& game)
{
    std::span discards(game.DiscardPile());
    float seconds = 0;
    // Only the newest discards get a scene card. `last` must not ask for more than the span holds,
    // hence the `min`.
    for (CpCard card : discards.last(std::min(int(discards.size()), discardPile->keepActiveCount)))
        seconds = std::max(seconds, discardPile->PlaceSceneCard(*drawPile->TakeSceneCard(card)));
    // The chosen colour isn't part of the card itself, so a wild card on top has to be recoloured.
    // While the choice is still open there is nothing to show.
    if (!game.IsSelectingSuit() && game.CurrentSuit() && game.TopDiscard()->IsWild())
        SelectWildSuit(*game.CurrentSuit(), CpPlayDirection::Clockwise);
    return seconds;
}

float CardPartyCardController::LayOutHands(const CpGame& game)
{
    // A computer player's drawn card lies in its hand, where nobody sees it.
    auto presented = game.IsUsersTurn() ? game.DiscardOrKeepCard() : std::nullopt;
    float seconds = 0;
    for (auto& player : game.Players()) {
        auto* hand = HandOf(player.Id);
        if (!hand) continue;
        CpCards cards = player.Hand;
        // The presented card would otherwise be laid out twice, in the hand and by itself. This
        // changes a copy and leaves the game's hand alone.
        if (presented) std::erase(cards, *presented);
        float delay = playerDealStaggerSeconds * player.Id.Index;
        seconds = std::max(seconds, hand->PlaceSceneCards(drawPile->TakeSceneCards(cards), delay));
    }
    if (presented)
        seconds = std::max(seconds, presentationHand->PlaceSceneCard(*drawPile->TakeSceneCard(*presented)));
    return seconds;
}

// --- events -------------------------------------------------------------------------------------------

float CardPartyCardController::HandleGameEvent(const CpEvent& event)
{
    // With two events laid out already, two calls count down to 0 and the third is shown. Events
    // without an overload of their own end in the generic `Show`, which takes no time.
    if (numEventsLaidOut_ == 0)
        return std::visit([this](auto& details) { return Show(details); }, event.details);
    --numEventsLaidOut_;
    // A skipped discard by a player moves nothing either, but leaves a warning in the log.
    auto* discarded = event.As<CpDiscardedEvent>();
    return discarded && discarded->Player ? WarnOfMissingCard(discarded->Card, *discarded->Player) : 0;
}

float CardPartyCardController::Show(const CpCardsDealtEvent& event)
{
    userHand->SetInteractive(false);
    float seconds = 0, delay = 0;
    for (auto& [player, cards] : event.PlayerCards) {
        // The deals overlap, as each hand starts one stagger after the one before; the latest to
        // finish decides the answer.
        seconds = std::max(seconds, DealPlayerCards(player->Id, cards, delay));
        delay += playerDealStaggerSeconds;
    }
    return seconds;
}

float CardPartyCardController::Show(const CpPlayerTurnStarted& event)
{
    bool isUsersTurn = event.CurrentPlayer->IsUser();
    if (!isUsersTurn && !userHand->IsHandInteractive) return 0;
    userHand->SetInteractive(isUsersTurn);
    userHand->Rearrange();
    return 0;
}

float CardPartyCardController::Show(const CpDrewEvent& event)
{
    // Only a card that the person may play at once is presented for a choice. Other draws go
    // straight into a hand.
    if (!event.Player->IsUser() || !event.CanDiscard) return Draw(event.Player->Id, {event.Card});
    userHand->SetInteractive(false);  // until it is kept or played
    userHand->Rearrange();
    return presentationHand->PlaceSceneCard(*drawPile->TakeSceneCard(event.Card));
}

float CardPartyCardController::Show(const CpKeptEvent& event)
{
    // A computer player's card went into its hand when it was drawn, so keeping it moves nothing.
    auto* card = event.Player->IsUser() ? presentationHand->TakeSceneCard(event.Card) : nullptr;
    return card ? userHand->PlaceSceneCard(*card) : 0;
}

// --- moves --------------------------------------------------------------------------------------------

float CardPartyCardController::SelectWildSuit(CpSuit suit, CpPlayDirection direction)
{
    auto* top = discardPile->TopCard();
    return top ? top->AnimateWildSelection(suit, direction) : 0;
}

float CardPartyCardController::DealPlayerCards(CpPlayerId player, const CpCards& cards, float delay)
{
    auto* hand = HandOf(player);
    if (!hand || cards.empty()) return 0;
    PlayMoveSound(int(cards.size()));
    return hand->PlaceSceneCards(drawPile->TakeSceneCards(cards), delay);
}

float CardPartyCardController::DrawAfterDelay(const CpPlayer& player, const CpCards& cards, float delay)
{
    auto* hand = HandOf(player.Id);
    if (!hand) return 0;
    // The event may be gone when this runs, so the id and the cards are copied. The duration is
    // worked out beforehand, because the cards leave the draw pile only after the delay.
    GameTween::DelayedCall(
        *this, [this, id = player.Id, cards] { Draw(id, cards); }, delay);
    return hand->PlaceSceneCardsAnimationDuration(int(cards.size()), delay);
}

float CardPartyCardController::Discard(const CpPlayer* player, CpCard card)
{
    PlayMoveSound(1);
    // Without a player the card comes straight from the draw pile.
    if (!player) return discardPile->PlaceSceneCard(*drawPile->TakeSceneCard(card));
    auto* hand = HandOf(player->Id);
    if (!hand) return 0;
    if (player->IsUser()) userHand->SetInteractive(false);
    auto* played = hand->TakeSceneCard(card);  // which also lowers the cards that stood out
    if (!played && player->IsUser()) played = presentationHand->TakeSceneCard(card);
    return played ? discardPile->PlaceSceneCard(*played) : WarnOfMissingCard(card, *player);
}

float CardPartyCardController::ReclaimDiscards(const CpCards& cards, float delay)
{
    // Two flights follow the taking: to the shuffler's hand, then to the draw pile. For 100 cards
    // and no delay, taking lasts 100 * 0.0015 = 0.15 s; if a flight took 0.5 s, the second would
    // start at 0.65 s and the answer be 1.15 s.
    float start = std::max(delay, TakeReclaimedCards(cards));
    float flight = shufflerHand->PlaceSceneCardsAnimationDuration(int(cards.size()), 0);
    auto gather = [this] { shufflerHand->PlaceSceneCards(std::exchange(reclaimedCards_, {})); };
    auto putBack = [this] { drawPile->PlaceSceneCards(shufflerHand->TakeAllCards()); };
    GameTween::DelayedCall(*this, gather, start);
    GameTween::DelayedCall(*this, putBack, start + flight);
    return start + 2 * flight;
}

// A few in each frame: activating a hundred cards at once would take several milliseconds.
float CardPartyCardController::TakeReclaimedCards(const CpCards& cards)
{
    constexpr float secondsPerCard = 0.0015f;
    float seconds = 0;
    for (CpCard card : cards) {
        auto take = [this, card] { reclaimedCards_.push_back(discardPile->TakeSceneCard(card)); };
        GameTween::DelayedCall(*this, take, seconds);
        seconds += secondsPerCard;
    }
    // This is one step after the last card is taken, so the list is complete when `gather` empties
    // it.
    return seconds;
}

void CardPartyCardController::PlayMoveSound(int numCards)
{
    if (cardSoundFx_) cardSoundFx_->PlayCardMoveSfx(numCards);
}

}  // namespace lumidor::card_party
