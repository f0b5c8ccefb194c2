/*
 * Places klondike's piles on the screen. BuildTable puts them all on a grid of seven slots, so
 * that the foundations and the stock line up with the columns below. The stock and the fanned
 * waste are one pile on the table as in the round, and BigPile works out from the cards' faces
 * where each of them goes.
 */
#include "games/cards/klondike/table_view.h"

namespace lumidor::klondike {
namespace {

// A pitch of 143 with cards 128 wide leaves a gap of 15 between neighbours.
constexpr float cardWidth = 128, pitch = 143, left = 47, topRow = 250, columnsRow = 500;  // pixels

constexpr Vec2 Slot(int index, float top)
{
    return CardAt(left + index * pitch, top, cardWidth);
}

constexpr Vec2 stockAt = Slot(numColumns - 1, topRow);
// Of the waste's top three cards, from the stock; the top one first.
constexpr float cardPositions[] = {Pixels(-146), Pixels(-212), Pixels(-278)};

constexpr TableSettings settings{
    .cardWidth = cardWidth,
    .verticalDistance = Pixels(68),
    .hiddenDistance = Pixels(25),
    .verticalOffset = Pixels(120),
    .horizontalDistance = Pixels(pitch * 0.8f),
    .targetPileDistance = {Pixels(pitch * 0.6f), Pixels(140)},
    .dealFrom = stockAt,
    .spreadsHeldCards = true,
};

// The stock, with the waste fanned out beside it.
class BigPile : public PileBase {
public:
    BigPile() : PileBase(bigPile), restartSprite(AddSign("restart")) {}

    // With five cards dealt, the last lies at -146, the one before at -212 and the other three on
    // one spot at -278. That is less than two slots (286) from the stock, so the fan keeps clear
    // of the foundations.
    std::vector<Spot> SpotsFor(const CardList& list) const override
    {
        int count = int(list.size()), numDealt = int(std::ranges::count(list, true, &CardInfo::isRevealed));
        int deepest = int(std::size(cardPositions)) - 1;
        std::vector<Spot> spots;
        for (int i = 0; i < numDealt; ++i)
            spots.push_back(
                {{cardPositions[std::min(numDealt - 1 - i, deepest)], 0}, BIGPILE + ordersPerCard * i});
        // The order falls along the list, so the card to be drawn next lies on top.
        for (int i = numDealt; i < count; ++i) spots.push_back({{}, BIGPILE + ordersPerCard * (count - i)});
        return spots;
    }
    // The sign goes only when stock and waste are both empty, the case in which PressStock does
    // nothing.
    void OnShown(const CardList& list) override { restartSprite.object.SetActive(!list.empty()); }

private:
    Image& restartSprite;  // seen once the stock is used up
};

}  // namespace

CardTable& BuildTable(SceneObject& parent)
{
    auto& table = parent.Add("Piles").With<CardTable>(settings);
    for (int suit = 0; suit < numSuits; ++suit) table.AddPile<TargetPile>(Slot(suit, topRow), Suit(suit));
    for (int column = 0; column < numColumns; ++column) table.AddColumn(Slot(column, columnsRow), column);
    table.AddPile<BigPile>(stockAt);
    return table;
}

}  // namespace lumidor::klondike
