/*
 * Builds a round from text by taking each named card out of a fresh deck, so that no card is used
 * twice and copies of a card keep their own deckIndex. Cards that aren't named are left out of the
 * round.
 */
#include "games/cards/spider/position.h"

#include "collections/list_extensions.h"

namespace lumidor::spider {

Round Position(SpiderRuleSet rules, const std::vector<std::string_view>& columns,
               const std::vector<std::string_view>& stock)
{
    ClassicCards deck = rules.GenerateCards();
    auto take = [&](const CardList& infos) {
        ClassicCards pile;
        for (CardInfo info : infos) {
            pile.push_back(deck.at(IndexOf(deck, [&](ClassicCard card) { return card.Info() == info; })));
            std::erase(deck, pile.back());
        }
        return pile;
    };

    Round round(rules);
    for (int i = 0; auto text : columns) {
        CardList infos = ParseCards(text);
        round.columns.at(i++) =
            Column(take(infos), int(std::ranges::count(infos, false, &CardInfo::isRevealed)));
    }
    // Two texts for five piles give 3: piles 3 and 4 are filled, and the earlier ones count as
    // dealt.
    round.stockpile.nextPileIdx = rules.NumStockPiles() - int(stock.size());
    for (int i = round.stockpile.nextPileIdx; auto text : stock)
        round.stockpile.piles.at(i++) = take(ParseCards(text));
    return round;
}

}  // namespace lumidor::spider
