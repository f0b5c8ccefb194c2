// The rules: play a card of the top card's colour or rank, or draw; the first empty hand wins.
//
// Each action is applied at once and appends its events to the caller's log. The caller decides who acts,
// and may only ask for what the state allows: nothing here checks it.
#pragma once
#include <memory>

#include "games/cards/card_party/core/events.h"

namespace lumidor::card_party {

// Saved games hold these values.
LUMIDOR_ENUM(CpGameState, SelectDealer, DealerSelected, PlayerTurnSelectWildInitialDiscard,
             PlayerTurnDiscardOrDraw, PlayerTurnDiscardOrKeep, PlayerTurnSelectWild, GameOver);

class CpGame {
public:
    static constexpr int NInitialCardsDealt = 8;
    static constexpr int NCardsForDrawTwo = 1;  // a house rule, which the card's face shows
    static constexpr int NCardsForDrawFour = 4, NCardsForLostChallenge = 2;
    static constexpr std::uint32_t BinarySignature = 0xFAAAAAAF;
    static constexpr std::uint16_t BinaryVersion = 1;

    // A game, apart from its players.
    struct Position {
        CpGameState state = CpGameState::SelectDealer;
        CpPlayDirection playDirection = CpPlayDirection::Clockwise;
        std::optional<CpPlayerId> currentPlayer, vulnerablePlayer;
        std::optional<CpCard> discardOrKeepCard;
        CpCards discardPile, drawPile;  // bottom first
        std::optional<CpSuit> currentWildSuit;
    };

    static CpCards DefaultDeck();
    // The first name is the person's.
    static std::shared_ptr<CpGame> CreateDefault(const std::vector<std::string>& names);
    explicit CpGame(CpPlayerList players) : CpGame(std::move(players), {.drawPile = DefaultDeck()}) {}
    CpGame(CpPlayerList players, Position position);  // throws std::out_of_range for an unknown player
    CpGame(const CpGame&) = delete;                   // events point into it

    // --- questions --------------------------------------------------------------------------------------
    CpGameState State() const { return state_; }
    bool IsSelectingSuit() const;
    CpPlayDirection PlayDirection() const { return playDirection_; }
    const CpPlayerList& Players() const { return players_; }
    const CpPlayer* CurrentPlayer() const { return currentPlayer_; }  // null at first, the winner at the end
    bool IsUsersTurn() const { return currentPlayer_ && currentPlayer_->IsUser(); }
    const CpPlayer* NextPlayer() const;
    CpPlayerId NextPlayerFrom(CpPlayerId id, CpPlayDirection direction) const;
    // Has come down to one card, and may be challenged until the next player's turn ends.
    const CpPlayer* VulnerablePlayer() const { return vulnerablePlayer_; }
    std::optional<CpCard> DiscardOrKeepCard() const { return discardOrKeepCard_; }  // just drawn; in the hand
    const CpCards& DiscardPile() const { return discardPile_; }
    const CpCards& DrawPile() const { return drawPile_; }
    int DrawPileCardCount() const { return int(drawPile_.size()); }
    std::optional<CpCard> TopDiscard() const;
    std::optional<CpSuit> CurrentSuit() const;  // none while a wild card waits for its colour
    bool CanDiscard(CpCard card) const;
    bool HasAnyDiscards(const CpPlayer& player) const;
    std::optional<int> FindCurrentRank(CpPlayerId id) const;  // the place, from 1, by the cards left
    std::string ToString() const;                             // a line for each hand and pile

    // --- actions ----------------------------------------------------------------------------------------
    void SelectDealer(CpEventLog& log);
    void DealCards(CpEventLog& log);
    void Discard(CpCard card, CpEventLog& log);
    // When all cards but the top discard are in the hands there is none to draw, and the turn passes.
    std::optional<CpCard> Draw(CpEventLog& log);
    void Keep(CpCard card, CpEventLog& log);
    void SelectWildSuit(CpSuit suit, CpEventLog& log);
    void DeclareLastCard(CpPlayerId id, CpEventLog& log);
    void ChallengeLastCard(const CpPlayer& challenger, CpEventLog& log);

    // --- the saved form, see saved_game.h ---------------------------------------------------------------
    void Write(BinaryWriter& writer) const;
    static Result<std::shared_ptr<CpGame>> Read(BinaryReader& reader);

private:
    enum class Forfeit { No, Yes };  // whether the next player loses the turn

    static bool ValidateState(CpGameState state) { return state <= CpGameState::GameOver; }
    static bool ValidatePlayDirection(CpPlayDirection way)
    {
        return way <= CpPlayDirection::CounterClockwise;
    }

    void Report(CpEvent::Details details, CpEventLog& log) const
    {
        log.push_back({this, std::move(details)});
    }
    CpPlayer& PlayerAfter(const CpPlayer& player);
    CpCard DrawTop();
    CpCards DrawTop(int count);
    std::optional<CpCard> DrawOne(CpEventLog& log);
    void ReclaimDiscards(CpEventLog& log);
    void PlayerDrawX(CpPlayer& player, int count, const CpPlayer& instigator, CpEventLog& log);
    void TurnUpFirstCard(CpEventLog& log);
    void ApplyEffect(CpRank rank, CpEventLog& log);
    void StartTurn(const CpPlayer* previous, CpEventLog& log);
    void StartNextPlayerTurn(Forfeit forfeit, CpEventLog& log);
    void SkipNextPlayer(CpEventLog& log);
    void ReservePlayDirection(CpEventLog& log);  // reverses it

    CpGameState state_;
    CpPlayDirection playDirection_;
    std::optional<CpCard> discardOrKeepCard_;
    CpPlayerList players_;
    CpPlayer *currentPlayer_, *vulnerablePlayer_;
    CpCards discardPile_, drawPile_;
    std::optional<CpSuit> currentWildSuit_;
};

}  // namespace lumidor::card_party
