// The rules of hearts for four seats. The caller drives a game step by step:
//
//     StartNextRound, AiPickPassCards, the person's PassCards, PassCards
//     13 times: StartTrick, 4 times (StartPlayerTurn, PlayCard), ResolveCurrentTrick
//     ResolveCurrentRound
#pragma once
#include "foundation/seeded_random.h"
#include "games/cards/hearts/core/player.h"
#include "games/cards/hearts/core/round.h"

namespace lumidor::hearts {

// The computer players to the left, at the top and to the right.
LUMIDOR_ENUM(HeartsAbHardConfig, SortSortSort, SortAdvSort, SortAdvAdv, AdvAdvAdv);

class HsGame {
public:
    struct FlatGame;
    using Seed = std::optional<int>;
    static constexpr int DefaultTargetScore = 50;

    bool IsComplete = false;
    int TargetScore;  // the game ends with the round in which a total reaches it
    std::vector<HsPlayerState> Players;
    std::optional<HsRound> CurrentRound;  // stays when it is resolved, until the next deal
    int NRoundsPlayed = 0;

    HsGame(std::vector<HsPlayerState> players, int targetScore, Seed seed = {});

    // The person is the first of the players.
    static HsGame CreateEasyInteractive(int targetScore, Seed seed = {});
    static HsGame CreateMediumInteractive(int targetScore, int mediumHarder, Seed seed = {});
    static HsGame CreateHardInteractive(int targetScore, HeartsAbHardConfig hardConfig, Seed seed = {});
    // Four computer players.
    static HsGame CreateWithEasyAis(Seed seed);
    static HsGame CreateWithMediumAis(Seed seed);
    static HsGame CreateWithHardAis(Seed seed);
    static HsGame CreateWithMixedAis(Seed seed);

    void StartNextRound(HsPassRule passRule, std::string_view context = {});
    void AiPickPassCards();
    void PassCards();  // throws, with no card moved, unless every seat has chosen three of its own
    void StartTrick();
    void StartPlayerTurn();
    void PlayCard(HsCardId card);  // it must be a valid play
    void ResolveCurrentTrick();
    void ResolveCurrentRound();

    bool IsValidPlay(HsCardId card) const;
    HsPassRule NextPassRule() const { return HsPassRule(NRoundsPlayed % EnumValues<HsPassRule>().size()); }
    HsPlayerState& CurrentPlayer() { return Players[currentPlayerId_]; }
    const HsPlayerState& CurrentPlayer() const { return Players[currentPlayerId_]; }
    const HsTrick* CurrentTrick() const;
    bool IsCurrentRoundResolved() const { return CurrentRound && CurrentRound->Index < NRoundsPlayed; }
    std::optional<int> FindCurrentRank(HsPlayerId player) const;  // equal totals share the better one
    // Known from the game's last card on, before its trick is resolved.
    std::optional<int> FindFinalRank(HsPlayerId player) const;

    // Whether the cards add up. Only the first failure is logged; from then on the answer stays false.
    bool Validate(std::string_view context) const;
    std::string StateReport(std::string_view context = {}) const;

private:
    void CheckDeal(std::string_view context);
    void GiveTurnToTwoOfClubs();

    SeededRandom rng_;
    HsPlayerId currentPlayerId_;
    bool hasReportedStartNextRoundError_ = false;
    mutable bool hasReportedValidationError_ = false;
};

}  // namespace lumidor::hearts
