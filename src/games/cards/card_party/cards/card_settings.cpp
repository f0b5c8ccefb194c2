/*
 * Finds the colour and text of a card's face, where an entry for the exact card goes before the
 * separate lists of colours and ranks. The default lists are built at the first call and shared
 * from then on. Signs and wheel places come from tables indexed by the enum's value, so these
 * tables have to follow the order of `CpSuit`.
 */
#include "games/cards/card_party/cards/card_settings.h"

#include "games/cards/card_party/core/rules.h"

namespace lumidor::card_party {

const CardPartyCardSettings& CardPartyCardSettings::Default()
{
    static const CardPartyCardSettings settings = [] {
        CardPartyCardSettings made;
        made.suits = {{CpSuit::Red, Palette::coral},
                      {CpSuit::Yellow, Palette::honey},
                      {CpSuit::Green, Palette::leaf},
                      {CpSuit::Blue, Palette::azure},
                      {CpSuit::Wild, Palette::darkInk}};
        for (int number = 0; number <= 9; ++number) made.ranks.push_back({CpRank(number), TextOf(number)});
        // Skip, Reverse and Wild get no entry: `GetProps` leaves their text empty, and their faces
        // are drawn with signs instead.
        made.ranks.push_back({CpRank::DrawTwo, Format("+{0}", CpGame::NCardsForDrawTwo)});
        made.ranks.push_back({CpRank::DrawFour, Format("+{0}", CpGame::NCardsForDrawFour)});
        return made;
    }();
    return settings;
}

bool CardPartyCardSettings::GetProps(CpCard card, SuitConfig& suit, RankConfig& rank) const
{
    for (auto& special : specialCards) {
        if (special.Suit.Suit != card.Suit || special.Rank.Rank != card.Rank) continue;
        suit = special.Suit;
        rank = special.Rank;
        return true;
    }
    auto ofSuit = std::ranges::find(suits, card.Suit, &SuitConfig::Suit);
    auto ofRank = std::ranges::find(ranks, card.Rank, &RankConfig::Rank);
    suit = ofSuit == suits.end() ? SuitConfig() : *ofSuit;
    rank = ofRank == ranks.end() ? RankConfig() : *ofRank;
    return ofSuit != suits.end() || ofRank != ranks.end();
}

Tint CardPartyCardSettings::ColorFromSuit(std::optional<CpSuit> suit) const
{
    for (auto& config : suits)
        if (config.Suit == suit) return config.Color;
    return Color{0, 0, 0};
}

std::string SignOf(CpSuit suit)
{
    constexpr const char* signs[] = {"red", "yellow", "green", "blue", "four"};
    return std::string("party/") + signs[int(suit)];
}

int ColorWheel::IndexOf(CpSuit suit)
{
    constexpr int indexes[] = {RedIdx, YellowIdx, GreenIdx, BlueIdx, 0};
    return indexes[int(suit)];
}

int ColorWheel::After(CpSuit suit, int steps, CpPlayDirection direction)
{
    // Going back by `steps` is going on by 4 - `steps`, which keeps the sum from turning negative.
    // From red (2), one step is (2 + 1) % 4 = 3, yellow, or counterclockwise (2 + 3) % 4 = 1,
    // green.
    return (IndexOf(suit) + (direction == CpPlayDirection::CounterClockwise ? NColors - steps : steps)) %
           NColors;
}

}  // namespace lumidor::card_party
