/*
 * Keeps lists of card ids and sends the cards to where each list belongs. Append extends and sorts
 * the list, then AnimateCardsToPlacement, which subclasses override, picks a pose for each card
 * and hands it to AnimateCardTo. The cards themselves belong to the manager. Taking an id into one
 * list therefore doesn't remove it from another, which is left to the caller.
 */
#include "games/cards/hearts/cards/placements.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"

namespace lumidor::hearts {
namespace {

float ReportNoLocations(const SceneObject& placement)
{
    Log::Error("cardLocs of " + placement.name + " is empty");
    return 0;
}

}  // namespace

void HeartsCardPlacement::Append(const HsCards& cardIds)
{
    Cards.insert(Cards.end(), cardIds.begin(), cardIds.end());
    SortCards();
}

float HeartsCardPlacement::AddCardAnimated(HsCardId cardId)
{
    Append({cardId});
    cardManager.PlayMoveCardsSfx(1);
    return AnimateCardsToPlacement(Cards, 0, true);
}

float HeartsCardPlacement::AddCardsAnimated(const HsCards& cardIds, float delay)
{
    Append(cardIds);
    if (!cardIds.empty()) cardManager.PlayMoveCardsSfx(int(cardIds.size()));
    return AnimateCardsToPlacement(Cards, delay, false);
}

void HeartsCardPlacement::AddCardsTeleported(const HsCards& cardIds)
{
    Append(cardIds);
    CardPose pose = cardManager.PoseOf(object);
    for (HsCardId id : cardIds) {
        auto& card = CardOf(id);
        // A tween still running would pull the card away again from the place it is given below.
        cardManager.CancelAnimations(card);
        card.object.SetAt(pose.position);
        card.object.SetTurn(pose.rotation);
        card.SetFlip(isHandRevealed ? 0 : 180);
        cardManager.ScaleCardImmediate(card, cardScale);
        TurnAsThePile(card);
    }
}

void HeartsCardPlacement::TurnAsThePile(HeartsCard& card) const
{
    card.SetRevealed(isHandRevealed);
    // A card in an open placement keeps its dimming and whether it can be picked; a face-down one
    // loses both, so that nothing of its time in a hand shows.
    if (isHandRevealed) return;
    card.SetCanInteract(false);
    card.SetDimmed(false);
}

float HeartsCardPlacement::AnimateCardsToPlacement(const HsCards& cardIds, float delay, bool)
{
    float arrival = 0;
    for (HsCardId id : cardIds) {
        // Comes before the flight, so the face is set at once here and the flip only catches up
        // with it.
        TurnAsThePile(CardOf(id));
        arrival = AnimateCardTo(CardOf(id), cardManager.PoseOf(object), delay);
    }
    return arrival;
}

float HeartsCardPlacement::AnimateCardTo(HeartsCard& card, CardPose pose, float delay,
                                         std::optional<Ease> curve) const
{
    cardManager.CancelAnimations(card);
    // The person's hand sets the tag again once its cards are under way, so a card that goes
    // elsewhere ends up without it.
    card.front->tag.clear();
    return cardManager.MoveRotateScaleReveal(card, pose, cardScale, isHandRevealed, delay, curve);
}

float HeartsCardPlacement::AnimateCardTo(HeartsCard& card, int sortingOrder, CardPose pose, float delay,
                                         std::optional<Ease> curve) const
{
    float arrival = AnimateCardTo(card, pose, delay, curve);
    card.SetSortingOrderIn(sortingOrder, arrival * cardManager.TOfHalfMoveByDistance);
    return arrival;
}

// --- the trick ----------------------------------------------------------------------------------------

const SceneObject* HeartsTrickPlacement::LocationOf(HsPlayerId player) const
{
    // Callers have to expect null. They answer a zero position or a zero time for it.
    if (player < int(cardLocs.size())) return cardLocs[player].get();
    Log::Error("No card location in trick placement " + object.name + " for " + player.ToString());
    return nullptr;
}

Vec3 HeartsTrickPlacement::CardPositionForPlayer(HsPlayerId player) const
{
    auto* location = LocationOf(player);
    return location ? location->Position() : Vec3();
}

float HeartsTrickPlacement::AddPlayedCardAnimated(HsPlayerId player, HsCardId cardId)
{
    if (cardLocs.empty()) return ReportNoLocations(object);
    auto* location = LocationOf(player);
    if (!location) return 0;
    // Added only once the place is known, so a play that fails leaves the list as it was. The card
    // skips Append and its sorting, and the list stays in the order of play.
    Cards.push_back(cardId);
    CardOf(cardId).SetCanInteract(false);
    cardManager.PlayMoveCardsSfx(1);
    return AnimateCardTo(CardOf(cardId), baseSortingOrder, cardManager.PoseOf(*location), 0);
}

void HeartsTrickPlacement::DimAllExcept(HsCardId winningId)
{
    for (HsCardId id : Cards) CardOf(id).SetDimmed(id != winningId);
}

// --- the cards to pass --------------------------------------------------------------------------------

float HeartsPassPlacement::SetPassCardsAnimated(HsPassCards pass, float delay)
{
    // Replaces the earlier selection; without this the new cards would be added behind the old
    // ones and miss the first spots.
    Clear();
    return AddCardsAnimated(pass.Cards(), delay);
}

float HeartsPassPlacement::AnimateCardsToPlacement(const HsCards& cardIds, float delay, bool)
{
    constexpr int ordersPerSpot = 3;
    if (cardLocs.empty()) return ReportNoLocations(object);
    if (cardIds.size() > cardLocs.size())
        Log::Error(
            Format("{0} has {1} cards, but only {2} cardLocs", object.name, cardIds.size(), cardLocs.size()));
    float arrival = 0;
    // Cards beyond the last spot stay in the list but aren't moved.
    for (int i = 0; i < int(std::min(cardIds.size(), cardLocs.size())); ++i)
        arrival = AnimateCardTo(CardOf(cardIds[i]), baseSortingOrder + ordersPerSpot * i,
                                cardManager.PoseOf(*cardLocs[i]), delay);
    return arrival;
}

HsPassCards HeartsPassSelection::GetPassCards() const
{
    // With any other count the answer is a placeholder of three equal cards, so check the count
    // before relying on the result.
    if (Cards.size() == HsPassCards::NCards) return HsPassCards::FirstThreeOf(Cards);
    Log::Error(Format("Trying to get pass cards but {0} selected! Should be exactly 3 :(", Cards.size()));
    return {HsCardId::QueenOfSpades, HsCardId::QueenOfSpades, HsCardId::QueenOfSpades};
}

}  // namespace lumidor::hearts
