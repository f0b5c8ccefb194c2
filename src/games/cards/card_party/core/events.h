// What the rules report of each action. The table shows these events one after the other.
#pragma once
#include <deque>
#include <variant>

#include "games/cards/card_party/core/player.h"

namespace lumidor::card_party {

class CpGame;

LUMIDOR_ENUM(CpPlayDirection, Clockwise, CounterClockwise);  // clockwise: from seat i to seat i + 1

// The players are the game's own, and never null unless a comment says so.
struct CpWonDealerDrawEvent {
    const CpPlayer* Winner;
};
struct CpCardsDealtEvent {
    std::vector<std::pair<const CpPlayer*, CpCards>> PlayerCards;
};
struct CpPlayerTurnStarted {
    const CpPlayer* CurrentPlayer;
    const CpPlayer* PreviousPlayer;  // null where no turn has just ended
    bool HasAnyDiscards;
    CpPlayDirection PlayDirection;
};
struct CpSkippedEvent {
    const CpPlayer *SkippedBy, *Skipped;
};
struct CpReversedEvent {
    const CpPlayer* ReversedBy;
    CpPlayDirection NewPlayDirection;
};
struct CpDrewXEvent {  // a penalty
    const CpPlayer *DrawingPlayer, *Instigator;
    CpPlayDirection PlayDirection;
    CpCards Cards;
};
struct CpDrewEvent {
    const CpPlayer* Player;
    CpCard Card;
    bool CanDiscard;  // then the player plays or keeps it
};
struct CpKeptEvent {
    const CpPlayer* Player;
    CpCard Card;
};
struct CpDiscardedEvent {
    const CpPlayer* Player;  // null for the card that is turned up after the deal
    CpCard Card;
};
struct CpSelectedSuitEvent {
    const CpPlayer* Player;
    CpSuit Suit;
};
struct CpDeclaredLastCard {
    const CpPlayer* Player;
};
struct CpLostLastCardChallenge {
    const CpPlayer *Challenger, *Loser;
};
struct CpDiscardsReclaimed {
    CpCards Reclaimed;  // bottom first, as they lay before the shuffle
};
struct CpWonGameEvent {
    const CpPlayer* Winner;
};

// In the order of CpEvent::Details. Saved games hold these values.
LUMIDOR_ENUM(CpEventKind, WonDealerDraw, CardsDealt, PlayerTurnStarted, Skipped, Reversed, DrewX, Drew, Kept,
             Discarded, SelectedSuit, DeclaredLastCard, LostLastCardChallenge, DiscardsReclaimed, WonGame);

struct CpEvent;
using CpEventLog = std::deque<CpEvent>;  // oldest first

struct CpEvent {
    static constexpr int MaxLogSaveLength = 64;
    using Details = std::variant<CpWonDealerDrawEvent, CpCardsDealtEvent, CpPlayerTurnStarted, CpSkippedEvent,
                                 CpReversedEvent, CpDrewXEvent, CpDrewEvent, CpKeptEvent, CpDiscardedEvent,
                                 CpSelectedSuitEvent, CpDeclaredLastCard, CpLostLastCardChallenge,
                                 CpDiscardsReclaimed, CpWonGameEvent>;

    const CpGame* Game = nullptr;  // which may have gone on since
    Details details;

    CpEventKind Kind() const { return CpEventKind(details.index()); }
    template<class Kind>
    const Kind* As() const  // null for an event of another kind
    {
        return std::get_if<Kind>(&details);
    }
    std::string ToString() const;

    // --- the saved form, see saved_game.h ---------------------------------------------------------------
    void Write(BinaryWriter& writer) const;
    static void WriteLog(const CpEventLog& log, BinaryWriter& writer);
    static Result<CpEvent> Read(const CpGame& game, BinaryReader& reader);
    static Result<CpEventLog> ReadLog(const CpGame& game, BinaryReader& reader);
};

}  // namespace lumidor::card_party
