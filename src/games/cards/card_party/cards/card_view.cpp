/*
 * Builds a card from shapes, pictures and texts, and changes its face without rebuilding it. The
 * constructor makes the marks for all kinds of rank, under a root for each kind; `Initialize` then
 * switches the roots on or off and repaints, so that a pooled card can become another one. Marks
 * that must stand out against the card's colour are collected in `whiteMarks_` and tinted
 * together, while `Paint` gives the colour itself to the field and the central marks. A wild card
 * keeps its neutral look until `AnimateWildSelection` recolours it.
 */
#include "games/cards/card_party/cards/card_view.h"

#include "gameframework/effects/vfx_manager.h"
#include "games/cards/card_party/core/error_sink.h"
#include "platform/draw/image.h"
#include "platform/draw/particles.h"
#include "platform/draw/shape.h"
#include "platform/draw/text.h"

namespace lumidor::card_party {
namespace {

constexpr float cornerRadius = 28, fieldRadius = 21;
constexpr Vec2 fieldSize{172, 258};
constexpr Vec2 topCorner{-55, 94}, bottomCorner{58, -102}, centre{0, -14};
constexpr Tint white = Palette::white, edgeColor = Palette::Pair(0xD2CEC6, 0x8E91A6);

SceneObject& AddSide(SceneObject& parent, std::string name, Vec2 at = {})
{
    auto& side = parent.Add(std::move(name), {.at = at, .size = cardSize});
    side.With<Shape>(white, cornerRadius, 7.f).edgeTint = edgeColor;
    return side;
}

Image& AddPicture(SceneObject& parent, std::string picture, Vec2 at, float size)
{
    return parent.Add("Sign", {.at = at, .size = {size, size}}).With<Image>(std::move(picture), white);
}

Shape& AddDisc(SceneObject& parent, Vec2 at, float size)
{
    // A corner radius of half the size turns the square into a circle; in the same way half the
    // height rounds the ends of a slash.
    return parent.Add("Disc", {.at = at, .size = {size, size}}).With<Shape>(white, size / 2);
}

Shape& AddSlash(SceneObject& parent, Vec2 at, Vec2 size)
{
    return parent.Add("Slash", {.at = at, .size = size, .turn = 45}).With<Shape>(white, size.y / 2);
}

Text& AddText(SceneObject& parent, Vec2 at, float size, std::string text = {})
{
    TextStyle style{.size = size, .tint = white, .weight = Weight::Bold, .shrinks = false};
    return parent.Add("Rank", {.at = at, .size = {size * 1.3f, size}}).With<Text>(std::move(text), style);
}

std::string TextOfRank(CpRank rank)
{
    // The result is used without a check, so ask only for ranks that the default settings list,
    // such as DrawTwo and DrawFour. Skip, Reverse and Wild are not among them.
    return std::ranges::find(CardPartyCardSettings::Default().ranks, rank,
                             &CardPartyCardSettings::RankConfig::Rank)
        ->Text;
}

}  // namespace

SceneObject& AddCardBack(SceneObject& parent, std::string name, Vec2 at)
{
    auto& side = AddSide(parent, std::move(name), at);
    side.Add("Field", {.size = fieldSize - Vec2{4, 4}}).With<Shape>(Palette::plum, fieldRadius);
    AddPicture(side, SignOf(CpSuit::Wild), {}, 112).tint = Palette::plum.Shaded(-0.42f);
    return side;
}

CardPartyCard::CardPartyCard()
{
    object.name = "Card";
    baseScale = 1;
    object.SetSize(cardSize);
    CardSortingGroup = object.With<SortingGroup>();
    LastCardFx = object.Add("LastCardFx", {.at = {0, -3}, .size = cardSize + Vec2{48, 54}, .active = false});
    LastCardFx->With<Shape>(Palette::honey, cornerRadius + 24).outline = 16;
    back = AddCardBack(object, "Back");
    front = AddSide(object, "Front");

    SuitColor = front->Add("Field", {.size = fieldSize}).With<Shape>(white, fieldRadius);
    WildBackgrounds = {front->Add("WildField", {.size = fieldSize}).With<Image>("party/wild_field")};
    suitSign_ = AddPicture(*front, SignOf(CpSuit::Red), centre, 176);
    // This assignment replaces the list, so it must come before the builders below, which append
    // to it. They also need `front`, under which they put their roots.
    whiteMarks_ = {*suitSign_};
    BuildRankMarks();
    BuildActionMarks();
    BuildWildMarks();

    auto& cover = front->Add("Cover", {.size = cardSize, .active = false});
    cover.With<Shape>(Palette::paper.WithAlpha(0.45f), cornerRadius);
    coverTransition = cover.With<WTransition>(Looks::Fade());
    SelectColorFx = object.Add("SelectColorFx", {.active = false});
    SelectColorFx->With<Particles>(Burst{
        .count = 22, .picture = "confetti/dot", .seconds = 0.8f, .size = 30, .speed = 520, .gravity = 0});
}

void CardPartyCard::BuildRankMarks()
{
    RankRoot = front->Add("Number");
    RankTop = AddText(*RankRoot, topCorner, 60);
    RankBottom = AddText(*RankRoot, bottomCorner, 40);
    RankCenter = AddText(*RankRoot, centre, 88);
    // The central number stays out of the list: it lies on the sign, which is such a mark itself,
    // and takes the card's colour to stand out from it.
    whiteMarks_.insert(whiteMarks_.end(), {*RankTop, *RankBottom});
}

void CardPartyCard::BuildActionMarks()
{
    ReverseRoot = front->Add("Reverse");
    whiteMarks_.push_back(AddPicture(*ReverseRoot, "party/reverse", topCorner + Vec2{3, 0}, 64));
    whiteMarks_.push_back(AddPicture(*ReverseRoot, "party/reverse", bottomCorner, 44));
    ReverseCenter = AddPicture(*ReverseRoot, "party/reverse", centre, 96);

    SkipRoot = front->Add("Skip");
    // The corners are the reverse of the middle: there the ring and the slash are contrasting
    // marks and the disc inside has the card's colour, while the big ring and its slash take that
    // colour themselves.
    SkipTopBackground = AddCornerSkip(topCorner + Vec2{2, 0}, 46);
    SkipBottomBackground = AddCornerSkip(bottomCorner, 32);
    auto& ring = AddDisc(*SkipRoot, centre, 70);
    ring.outline = 12;
    SkipCenter = ring;
    SkipSlash = AddSlash(*SkipRoot, centre, {66, 12});

    Take2Root = front->Add("TakeTwo");
    // `Paint` writes texts only into the three numbers, so the texts of the draw cards are fixed
    // here.
    whiteMarks_.push_back(AddText(*Take2Root, topCorner + Vec2{3, 0}, 52, TextOfRank(CpRank::DrawTwo)));
    Take2Center = AddText(*Take2Root, centre, 70, TextOfRank(CpRank::DrawTwo));
}

// Answers the disc in its middle, which takes the card's colour.
Shape& CardPartyCard::AddCornerSkip(Vec2 at, float size)
{
    // Three layers from the bottom up: a disc, a smaller one that leaves a ring of it, and the
    // slash. At size 46 the inner disc is about 30 wide, and the ring about 8.
    whiteMarks_.push_back(AddDisc(*SkipRoot, at, size));
    auto& background = AddDisc(*SkipRoot, at, size * 0.66f);
    whiteMarks_.push_back(AddSlash(*SkipRoot, at, {size * 0.9f, size * 0.17f}));
    return background;
}

void CardPartyCard::BuildWildMarks()
{
    Take4Root = front->Add("TakeFour");
    whiteMarks_.push_back(AddText(*Take4Root, topCorner + Vec2{6, 0}, 52, TextOfRank(CpRank::DrawFour)));
    whiteMarks_.push_back(AddPicture(*Take4Root, SignOf(CpSuit::Wild), bottomCorner, 44));
    whiteMarks_.push_back(AddDisc(*Take4Root, centre, 140));
    Take4Center = AddText(*Take4Root, centre, 76, TextOfRank(CpRank::DrawFour));

    WildRoot = front->Add("Wild");
    whiteMarks_.push_back(AddPicture(*WildRoot, SignOf(CpSuit::Wild), topCorner + Vec2{3, 0}, 56));
    whiteMarks_.push_back(AddDisc(*WildRoot, centre, 140));
    auto addArea = [this](CpSuit suit, Vec2 corner) -> Graphic& {
        // `corner` gives the direction from the centre {0, -14}: red lands at {-27, 13} and blue
        // at {27, -41}. Clockwise from the top left this makes red, yellow, blue, green, which has
        // to agree with `ColorWheel`.
        return AddPicture(*WildRoot, SignOf(suit), centre + corner * 27, 51);
    };
    WildRedRenderer = addArea(CpSuit::Red, {-1, 1});
    WildYellowRenderer = addArea(CpSuit::Yellow, {1, 1});
    WildBlueRenderer = addArea(CpSuit::Blue, {1, -1});
    WildGreenRenderer = addArea(CpSuit::Green, {-1, -1});
}

// --- the face -----------------------------------------------------------------------------------------

void CardPartyCard::Initialize(const CpCard& card, const cards::CardSettings* settings)
{
    // The base comes first because `ShowMarks` asks `Card()` for the new card.
    SceneCard::Initialize(card, settings);
    partySettings_ = dynamic_cast<const CardPartyCardSettings*>(settings);
    // The cast gives null for missing settings as well as for those of another type. Either way
    // the error is reported and the face stays unpainted. `typeid` would throw on a null pointer's
    // target, hence the check before it.
    if (!partySettings_) {
        auto name = settings ? TextOfUnknownType(typeid(*settings)) : "";
        return CardParty::ReportError("settings object (" + name + ") is not a CardPartyCardSettings");
    }
    CardPartyCardSettings::SuitConfig suit;
    CardPartyCardSettings::RankConfig rank;
    // The answer can be ignored: a colour that isn't found stays transparent and a text empty.
    partySettings_->GetProps(card, suit, rank);

    front->name = card.Name();
    // The card may have been in play before, so what its last use switched on is switched off
    // here.
    SetRevealed(false);
    SetCanInteract(false);
    ShowLastCardFx(false);
    SelectColorFx->SetActive(false);
    coverTransition->object.SetActive(false);
    ShowMarks(card.Rank);
    Paint(suit.Color, rank.Text);
    if (card.IsWild()) InitWild();
}

void CardPartyCard::ShowMarks(CpRank rank)
{
    // This comparison relies on the numbers being the lowest values of `CpRank`.
    RankRoot->SetActive(rank <= CpRank::Nine);
    SkipRoot->SetActive(rank == CpRank::Skip);
    Take2Root->SetActive(rank == CpRank::DrawTwo);
    ReverseRoot->SetActive(rank == CpRank::Reverse);
    WildRoot->SetActive(rank == CpRank::Wild);
    Take4Root->SetActive(rank == CpRank::DrawFour);
    for (auto& background : WildBackgrounds) background->object.SetActive(Card().IsWild());
    suitSign_->object.SetActive(!Card().IsWild());
    suitSign_->picture = SignOf(Card().Suit);
}

void CardPartyCard::Paint(Tint color, const std::string& text)
{
    for (auto& part :
         {SuitColor, ReverseCenter, SkipCenter, SkipSlash, SkipTopBackground, SkipBottomBackground})
        part->tint = color;
    RankCenter->tint = Take2Center->tint = color;
    // In spite of the list's name the tint depends on the card's colour, so these marks can change
    // with each face.
    for (auto& mark : whiteMarks_) mark->tint = Palette::InkOn(color);
    for (auto& number : {RankTop, RankBottom, RankCenter}) number->Set(text);
}

void CardPartyCard::InitWild()
{
    // Takes back what an earlier colour choice left behind: a background faded to nothing, and the
    // four signs or the +4 in the chosen colour. `Paint` touches none of these.
    for (auto& background : WildBackgrounds) background->tint = white;
    WildRedRenderer->tint = partySettings_->ColorFromSuit(CpSuit::Red);
    WildGreenRenderer->tint = partySettings_->ColorFromSuit(CpSuit::Green);
    WildBlueRenderer->tint = partySettings_->ColorFromSuit(CpSuit::Blue);
    WildYellowRenderer->tint = partySettings_->ColorFromSuit(CpSuit::Yellow);
    Take4Center->tint = partySettings_->WildNeutralColor;
    SelectColorFx->SetActive(false);
}

// For scripts.
void CardPartyCard::OnFrame()
{
    front->tag = CanInteract() ? "Playable" : "";
}

// --- the colour choice --------------------------------------------------------------------------------

float CardPartyCard::AnimateWildSelection(CpSuit suit, CpPlayDirection direction)
{
    // The field gets its new colour at once, but it shows only when the wild background over it
    // fades away.
    SuitColor->tint = partySettings_->ColorFromSuit(suit);
    for (auto* particles : SelectColorFx->FindAll<Particles>())
        ParticleSystemExtension::SetStartColor(*particles, SuitColor->tint);
    SelectColorFx->SetActive(true);

    // The fade waits for the signs. With the default 0.3 s and gaps of 0.15 s, a plain wild card
    // needs 0.75 + 0.3 = 1.05 s, and a draw four 0.3 + 0.3 = 0.6 s.
    float recolored = RecolorWildMark(suit, direction), fade = partySettings_->WildColorTweenDuration;
    for (auto& background : WildBackgrounds)
        GameTween::Color(*background, Color{0, 0, 0, 0}, fade).SetDelay(recolored);
    for (auto& mark : whiteMarks_)
        GameTween::Color(*mark, Palette::InkOn(SuitColor->tint), fade).SetDelay(recolored);
    return recolored + fade;
}

// The four signs follow each other in the direction of play, and the chosen one comes last.
float CardPartyCard::RecolorWildMark(CpSuit suit, CpPlayDirection direction)
{
    Tint color = partySettings_->ColorFromSuit(suit);
    float seconds = partySettings_->WildColorTweenDuration, gap = partySettings_->WildColorTweenDelay;
    // A draw four has a single text in its middle instead of the four signs, so there is no
    // sequence to play.
    if (Card().Rank == CpRank::DrawFour) {
        GameTween::Color(*Take4Center, color, seconds).SetFrom(partySettings_->WildNeutralColor);
        return seconds;
    }
    // The order must be that of the `ColorWheel` indexes, since `After` picks from it.
    const Ref<Graphic> areas[] = {WildBlueRenderer, WildGreenRenderer, WildRedRenderer, WildYellowRenderer};
    // Starting at i + 1 puts the chosen colour last, a full round on. For red and clockwise play
    // that gives yellow, blue, green and red, after 0, 0.15, 0.3 and 0.45 s.
    for (int i = 0; i < ColorWheel::NColors; ++i)
        GameTween::Color(*areas[ColorWheel::After(suit, i + 1, direction)], color, seconds).SetDelay(gap * i);
    return gap * (ColorWheel::NColors - 1) + seconds;
}

}  // namespace lumidor::card_party
