// What a classic playing card looks like. It is made of parts, which `Show` sets for any of the 52.
//
//     auto& card = table.Add("Card", {.scale = 0.8f}).With<CardBaseProperties>();
//     card.Show(queen, Suit::SPADES);
//     card.SetRevealed(true);
//
// The card is drawn in pixels, `cardSize` large around its object, which is scaled to the size wanted.
#pragma once
#include "framework/transition.h"
#include "games/cards/shared/card_info.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::cards {

inline constexpr Vec2 cardSize{128, 184};
inline constexpr float cardRadius = 16;
inline constexpr float rankHeight = 68;         // with the space around it: the picture begins below
inline constexpr float flightSwelling = 0.12f;  // a solitaire's card grows so much between two piles

std::string SuitPicture(Suit suit);  // white art, to be tinted

struct ColorSet {
    Color redColor, blackColor;
};

class CardBaseProperties : public Component {
public:
    // Where the small suit stands: beside the rank for columns, below it for a hand that fans sideways.
    enum class Corner { TopEdge, LeftEdge };

    // One switch for all games. Klondike, freecell and hearts set it when they start; spider follows the
    // last.
    static inline bool useModernLook = false;
    static constexpr ColorSet classicColors{Color::Hex(0xD6363E), Color::Hex(0x2B2D42)};
    static constexpr ColorSet modernColors{Color::Hex(0xE8384F), Color::Hex(0x22386B)};
    static constexpr Color highlightColor = Color::Hex(0xFFE09A);
    static constexpr Color borderHighlightColor = Palette::honey.light;

    static Color RedColor() { return (useModernLook ? modernColors : classicColors).redColor; }
    static Color BlackColor() { return (useModernLook ? modernColors : classicColors).blackColor; }
    static std::string FaceSymbol(int number);  // white art: the modern sign of a jack, queen or king

    SortingGroup& group;
    Shape& border;
    SceneObject& back;
    SceneObject& front;  // named after its card, "QS", so that scripts can touch it

    explicit CardBaseProperties(Corner corner = Corner::TopEdge);

    // A jack, queen or king has its figure in the classic look and its sign in the modern one.
    void Show(int number, Suit suit);
    // With this white picture in the middle instead, in either look.
    void Show(int number, Suit suit, const std::string& illustration);

    void SetSuitBelowRank(bool state);  // where the next card covers all but its left edge
    // Rank and suit fit what the next card of a column leaves in sight; the last card has none. They shrink
    // no further than for `step`, its distance at rest, and grow only as it goes away.
    void FitAbove(const CardBaseProperties* next, float step);
    void SetRevealed(bool isRevealed);
    void SetSortingLayer(int order) { group.order = order; }
    void OffsetSortingLayer(int offset) { group.order += offset; }
    void SetLifted(bool state);        // a card that is held casts a shadow
    void Highlight(bool state);        // tints the face
    void HighlightBorder(bool state);  // a glow around the card fades in or out

    // An overlay on the face, hidden until its transition appears.
    WTransition& AddCover(Tint tint);

private:
    void PlaceRankAndSuit();

    Shape& frontSprite;
    Text& numberSprite;
    Image& suitSmall;
    Image& suitCenter;
    Image& suitCharacter;
    const Corner corner_;
    bool isSuitBelowRank_ = false;
    Ref<const CardBaseProperties> above_;
    float rankScale_ = 1;
};

// Shared by the highlights of cards and piles.
inline constexpr float highlightFadeIn = 0.5f, highlightLinger = 0.15f, highlightFadeOut = 0.65f;
void FadeHighlight(Graphic& graphic, bool state, Tint on, Tint off);

}  // namespace lumidor::cards
