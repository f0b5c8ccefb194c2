// A game in progress as plain records. Their field names are the keys of the stored JSON; cards and seats are
// stored as their indices.
//
// Inflating logs why it gives nothing. An index that is no card or seat throws std::out_of_range.
#pragma once
#include "games/cards/hearts/ai/blackboard.h"

namespace lumidor::hearts {

enum class HsAiKind { Simple, Sort, Advanced };

struct FlatAi {
    HsAiKind Kind{};
    std::optional<HsAiBlackboard::FlatBlackboard> Blackboard;
    LUMIDOR_RECORD(Kind, Blackboard)

    std::shared_ptr<IHsAi> Inflate() const;
};

struct HsPlayerState::FlatPlayer {
    int Id = 0;
    std::string Name;
    std::optional<std::vector<int>> Hand;
    int Points = 0;
    std::optional<std::vector<int>> PassCards;
    std::optional<FlatAi> Ai;
    LUMIDOR_RECORD(Id, Name, Hand, Points, PassCards, Ai)

    static FlatPlayer Deflate(const HsPlayerState& player);
    std::optional<HsPlayerState> Inflate() const;
};

struct HsTrick::FlatTrick {
    struct FlatPlayedCard {
        int Card = 0, Player = 0;
        LUMIDOR_RECORD(Card, Player)

        static FlatPlayedCard Deflate(HsPlayedCard play) { return {play.CardId.Index(), play.PlayerId}; }
        HsPlayedCard Inflate() const
        {
            return {HsPlayerId::AllPlayerIds.at(Player), HsCardId::FromIndex(Card)};
        }
    };

    int Index = 0;
    bool StartedWithHeartsBroken = false;
    std::optional<std::vector<FlatPlayedCard>> PlayedCards;
    std::optional<FlatPlayedCard> WinningPlay;
    int Hearts = 0;
    bool QueenOfSpadesPlayed = false, IsResolved = false;
    LUMIDOR_RECORD(Index, StartedWithHeartsBroken, PlayedCards, WinningPlay, Hearts, QueenOfSpadesPlayed,
                   IsResolved)

    static FlatTrick Deflate(const HsTrick& trick);
    std::optional<HsTrick> Inflate() const;
};

struct HsRound::FlatRound {
    struct PlayerStatsSave {
        int HeartsTaken = 0;
        bool QueenOfSpadesTaken = false;
        LUMIDOR_RECORD(HeartsTaken, QueenOfSpadesTaken)
    };

    int Index = 0, NTricksPlayed = 0;
    bool PassPhaseComplete = false;
    std::optional<int> MoonShotPlayer;
    bool AreHeartsBroken = false;
    HsPassRule PassRule{};
    std::optional<std::vector<PlayerStatsSave>> PlayerStats;
    std::optional<HsTrick::FlatTrick> CurrentTrick;
    std::optional<std::vector<int>> Discards;
    LUMIDOR_RECORD(Index, NTricksPlayed, PassPhaseComplete, MoonShotPlayer, AreHeartsBroken, PassRule,
                   PlayerStats, CurrentTrick, Discards)

    static FlatRound Deflate(const HsRound& round);
    std::optional<HsRound> Inflate() const;
};

struct HsGame::FlatGame {
    int CurrentPlayer = 0;
    std::optional<HsRound::FlatRound> CurrentRound;
    bool IsComplete = false;
    int NRoundsPlayed = 0;
    std::optional<std::vector<HsPlayerState::FlatPlayer>> Players;
    int TargetScore = 0;
    LUMIDOR_RECORD(CurrentPlayer, CurrentRound, IsComplete, NRoundsPlayed, Players, TargetScore)

    static FlatGame Deflate(const HsGame& game);  // after its first deal
    std::optional<HsGame> Inflate() const;
};
using FlatGame = HsGame::FlatGame;

// Whether the fields of a restored game agree with each other, so that it can be played to its end.
bool IsPlayable(const HsGame& game);

}  // namespace lumidor::hearts
