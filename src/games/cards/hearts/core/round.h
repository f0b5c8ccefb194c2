// One deal of thirteen tricks, and what each seat has taken in it.
#pragma once
#include <optional>

#include "games/cards/hearts/core/card.h"

namespace lumidor::hearts {

struct HsTrick {
    struct FlatTrick;

    int Index = 0;
    bool StartedWithHeartsBroken = false;
    bool IsResolved = false;  // the winner's takings are booked
    std::vector<HsPlayedCard> PlayedCards;
    std::optional<HsPlayedCard> WinningPlay;  // so far
    int Hearts = 0;
    bool QueenOfSpadesPlayed = false;

    void PlayCard(HsPlayedCard play);

    bool IsFirstTrick() const { return Index == 0; }
    bool IsComplete() const { return PlayedCards.size() == HsLib::PlayerCount; }
    std::optional<HsCardId> LeadCard() const;
    std::optional<HsPlayerId> Winner() const;
    HsCards Cards() const;
    int Points() const { return Hearts + QueenOfSpadesPlayed * HsLib::QueenPoints; }
    bool BrokeHearts() const { return !StartedWithHeartsBroken && Points() > 0; }  // the queen does too
    bool HasPlayed(HsPlayerId player) const;
    bool WasSuitPlayed(HsSuit suit) const;
};

struct HsPlayerRoundStats {
    int HeartsTaken = 0;
    bool QueenOfSpadesTaken = false;
    bool MoonShotRound = false;

    bool TookEverything() const { return HeartsTaken == HsLib::NHearts && QueenOfSpadesTaken; }
    int Points() const;
};

struct HsRound {
    struct FlatRound;

    int NTricksPlayed = 0;
    bool PassPhaseComplete = false;
    std::optional<HsTrick> CurrentTrick;  // stays when it is resolved, until the next one starts
    bool AreHeartsBroken = false;
    std::optional<HsPlayerId> MoonShotPlayer;
    std::array<HsPlayerRoundStats, HsLib::PlayerCount> PlayerStats;
    int Index;
    HsPassRule PassRule;
    std::optional<HsCards> Discards = HsCards();  // of resolved tricks; a saved game may lack them

    HsRound(int index, HsPassRule passRule) : Index(index), PassRule(passRule) {}

    void StartNextTrick();
    void ResolveCurrentTrick();
    void Resolve();  // looks for a moon shot
    void SetMoonShotPlayer(HsPlayerId shooter);

    bool IsComplete() const { return NTricksPlayed == HsLib::TricksPerRound; }
    bool HasPassing() const { return PassRule != HsPassRule::NoPassing; }
    std::vector<HsPlayerId> GetCurrentWinners() const;
};

}  // namespace lumidor::hearts
