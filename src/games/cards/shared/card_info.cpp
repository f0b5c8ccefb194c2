/*
 * Turns cards into text and back, and builds a deck. `ParseCards` reads what `CardListToString`
 * writes, face-down cards included, since both go by the same two rows of letters.
 */
#include "games/cards/shared/card_info.h"

#include <cctype>
#include <stdexcept>

namespace lumidor::cards {
namespace {

// A letter's place is the number minus ace, or the `Suit`, so the order matters.
constexpr std::string_view rankLetters = "A23456789TJQK", suitLetters = "HDCS";

}  // namespace

std::string RankText(int number)
{
    return number == 10 ? "10" : std::string(1, rankLetters.at(number - ace));
}

std::string CardInfo::ToString() const
{
    return RankText(number) + suitLetters[int(suit)];
}

std::string CardInfo::Name() const
{
    return {rankLetters.at(number - ace), suitLetters[int(suit)]};
}

CardList NewDeck(bool isRevealed)
{
    CardList deck;
    for (int suit = 0; suit < numSuits; ++suit)
        for (int number = ace; number <= king; ++number) deck.push_back({number, Suit(suit), isRevealed});
    return deck;
}

std::string CardListToString(std::span<const CardInfo> cards)
{
    std::string text;
    for (CardInfo card : cards) {
        if (!text.empty()) text += ' ';
        for (char letter : card.Name()) text += card.isRevealed ? letter : char(std::tolower(letter));
    }
    return text;
}

CardList ParseCards(std::string_view text)
{
    CardList cards;
    // Two letters and a separator, which is not checked, make a step of 3; a single letter left at
    // the end is ignored. Ten is "T", and "10H" throws.
    for (std::size_t at = 0; at + 1 < text.size(); at += 3) {
        auto rank = rankLetters.find(char(std::toupper(text[at])));
        auto suit = suitLetters.find(char(std::toupper(text[at + 1])));
        if (rank == text.npos || suit == text.npos)
            throw std::invalid_argument("Not a card: " + std::string(text.substr(at, 2)));
        // The case of the suit letter decides, as a digit has none.
        cards.push_back({int(rank) + ace, Suit(suit), std::isupper(text[at + 1]) != 0});
    }
    return cards;
}

}  // namespace lumidor::cards
