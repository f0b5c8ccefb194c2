/*
 * Chooses a computer player's moves so that they help either the person or the computer players.
 * CpBiasedAi holds one fixed side and answers each question from the game's current state, without
 * changing it. CpDistributedBiasAi owns one of each side and picks between them by weighted
 * chance.
 */
#include "games/cards/card_party/core/computer_player.h"

#include "collections/list_extensions.h"
#include "platform/base/random.h"

namespace lumidor::card_party {
namespace {

constexpr CpRank attacks[] = {CpRank::DrawFour, CpRank::DrawTwo, CpRank::Skip,
                              CpRank::Reverse};  // worst first
constexpr float chanceToDeclareWhenFavoringUser = 0.8f;

const CpPlayer& PersonOf(const CpGame& game)
{
    // The game must have a player who is the person, as the index is used directly.
    return game.Players()[IndexOf(game.Players(), [](auto& player) { return player.IsUser(); })];
}

// The card that the next player would like least.
std::optional<CpCard> UndesirableCard(const CpCards& cards)
{
    // The order of attacks decides, not the order in the hand.
    for (CpRank rank : attacks)
        if (auto found = std::ranges::find(cards, rank, &CpCard::Rank); found != cards.end()) return *found;
    return {};
}

// Wild cards only when nothing else can be played.
CpCards Candidates(const CpGame& game)
{
    CpCards cards = game.CurrentPlayer()->Hand;
    std::erase_if(cards, [&](CpCard card) { return !game.CanDiscard(card); });
    // An empty list passes this test too and stays empty.
    if (!std::ranges::all_of(cards, &CpCard::IsWild))
        std::erase_if(cards, [](CpCard card) { return card.IsWild(); });
    return cards;
}

// The most frequent first; equal ones as they occur in the hand.
std::vector<CpSuit> SuitsByCount(const CpCards& hand)
{
    std::vector<CpSuit> suits;
    for (CpCard card : hand)
        if (!card.IsWild() && !Contains(suits, card.Suit)) suits.push_back(card.Suit);
    std::ranges::stable_sort(suits, std::greater(),
                             [&](CpSuit suit) { return std::ranges::count(hand, suit, &CpCard::Suit); });
    return suits;
}

}  // namespace

CpSuit CpBiasedAi::PickSuit(const CpGame& game) const
{
    auto own = SuitsByCount(game.CurrentPlayer()->Hand), persons = SuitsByCount(PersonOf(game).Hand);
    // Favouring the person, it takes their most frequent colour that this hand also has; otherwise
    // its own most frequent one that they lack.
    if (favorKind_ == CpPlayerKind::User) {
        for (CpSuit suit : persons)
            if (Contains(own, suit)) return suit;
    } else {
        for (CpSuit suit : own)
            if (!Contains(persons, suit)) return suit;
    }
    // Red is for a hand that is empty or all wild.
    return own.empty() ? CpSuit::Red : own.front();
}

std::optional<CpCard> CpBiasedAi::PickDiscardOrDraw(const CpGame& game) const
{
    bool isTooEarlyToWin = PersonOf(game).DiscardedCardCount < minPlayerDiscardsBeforeDiscardLastCard_;
    // The last card is held back, even a playable one, until the person has discarded enough. A
    // minimum of 0 never holds it back.
    if (game.CurrentPlayer()->Hand.size() == 1 && isTooEarlyToWin) return {};

    CpCards candidates = Candidates(game);
    if (candidates.empty()) return {};
    if (!Favors(game.NextPlayer())) return UndesirableCard(candidates).value_or(candidates.front());
    // Attacks are dropped worst first until none or one card is left, so of Draw Two and Skip it
    // plays Skip.
    while (candidates.size() > 1) {
        auto attack = UndesirableCard(candidates);
        if (!attack) break;
        std::erase(candidates, *attack);
    }
    return candidates.front();
}

bool CpBiasedAi::ShouldKeep(const CpGame& game, CpCard card) const
{
    // A plain wild card isn't among the attacks, so it is played even before a favoured player.
    return !game.CanDiscard(card) || (Contains(attacks, card.Rank) && Favors(game.NextPlayer()));
}

bool CpBiasedAi::ShouldDeclareLastCard(const CpGame&) const
{
    return favorKind_ == CpPlayerKind::Cpu || Random::Current().Value() < chanceToDeclareWhenFavoringUser;
}

bool CpBiasedAi::ShouldChallengeLastCard(const CpGame& game) const
{
    return !Favors(game.VulnerablePlayer());
}

// The weights needn't add up to one, but their sum must not be zero: 3 and 1 give 0.75.
CpDistributedBiasAi::CpDistributedBiasAi(float userFavorWeight, float cpuFavorWeight,
                                         int minPlayerDiscardsBeforeDiscardLastCard)
    : userFavorNormalized_(userFavorWeight / (userFavorWeight + cpuFavorWeight)),
      userBiasedAi_(CpPlayerKind::User, minPlayerDiscardsBeforeDiscardLastCard),
      cpuBiasedAi_(CpPlayerKind::Cpu, minPlayerDiscardsBeforeDiscardLastCard)
{}

const CpBiasedAi& CpDistributedBiasAi::DrawAi() const
{
    // Each call draws again, so the side can change between calls.
    return Random::Current().Value() <= userFavorNormalized_ ? userBiasedAi_ : cpuBiasedAi_;
}

}  // namespace lumidor::card_party
