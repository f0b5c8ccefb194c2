// What the advanced player knows: its own hand by suits, the cards played, and how likely each seat is to
// hold each card. From that it estimates how a trick will go.
#pragma once
#include <span>

#include "foundation/save/record.h"
#include "games/cards/hearts/core/rules.h"

namespace lumidor::hearts {

class PlayerCardDistribution {
public:
    static constexpr int NValues = HsLib::PlayerCount * HsCardId::NCards;

    float& operator()(HsPlayerId player, HsCardId card)
    {
        return values_[player * HsCardId::NCards + card.Index()];
    }
    float operator()(HsPlayerId player, HsCardId card) const
    {
        return values_[player * HsCardId::NCards + card.Index()];
    }
    void SetHolder(HsCardId card, std::optional<HsPlayerId> holder);  // for certain

    std::vector<float> ToFlatArray() const { return {values_.begin(), values_.end()}; }
    static std::optional<PlayerCardDistribution> FromFlatArray(std::span<const float> values);

private:
    std::array<float, NValues> values_{};
};

using CardsGroupedBySuit = SuitMap<HsCards>;
using CardCountsBySuit = SuitMap<int>;

class HsAiBlackboard {
public:
    struct FlatBlackboard {
        std::vector<bool> CardPlayedFlags;
        std::vector<float> PlayerCards;
        std::vector<int> NPointCardsTaken;
        LUMIDOR_RECORD(CardPlayedFlags, PlayerCards, NPointCardsTaken)

        static FlatBlackboard Deflate(const HsAiBlackboard& blackboard);
        std::optional<HsAiBlackboard> Inflate() const;
    };

    // --- of the hand that was evaluated last ---------------------------------------------------------------
    CardsGroupedBySuit SortedHand;  // highest first
    CardCountsBySuit NumberOfCardsPerSuit;
    std::vector<HsSuit> HeartsDiamondsClubsSortedByNCards;  // fewest first
    bool HasQueenOfSpades = false;

    // Starts the estimates afresh for a full hand, and whenever it is told of a pass.
    void EvaluateHand(const HsCards& hand, HsPlayerId me, std::optional<HsPassCards> passed = {},
                      std::optional<HsPassRule> rule = {});
    void UpdateCardDistribution(const HsGame& game);  // learns from the current trick
    void TrickCompleted(const HsTrick& trick);

    bool HasBeenPlayed(HsCardId card) const { return cardPlayedFlags_[card.Index()]; }
    // In the last trick that the player won.
    int NumberOfPointCardsTakenBy(HsPlayerId player) const { return numberOfPointCardsTaken_[player]; }

    float ProbabilityPlayerHasCard(HsPlayerId player, HsCardId card) const { return cardDist_(player, card); }
    float ExpectedNumberOfCardsOfSuit(HsPlayerId player, HsSuit suit) const;
    float ProbabilityPlayerCanMatchSuit(HsPlayerId player, HsSuit suit) const;
    float ProbabilityPlayerHasHigherCard(HsPlayerId player, HsCardId card) const;
    float ProbabilityToWinTrickWithCard(HsPlayerId me, const HsTrick& trick, HsCardId card) const;
    // That the card is played on a lead: by this player; by any of the others; by one who follows me.
    float PlayProbability(HsPlayerId player, HsSuit lead, HsCardId card) const;
    float PlayProbabilityOfOthers(HsPlayerId me, HsSuit lead, HsCardId card) const;
    float PlayProbability(HsPlayerId me, const HsTrick& trick, HsCardId card) const;
    // The hearts that the others will drop: on my lead; after me in this trick.
    float ExpectedPoints(HsPlayerId me, HsSuit lead) const;
    float ExpectedPoints(HsPlayerId me, const HsTrick& trick) const;

    // Cards that may win come first, by their chance; then the others, by falling rank.
    HsCards CreateHandSortedByProbabilityToWin(const HsPlayerState& player, const HsTrick& trick) const;
    // The cards of the suit whose chance to win is at most `bound`, highest first.
    HsCards SortSuitOnConditionalPWin(const HsPlayerState& player, const HsTrick& trick, HsSuit suit,
                                      float bound) const;

private:
    void GroupCardsBySuit(const HsCards& hand);
    void SortSuitsOnNumberOfCards();
    void ResetDistribution(const HsCards& hand, HsPlayerId me);
    void NoteVoid(HsPlayerId player, HsSuit suit);
    float PlayProbabilityOfNext(int nPlayers, HsPlayerId me, HsSuit lead, HsCardId card) const;
    float ExpectedPointsOfNext(int nPlayers, HsPlayerId me, HsSuit lead) const;

    std::array<bool, HsCardId::NCards> cardPlayedFlags_{};
    PlayerCardDistribution cardDist_;
    std::array<int, HsLib::PlayerCount> numberOfPointCardsTaken_{};
};

}  // namespace lumidor::hearts
