/*
 * Builds a pile's mark on the felt, lights it up, and turns a list of cards into spots, each an
 * offset from the pile with a sorting order. The base class stacks the cards on one point, while a
 * column fans them downwards, more tightly when it would reach too low. Highlighting works on
 * `cards`, the objects now in the pile, but the spots come from the list passed in.
 */
#include "games/cards/shared/solitaire/pile_base.h"

#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "framework/tween/anim_utils.h"
#include "games/cards/shared/solitaire/stage.h"

namespace lumidor::cards {
namespace {

constexpr Color highlightColor = Palette::honey.light, defaultColor = highlightColor.WithAlpha(0);
constexpr float auraWidth = 14, auraAlpha = 0.35f, borderWidth = 7;

}  // namespace

// The members are initialised in the order of their declaration, which therefore decides the order
// in which the children are added: aura, well, border.
PileBase::PileBase(PileId id)
    : id(id),
      aura(object.Add("Aura", {.size = cardSize + Vec2{2, 2} * auraWidth})
               .With<Shape>(defaultColor, cardRadius + auraWidth)),
      background(AddWell(object)),
      border(object.Add("Border", {.size = cardSize}).With<Shape>(defaultColor, cardRadius))
{
    object.name = id.ToString();
    object.SetSize(cardSize);
    aura.alpha = auraAlpha;
    aura.outline = auraWidth;
    border.outline = borderWidth;
}

Image& PileBase::AddSign(std::string picture)
{
    return object.Add("Sign", {.size = {72, 72}}).With<Image>(std::move(picture), wellSignColor);
}

std::vector<PileBase::Spot> PileBase::SpotsFor(const CardList& list) const
{
    std::vector<Spot> spots;
    // Each card gets a block of three sorting orders, so the third one starts at 100 + 3 * 2 =
    // 106, above the two below it.
    for (int i = 0; i < int(list.size()); ++i) spots.push_back({{}, TARGETPILE + ordersPerCard * i});
    return spots;
}

void PileBase::Highlight(bool state)
{
    // Going through all the cards also puts out one that was lit as the end and has since been
    // covered.
    for (auto* card : cards) card->Highlight(state && card == PileEnd());
    background.tint = state ? wellHighlightColor : wellColor;
}

void PileBase::HighlightBorder(bool state)
{
    // The lit card is remembered because the pile's end may change while the hint is shown; asking
    // PileEnd() again would then leave the old card lit.
    if (lastHighlightedCard) lastHighlightedCard->HighlightBorder(false);
    lastHighlightedCard = state ? PileEnd() : nullptr;
    if (lastHighlightedCard) lastHighlightedCard->HighlightBorder(true);
    for (auto* part : {&border, &aura}) FadeHighlight(*part, state, highlightColor, defaultColor);
    if (state)
        AnimUtils::Bulge(aura, {.delay = 0.4f,
                                .timeMultiplier = 1.7f,
                                .bulgeAmount = 1.03f,
                                .pauseTimeMultiplier = 0.8f,
                                .easeGrowPart = true});
}

float GamePile::GetVerticalDistanceForStackSize(int numHidden, int total) const
{
    int numFaceUp = total - numHidden;
    float lowest = Position().y - spacing_.hiddenDistance * numHidden -
                   spacing_.verticalDistance * numFaceUp - 1.5f * spacing_.cardHeight;
    float overreach = spacing_.lowestY - lowest;
    if (overreach <= 0 || numFaceUp < 2) return spacing_.verticalDistance;
    float sizeAdj = overreach / (numFaceUp - 1), shrunk = spacing_.verticalDistance - sizeAdj;
    if (std::exchange(lastShrunkDistance_, shrunk) != shrunk)
        Log::Info(
            Format("GetVerticalDistanceForStackSize - Pile is too large - will shrink - "
                   "overreach:{0}, sizeAdj:{1}, newYOff:{2}!",
                   overreach, sizeAdj, shrunk));
    return shrunk;
}

std::vector<PileBase::Spot> GamePile::SpotsFor(const CardList& list) const
{
    int numHidden = int(std::ranges::count(list, false, &CardInfo::isRevealed));
    float faceUpStep = GetVerticalDistanceForStackSize(numHidden, int(list.size())), y = 0;
    std::vector<Spot> spots;
    for (CardInfo card : list) {
        spots.push_back({{0, y}, GAMEPILE + ordersPerCard * int(spots.size())});
        // The step depends on the card just placed, not on the next one: with steps of 0.2 and
        // 0.4, two face-down and two face-up cards lie at 0, -0.2, -0.4 and -0.8.
        y -= card.isRevealed ? faceUpStep : spacing_.hiddenDistance;
    }
    return spots;
}

}  // namespace lumidor::cards
