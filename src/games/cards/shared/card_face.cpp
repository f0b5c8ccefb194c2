/*
 * Builds a playing card from shapes, text and images, and changes these parts as the card is
 * shown, turned or highlighted. `Show` picks pictures, text and colours; `PlaceRankAndSuit` lays
 * out the corner of a column card from the rank's text, `isSuitBelowRank_` and `rankScale_`, and
 * has to run after a change to one of them. Colours depend on the look at the time of `Show`, so a
 * card keeps its old ones until it is shown again.
 */
#include "games/cards/shared/card_face.h"

#include "gameframework/widgets/pieces.h"

namespace lumidor::cards {
namespace {

// Indexed by `Suit` and by number minus jack, so their order must match; the words are also part
// of the picture names.
constexpr const char* suitNames[] = {"hearts", "diamonds", "clubs", "spades"};
constexpr const char* faceNames[] = {"jack", "queen", "king"};

// Opaque, so that a stack of cards looks like its top card.
constexpr Color rimColor = Color::Hex(0xC9C4B9), edgeColor = Color::Hex(0xB9B4AA);
constexpr float rim = 1.5f, edge = 3, glow = 8;

constexpr TextStyle rankStyle{.size = 51, .weight = Weight::Bold, .align = Align::Left, .shrinks = false};
constexpr Place rankPlace{.at = {-11, 60}, .size = {72, 52}, .scale = 1.2f};
// "10" fits a third of a card.
constexpr Place narrowRank{.at = {-30, 64}, .size = rankPlace.size, .scale = 0.78f};
// In the waste, where half a card is seen.
constexpr Place rankAboveSuit{.at = {-26, 69}, .size = rankPlace.size, .scale = 0.78f};
constexpr float widthOfTen = 0.84f;  // it is as high as the others, but narrower
constexpr Place suitBesideRank{.at = {37, 62}, .size = {40, 40}},
    suitBelowRank{.at = {-42, 25}, .size = {31, 31}};
constexpr Place centre{.at = {0, -33}, .size = {82, 82}}, centreBesideSuit{.at = {8, -34}, .size = {76, 76}};
constexpr Place suitAboveFigure{.at = {-42, 31}, .size = {27, 27}};
constexpr Place figure{.at = {0, -33}, .size = {98, 103}};

SceneObject& AddSide(SceneObject& card, std::string name)
{
    auto& side = card.Add(std::move(name), {.size = cardSize});
    side.With<Shape>(rimColor, cardRadius, edge).edgeTint = edgeColor;
    return side;
}

Shape& AddPaper(SceneObject& side)
{
    return side.Add("Paper", {.size = cardSize - Vec2{rim, rim} * 2})
        .With<Shape>(Palette::white, cardRadius - rim);
}

}  // namespace

std::string SuitPicture(Suit suit)
{
    return std::string("suits/") + suitNames[int(suit)];
}

std::string CardBaseProperties::FaceSymbol(int number)
{
    return std::string("suits/") + faceNames[number - jack];
}

// `front` is declared before the parts that are added to it, as members are initialized in order
// of declaration. The hearts are there just until `Show` picks the pictures. A new card lies face
// down, with its glow switched off.
CardBaseProperties::CardBaseProperties(Corner corner)
    : group(object.With<SortingGroup>()),
      border(object.Add("Border", {.size = cardSize + Vec2{glow, glow} * 2})
                 .With<Shape>(borderHighlightColor.WithAlpha(0), cardRadius + glow)),
      back(AddSide(object, "Back")),
      front(AddSide(object, "Front")),
      frontSprite(AddPaper(front)),
      numberSprite(
          front.Add("Rank", corner == Corner::TopEdge ? rankPlace : narrowRank).With<Text>("", rankStyle)),
      suitSmall(front.Add("Suit", corner == Corner::TopEdge ? suitBesideRank : suitBelowRank)
                    .With<Image>(SuitPicture(Suit::HEARTS))),
      suitCenter(front.Add("Centre", corner == Corner::TopEdge ? centre : centreBesideSuit)
                     .With<Image>(SuitPicture(Suit::HEARTS))),
      suitCharacter(front.Add("Figure", figure).With<Image>(SuitPicture(Suit::HEARTS))),
      corner_(corner)
{
    object.SetSize(cardSize);
    border.object.SetActive(false);
    AddPaper(back);
    AddCardBackField(back, Palette::azure);
    SetRevealed(false);
}

void CardBaseProperties::Show(int number, Suit suit)
{
    bool isFace = number >= jack;
    // This comes first, because it hides the figure and shows the centre; a classic face card then
    // swaps the two. The queen of spades gets "figures/queen_spades", or "suits/queen" in the
    // modern look.
    Show(number, suit, isFace ? FaceSymbol(number) : SuitPicture(suit));
    if (!isFace || useModernLook) return;
    suitCharacter.picture = std::string("figures/") + faceNames[number - jack] + "_" + suitNames[int(suit)];
    suitCharacter.object.SetActive(true);
    suitCenter.object.SetActive(false);
}

void CardBaseProperties::Show(int number, Suit suit, const std::string& illustration)
{
    front.name = CardInfo{number, suit}.Name();
    numberSprite.Set(RankText(number));
    suitSmall.picture = SuitPicture(suit);
    suitCenter.picture = illustration;
    numberSprite.tint = suitSmall.tint = suitCenter.tint = IsRed(suit) ? RedColor() : BlackColor();
    suitCharacter.object.SetActive(false);
    suitCenter.object.SetActive(true);
    // Ends the layout of the waste, and also fits the rank's width to its new text. A `LeftEdge`
    // card keeps the places from its constructor.
    if (corner_ == Corner::TopEdge) SetSuitBelowRank(false);
}

void CardBaseProperties::SetSuitBelowRank(bool state)
{
    isSuitBelowRank_ = state;
    PlaceRankAndSuit();
}

void CardBaseProperties::FitAbove(const CardBaseProperties* next, float step)
{
    if (next) above_ = next;  // one that leaves still covers this card for a while
    auto scaleFor = [](float height) { return std::min(1.f, height / rankHeight); };
    // `step` is measured outside the card, so it is divided by the card's scale: 27.2 at scale 0.8
    // is 34 card pixels, half of `rankHeight`, and gives 0.5.
    float atRest = next ? scaleFor(step / object.Scale().y) : 1, inSight = 1;
    // In a run that comes back from a foundation, the next card may still lie under this one.
    if (above_ && above_->group.order > group.order) {
        Vec2 away = object.ToLocal(above_->object.Position()).xy();
        // The longer of the two distances counts, since a card that leaves sideways uncovers the
        // corner too.
        inSight = scaleFor(std::max(std::abs(away.x), std::abs(away.y)));
    }
    // A card that comes closer shrinks the rank with its distance, down to `atRest`. When it
    // leaves, `next` is null and the old scale holds until `inSight` exceeds it: from 0.5, a
    // distance of 51 gives 0.75.
    float scale = std::max(inSight, std::min(rankScale_, atRest));
    if (std::exchange(rankScale_, scale) != scale) PlaceRankAndSuit();
}

// They shrink towards the card's upper edge, and keep their distance from its sides.
void CardBaseProperties::PlaceRankAndSuit()
{
    auto& rank = isSuitBelowRank_ ? rankAboveSuit : rankPlace;
    auto& suit = isSuitBelowRank_ ? suitAboveFigure : suitBesideRank;
    // At half scale the rank's centre moves from 60 to 76, halfway to the upper edge at 92.
    auto heightOf = [&](const Place& place) { return Lerp(cardSize.y / 2, place.at.y, rankScale_); };
    float width = rankScale_ * (numberSprite.Get().size() > 1 ? widthOfTen : 1);
    // Half of the lost width is taken off x to hold the left edge: for one letter at half scale it
    // is 43.2, so the centre moves 21.6 to the left and the edge stays at -54.2.
    float narrower = (1 - width) * rank.scale * rank.size.x;
    numberSprite.object.SetAt({rank.at.x - narrower / 2, heightOf(rank)});
    numberSprite.object.SetScale({width * rank.scale, rankScale_ * rank.scale, 1});
    suitSmall.object.SetAt({suit.at.x + (1 - rankScale_) * suit.size.x / 2, heightOf(suit)});
    suitSmall.object.SetSize(suit.size * rankScale_);
}

void CardBaseProperties::SetRevealed(bool isRevealed)
{
    front.SetActive(isRevealed);
    back.SetActive(!isRevealed);
}

void CardBaseProperties::SetLifted(bool state)
{
    auto& face = *front.Get<Shape>();
    face.shadow = state ? 20 : 0;
    face.shadowAlpha = 0.45f;
}

void CardBaseProperties::Highlight(bool state)
{
    frontSprite.tint = state ? highlightColor : Palette::white;
}

void CardBaseProperties::HighlightBorder(bool state)
{
    border.object.SetActive(true);
    FadeHighlight(border, state, borderHighlightColor, borderHighlightColor.WithAlpha(0));
}

WTransition& CardBaseProperties::AddCover(Tint tint)
{
    auto& cover = front.Add("Cover", {.size = cardSize, .active = false});
    cover.With<Shape>(tint, cardRadius);
    return cover.With<WTransition>(Looks::Fade());
}

// Not a GameTween: a restart would stop it half way and leave the glow on.
void FadeHighlight(Graphic& graphic, bool state, Tint on, Tint off)
{
    // Stops a fade out that still waits or runs, which would otherwise work against the new fade.
    VespinTween::Cancel(graphic, TweenKind::Color);
    if (state)
        VespinTween::Color(graphic, on, highlightFadeIn);
    else
        VespinTween::Color(graphic, off, highlightFadeOut).SetDelay(highlightLinger);
}

}  // namespace lumidor::cards
