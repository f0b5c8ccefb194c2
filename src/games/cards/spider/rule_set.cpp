/*
 * Lays out the deck of a rule set, shuffles it by seed and stores the rules in a few bits. The
 * order of the generated cards and that of the random draws together decide what a seed deals, so
 * a change to either makes known seeds give other deals.
 */
#include "games/cards/spider/rule_set.h"

#include "foundation/seeded_random.h"

namespace lumidor::spider {
namespace {

constexpr int initialCardsDealtSingleDeck[] = {1, 2, 3, 4, 5, 6, 7};
constexpr int initialCardsDealtTwoDecks[] = {6, 6, 6, 6, 5, 5, 5, 5, 5, 5};
constexpr ClassicSuit suits[] = {ClassicSuit::Spades, ClassicSuit::Hearts, ClassicSuit::Clubs,
                                 ClassicSuit::Diamonds};
constexpr int decksBits = 2, suitsBits = 3;

}  // namespace

std::span<const int> SpiderRuleSet::InitialCardsDealt() const
{
    if (nDecks == 2) return initialCardsDealtTwoDecks;
    return initialCardsDealtSingleDeck;
}

ClassicCards SpiderRuleSet::GenerateCards() const
{
    ClassicCards all;
    // Each rank has four copies per deck, shared out among the suits: with two suits, copies 0 and
    // 1 are spades, 2 and 3 hearts. A card's deckIndex is its place in this list, and CheckCards
    // looks it up that way.
    for (int deck = 0; deck < nDecks; ++deck)
        for (int number = ace; number <= king; ++number)
            for (int copy = 0; copy < numSuits; ++copy)
                all.push_back(
                    {std::int16_t(all.size()), suits[copy * nSuits / numSuits], ClassicRank(number)});
    return all;
}

ClassicCards SpiderRuleSet::Shuffled(int seed) const
{
    ClassicCards deck = GenerateCards();
    SeededRandom random(seed);
    for (int i = 0, count = int(deck.size()); i < count - 1; ++i)
        std::swap(deck[i], deck[i + random.Next(count - i)]);
    return deck;
}

void SpiderRuleSet::Write(BitWriter& writer) const
{
    writer.WriteBits(nDecks, decksBits);
    writer.WriteBits(nSuits, suitsBits);
}

SpiderRuleSet SpiderRuleSet::Read(BitReader& reader)
{
    // Values in braces are evaluated from left to right, so the decks are read first, as they were
    // written.
    return {reader.ReadBits(decksBits), reader.ReadBits(suitsBits)};
}

}  // namespace lumidor::spider
