/*
 * Carries a game from the choice of a dealer through the deal and the turns to the first empty
 * hand. SelectDealer comes first, then DealCards, which also opens the first turn; from then on
 * state_ tells which action is due. Discard, Draw, Keep and SelectWildSuit change hands and piles,
 * then either wait for a further choice or pass the turn through StartNextPlayerTurn. The current
 * and the vulnerable player are pointers into players_, and the last card of a pile is its top.
 */
#include "games/cards/card_party/core/rules.h"

#include "collections/list_extensions.h"
#include "foundation/random_pick.h"
#include "foundation/text/format.h"
#include "games/cards/card_party/core/error_sink.h"

namespace lumidor::card_party {
namespace {

void Append(CpCards& to, const CpCards& cards)
{
    to.insert(to.end(), cards.begin(), cards.end());
}

// Reverse and Wild may open because TurnUpFirstCard handles them; the ranks refused here act on a
// next player.
bool MayOpenTheGame(CpCard card)
{
    return card.Rank != CpRank::Skip && card.Rank != CpRank::DrawTwo && card.Rank != CpRank::DrawFour;
}

std::string Names(const CpCards& cards)
{
    std::string names;
    for (auto& card : cards) names += " " + card.Name();
    return names;
}

}  // namespace

CpCards CpGame::DefaultDeck()
{
    CpCards deck;
    // The size is read before the card is added, so the first numbers run 0, 1, 2 and the two
    // copies of a card differ in theirs.
    auto add = [&](CpSuit suit, CpRank rank) { deck.push_back({std::uint8_t(deck.size()), suit, rank}); };
    for (CpSuit suit : playingSuits) {
        add(suit, CpRank::Zero);
        // This relies on the order of CpRank: what lies from One to Reverse comes twice in each
        // colour, Zero once.
        for (int rank = int(CpRank::One); rank <= int(CpRank::Reverse); ++rank) {
            add(suit, CpRank(rank));
            add(suit, CpRank(rank));
        }
    }
    for (int i = 0; i < 4; ++i) {
        add(CpSuit::Wild, CpRank::Wild);
        add(CpSuit::Wild, CpRank::DrawFour);
    }
    return deck;
}

std::shared_ptr<CpGame> CpGame::CreateDefault(const std::vector<std::string>& names)
{
    CpPlayerList::Builder players;
    // Comparing addresses instead of texts picks out the first entry even if another player has
    // the same name.
    for (auto& name : names)
        players.AddPlayer(&name == &names[0] ? CpPlayerKind::User : CpPlayerKind::Cpu, name);
    return std::make_shared<CpGame>(players.Build());
}

// Members are initialised in the order of their declaration, so players_ is in place before the
// two pointers into it are taken. Declaring them the other way round would break this.
CpGame::CpGame(CpPlayerList players, Position position)
    : state_(position.state),
      playDirection_(position.playDirection),
      discardOrKeepCard_(position.discardOrKeepCard),
      players_(std::move(players)),
      currentPlayer_(position.currentPlayer ? &players_[*position.currentPlayer] : nullptr),
      vulnerablePlayer_(position.vulnerablePlayer ? &players_[*position.vulnerablePlayer] : nullptr),
      discardPile_(std::move(position.discardPile)),
      drawPile_(std::move(position.drawPile)),
      currentWildSuit_(position.currentWildSuit)
{}

// --- questions ----------------------------------------------------------------------------------------

bool CpGame::IsSelectingSuit() const
{
    return state_ == CpGameState::PlayerTurnSelectWildInitialDiscard ||
           state_ == CpGameState::PlayerTurnSelectWild;
}

const CpPlayer* CpGame::NextPlayer() const
{
    return currentPlayer_ ? &players_[NextPlayerFrom(currentPlayer_->Id, playDirection_)] : nullptr;
}

CpPlayerId CpGame::NextPlayerFrom(CpPlayerId id, CpPlayDirection direction) const
{
    // Going back one seat is written as count - 1 steps forward, which keeps the remainder from
    // turning negative: of 4 players, seat 0 is followed counterclockwise by (0 + 3) % 4 = 3.
    int count = players_.Count(), step = direction == CpPlayDirection::Clockwise ? 1 : count - 1;
    return CpPlayerId::FromIndex((id.Index + step) % count);
}

std::optional<CpCard> CpGame::TopDiscard() const
{
    return discardPile_.empty() ? std::nullopt : std::optional(discardPile_.back());
}

std::optional<CpSuit> CpGame::CurrentSuit() const
{
    if (discardPile_.empty()) return {};
    return discardPile_.back().IsWild() ? currentWildSuit_ : discardPile_.back().Suit;
}

bool CpGame::CanDiscard(CpCard card) const
{
    // Needs a top discard: without one, value() throws for a coloured card. While a wild card
    // waits for its colour CurrentSuit() is empty and equals no suit, so only wild cards fit.
    return card.IsWild() || card.Suit == CurrentSuit() || card.Rank == TopDiscard().value().Rank;
}

bool CpGame::HasAnyDiscards(const CpPlayer& player) const
{
    return std::ranges::any_of(player.Hand, [this](CpCard card) { return CanDiscard(card); });
}

// Of two equal hands the earlier seat is ahead.
std::optional<int> CpGame::FindCurrentRank(CpPlayerId id) const
{
    if (id.Index < 0 || id.Index >= players_.Count()) return {};
    // Pairs compare by hand size first, then by seat. With 3, 1 and 3 cards, seat 1 is first, seat
    // 0 second and seat 2 third.
    auto standing = [](const CpPlayer& player) { return std::pair(player.Hand.size(), player.Id.Index); };
    auto isAhead = [&](const CpPlayer& other) { return standing(other) < standing(players_[id]); };
    return 1 + int(std::ranges::count_if(players_, isAhead));
}

std::string CpGame::ToString() const
{
    std::string text = Format("{0}, turn of {1}, {2}, colour {3}", state_, IdOf(currentPlayer_),
                              playDirection_, CurrentSuit().value_or(CpSuit::Wild));
    if (discardOrKeepCard_) text += ", drawn " + discardOrKeepCard_->Name();
    if (vulnerablePlayer_) text += ", vulnerable " + vulnerablePlayer_->ToString();
    for (auto& player : players_) text += Format("\n{0} {1}:{2}", player, player.Name, Names(player.Hand));
    return text + "\nDiscards:" + Names(discardPile_) + "\nStock:" + Names(drawPile_);
}

// --- the deal -----------------------------------------------------------------------------------------

void CpGame::SelectDealer(CpEventLog& log)
{
    Shuffle(drawPile_);
    for (auto& player : players_) player.Hand.push_back(DrawTop());
    // On equal points max_element returns the first, so the earlier seat deals. The drawn cards
    // stay in the hands until DealCards collects them.
    currentPlayer_ =
        &*std::ranges::max_element(players_, {}, [](auto& player) { return player.Hand[0].Points(); });
    Report(CpWonDealerDrawEvent{currentPlayer_}, log);
    state_ = CpGameState::DealerSelected;
}

void CpGame::DealCards(CpEventLog& log)
{
    // The cards drawn for the dealer go back before the shuffle, so that the hands start empty and
    // the deal has the whole deck.
    for (auto& player : players_) Append(drawPile_, std::exchange(player.Hand, {}));
    Shuffle(drawPile_);
    CpCardsDealtEvent dealt;
    for (auto& player : players_) {
        // This draw never refills the pile, which must hold 8 cards for each player and an opening
        // card after them.
        player.Hand = DrawTop(NInitialCardsDealt);
        dealt.PlayerCards.emplace_back(&player, player.Hand);
    }
    Report(std::move(dealt), log);
    TurnUpFirstCard(log);
}

void CpGame::TurnUpFirstCard(CpEventLog& log)
{
    CpCard card = DrawTop();
    // A refused card goes to the bottom, so the others come up before it does.
    for (; !MayOpenTheGame(card); card = DrawTop()) drawPile_.insert(drawPile_.begin(), card);
    discardPile_.push_back(card);
    Report(CpDiscardedEvent{nullptr, card}, log);

    if (card.Rank == CpRank::Reverse) {
        ReservePlayDirection(log);
        return StartTurn(nullptr, log);  // the dealer's own
    }
    StartNextPlayerTurn(Forfeit::No, log);
    // Must follow the call above, which sets the state to PlayerTurnDiscardOrDraw. The same
    // player's turn is reported again once the colour is chosen, then with discards judged by that
    // colour.
    if (card.Rank == CpRank::Wild) state_ = CpGameState::PlayerTurnSelectWildInitialDiscard;
}

// --- a turn -------------------------------------------------------------------------------------------

void CpGame::Discard(CpCard card, CpEventLog& log)
{
    CpPlayer& player = *currentPlayer_;
    // A colour chosen for an earlier wild card must not pass to a new one, which would then seem
    // to have its colour already.
    currentWildSuit_.reset();
    std::erase(player.Hand, card);
    ++player.DiscardedCardCount;
    discardPile_.push_back(card);
    Report(CpDiscardedEvent{&player, card}, log);
    discardOrKeepCard_.reset();

    // Set before the effect, since StartNextPlayerTurn decides there whether the mark stays.
    if (player.Hand.size() == 1) vulnerablePlayer_ = &player;
    // A last card has no effect: going out with a DrawTwo makes nobody draw, and the winner stays
    // the current player.
    if (!player.Hand.empty()) return ApplyEffect(card.Rank, log);
    Report(CpWonGameEvent{&player}, log);
    state_ = CpGameState::GameOver;
}

void CpGame::ApplyEffect(CpRank rank, CpEventLog& log)
{
    switch (rank) {
        case CpRank::Skip: return SkipNextPlayer(log);
        case CpRank::DrawTwo:
            // The penalty comes before the turn moves on, because its victim is found from the
            // current player.
            PlayerDrawX(PlayerAfter(*currentPlayer_), NCardsForDrawTwo, *currentPlayer_, log);
            return StartNextPlayerTurn(Forfeit::Yes, log);
        case CpRank::Reverse: ReservePlayDirection(log); return StartNextPlayerTurn(Forfeit::No, log);
        case CpRank::Wild:
        // The turn stays with this player until SelectWildSuit, which also deals out the DrawFour
        // penalty.
        case CpRank::DrawFour: state_ = CpGameState::PlayerTurnSelectWild; return;
        default: return StartNextPlayerTurn(Forfeit::No, log);
    }
}

std::optional<CpCard> CpGame::Draw(CpEventLog& log)
{
    if (state_ != CpGameState::PlayerTurnDiscardOrDraw)
        CardParty::ReportError(Format("Expected state PlayerTurnDiscardOrDraw, but it was {0}", state_));
    auto card = DrawOne(log);
    bool isPlayable = card && CanDiscard(*card);
    if (card) {
        // The card joins the hand even if it can be played, so Discard finds it there and Keep has
        // nothing to move.
        currentPlayer_->Hand.push_back(*card);
        Report(CpDrewEvent{currentPlayer_, *card, isPlayable}, log);
    }
    if (isPlayable) {
        state_ = CpGameState::PlayerTurnDiscardOrKeep;
        discardOrKeepCard_ = card;
    } else {
        // Also reached when there was no card to draw; then the log shows just the next turn.
        StartNextPlayerTurn(Forfeit::No, log);
    }
    return card;
}

void CpGame::Keep(CpCard card, CpEventLog& log)
{
    Report(CpKeptEvent{currentPlayer_, card}, log);
    discardOrKeepCard_.reset();
    StartNextPlayerTurn(Forfeit::No, log);
}

void CpGame::SelectWildSuit(CpSuit suit, CpEventLog& log)
{
    currentWildSuit_ = suit;
    Report(CpSelectedSuitEvent{currentPlayer_, suit}, log);
    // After an opening wild card, whoever chose the colour has yet to play, so the turn starts
    // with them instead of passing on.
    if (state_ == CpGameState::PlayerTurnSelectWildInitialDiscard) return StartTurn(nullptr, log);
    if (discardPile_.back().Rank != CpRank::DrawFour) return StartNextPlayerTurn(Forfeit::No, log);
    PlayerDrawX(PlayerAfter(*currentPlayer_), NCardsForDrawFour, *currentPlayer_, log);
    StartNextPlayerTurn(Forfeit::Yes, log);
}

// --- the last card ------------------------------------------------------------------------------------

void CpGame::DeclareLastCard(CpPlayerId id, CpEventLog& log)
{
    // With nobody vulnerable IdOf is empty and differs from every id, so one test covers that case
    // too.
    if (IdOf(vulnerablePlayer_) != id)
        return Log::Warning(Format("{0} can't declare last card because they are not vulnerable", id));
    Report(CpDeclaredLastCard{std::exchange(vulnerablePlayer_, nullptr)}, log);
}

void CpGame::ChallengeLastCard(const CpPlayer& challenger, CpEventLog& log)
{
    if (!vulnerablePlayer_)
        return Log::Warning(Format("{0} can't challenge last card because nobody is vulnerable", challenger));
    Report(CpLostLastCardChallenge{&challenger, vulnerablePlayer_}, log);
    // Clearing the mark as the penalty is drawn keeps a second challenge from hitting the same
    // player. Whose turn it is doesn't change.
    PlayerDrawX(*std::exchange(vulnerablePlayer_, nullptr), NCardsForLostChallenge, challenger, log);
}

// --- drawing ------------------------------------------------------------------------------------------

CpCard CpGame::DrawTop()
{
    return RemoveLast(drawPile_);
}

// The former top card comes last.
CpCards CpGame::DrawTop(int count)
{
    // Filled from the back to keep the pile's order: from 5 6 7 with 7 on top, two cards come out
    // as 6 7.
    CpCards cards(count);
    while (count > 0) cards[--count] = DrawTop();
    return cards;
}

std::optional<CpCard> CpGame::DrawOne(CpEventLog& log)
{
    // The top discard must stay for the next play to match, so reclaiming takes at least two
    // discards.
    if (drawPile_.empty() && discardPile_.size() > 1) ReclaimDiscards(log);
    if (drawPile_.empty()) return {};
    return DrawTop();
}

void CpGame::ReclaimDiscards(CpEventLog& log)
{
    CpCard top = RemoveLast(discardPile_);
    // The chosen wild colour is left alone, as the card it belongs to is still on top.
    drawPile_ = std::exchange(discardPile_, CpCards{top});
    Report(CpDiscardsReclaimed{drawPile_}, log);
    Shuffle(drawPile_);
}

void CpGame::PlayerDrawX(CpPlayer& player, int count, const CpPlayer& instigator, CpEventLog& log)
{
    CpCards cards;
    // Both piles may run out on the way: if 4 are due and 2 can be had, the player gets 2 and the
    // event lists those.
    for (int i = 0; i < count; ++i)
        if (auto card = DrawOne(log)) cards.push_back(*card);
    Append(player.Hand, cards);
    Report(CpDrewXEvent{&player, &instigator, playDirection_, std::move(cards)}, log);
}

// --- whose turn it is ---------------------------------------------------------------------------------

CpPlayer& CpGame::PlayerAfter(const CpPlayer& player)
{
    return players_[NextPlayerFrom(player.Id, playDirection_)];
}

void CpGame::StartTurn(const CpPlayer* previous, CpEventLog& log)
{
    state_ = CpGameState::PlayerTurnDiscardOrDraw;
    Report(CpPlayerTurnStarted{currentPlayer_, previous, HasAnyDiscards(*currentPlayer_), playDirection_},
           log);
}

void CpGame::StartNextPlayerTurn(Forfeit forfeit, CpEventLog& log)
{
    // Compares before the turn moves. If seat 0 comes down to one card it is still current here
    // and stays vulnerable; when seat 1 ends its turn the two differ and the mark goes.
    if (vulnerablePlayer_ != currentPlayer_) vulnerablePlayer_ = nullptr;
    const CpPlayer* previous = std::exchange(currentPlayer_, &PlayerAfter(*currentPlayer_));
    // Of 4 players going clockwise, seat 0 passes over seat 1 to seat 2. The previous player
    // reported is still seat 0, who acted.
    if (forfeit == Forfeit::Yes) currentPlayer_ = &PlayerAfter(*currentPlayer_);
    StartTurn(previous, log);
}

void CpGame::SkipNextPlayer(CpEventLog& log)
{
    // Reported first, since NextPlayer() would name someone else once the turn has moved.
    Report(CpSkippedEvent{currentPlayer_, NextPlayer()}, log);
    StartNextPlayerTurn(Forfeit::Yes, log);
}

void CpGame::ReservePlayDirection(CpEventLog& log)
{
    using enum CpPlayDirection;
    // Flipped before the report, so the event carries the new direction, and before the caller
    // picks who plays next.
    playDirection_ = playDirection_ == Clockwise ? CounterClockwise : Clockwise;
    Report(CpReversedEvent{currentPlayer_, playDirection_}, log);
}

}  // namespace lumidor::card_party
