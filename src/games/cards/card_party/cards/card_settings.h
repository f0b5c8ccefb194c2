// The colours and texts of the cards' faces.
#pragma once
#include "games/cards/card_party/core/events.h"
#include "games/cards/shared/scene/scene_card.h"
#include "platform/base/palette.h"

namespace lumidor::card_party {

struct CardPartyCardSettings : cards::CardSettings {
    struct SuitConfig {
        CpSuit Suit = CpSuit::Red;
        Tint Color = lumidor::Color{0, 0, 0, 0};
    };
    struct RankConfig {
        CpRank Rank = CpRank::Zero;
        std::string Text;
    };
    struct CardConfig {
        SuitConfig Suit;
        RankConfig Rank;
    };

    std::vector<SuitConfig> suits;
    std::vector<RankConfig> ranks;
    std::vector<CardConfig> specialCards;  // faces for one exact colour and rank
    Tint WildNeutralColor = Palette::darkInk;
    float WildColorTweenDuration = 0.3f, WildColorTweenDelay = 0.15f;

    static const CardPartyCardSettings& Default();
    // Whether anything was found; what wasn't is left empty.
    bool GetProps(CpCard card, SuitConfig& suit, RankConfig& rank) const;
    Tint ColorFromSuit(std::optional<CpSuit> suit) const;  // black for one that isn't listed
};

// Each colour has a sign of its own: diamond, sun, leaf and drop. The wild one is all four.
std::string SignOf(CpSuit suit);

// The colours as they lie clockwise on a wild card and among the colour buttons.
struct ColorWheel {
    static constexpr int BlueIdx = 0, GreenIdx = 1, RedIdx = 2, YellowIdx = 3, NColors = 4;
    static constexpr CpSuit suits[NColors] = {CpSuit::Blue, CpSuit::Green, CpSuit::Red, CpSuit::Yellow};

    static int IndexOf(CpSuit suit);
    static int After(CpSuit suit, int steps, CpPlayDirection direction);  // up to once round
};

}  // namespace lumidor::card_party
