/*
 * Builds a game position from card names by taking the named cards out of a full deck: first the
 * hands, then the discards, then the next draws. What is left goes under one of the two piles, so
 * the whole deck stays in play.
 */
#include "games/cards/card_party/core/notation.h"

#include <algorithm>

#include "foundation/text/texts.h"

namespace lumidor::card_party {
namespace {

CpCard Find(const CpCards& cards, const std::string& name)
{
    auto found = std::ranges::find(cards, name, &CpCard::Name);
    if (found == cards.end()) throw std::invalid_argument("There is no card " + name);
    return *found;
}

CpCards TakeFrom(CpCards& deck, const std::string& names)
{
    CpCards taken;
    for (auto& name : Split(names, ' ')) {
        if (name.empty()) continue;
        taken.push_back(Find(deck, name));
        // A card that has been handed out must leave the deck, or a later text could get the same
        // one.
        std::erase(deck, taken.back());
    }
    return taken;
}

}  // namespace

std::shared_ptr<CpGame> WrittenGame::ToGame() const
{
    CpCards deck = CpGame::DefaultDeck();
    CpPlayerList::Builder players;
    for (int i = 0; i < int(hands.size()); ++i) {
        auto kind = i == 0 ? CpPlayerKind::User : CpPlayerKind::Cpu;
        players.AddPlayer({CpPlayerId::FromIndex(i), kind, i == 0 ? "YOU" : "P" + std::to_string(i),
                           TakeFrom(deck, hands[i])});
    }
    CpGame::Position position{.state = CpGameState::PlayerTurnDiscardOrDraw,
                              .currentPlayer = CpPlayerId::FromIndex(currentPlayer)};
    position.discardPile = TakeFrom(deck, discards);
    position.drawPile = TakeFrom(deck, nextDraws);
    // The top of a pile is its last card: "R7 GS" is taken as R7, GS and turned into GS, R7, so R7
    // is drawn first.
    std::ranges::reverse(position.drawPile);
    CpCards& withRest = restIsDiscarded ? position.discardPile : position.drawPile;
    // The front is the bottom, so the rest lies below the named cards.
    withRest.insert(withRest.begin(), deck.begin(), deck.end());
    return std::make_shared<CpGame>(players.Build(), std::move(position));
}

CpCard CardInHand(const CpPlayer& player, const std::string& name)
{
    return Find(player.Hand, name);
}

}  // namespace lumidor::card_party
