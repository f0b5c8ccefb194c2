#include "games/race/backgammon/board_view.h"

#include "foundation/text/format.h"
#include "gameframework/widgets/die.h"
#include "games/race/backgammon/geometry.h"
#include "platform/draw/polygon.h"
#include "platform/draw/shape.h"

namespace lumidor::backgammon {
namespace {

using Palette::Pair;

constexpr Tint surface = Pair(0xF6F3ED, 0x1F2130);
constexpr Tint pilonColors[] = {Pair(0xE3DCCD, 0x4A506B), Pair(0xCBC2B0, 0x5F6685)};
constexpr int pilonsOfAQuarter = 6;
constexpr float indicatorSize = 54;
constexpr int indicatorOrder = 40;

// Tap areas: taller than the points, and wider towards a neighbour that takes no taps.
constexpr float tapHeight = 1.18f * pilonLength, tapWidening = 0.25f * pilonPitch;
constexpr Vec2 trayTapSize{traySize.x, 130};

}  // namespace

BoardView::BoardView()
{
    object.SetSize(tableSize);
    object.With<Shape>(Palette::card, 52.f, 10.f);
    Vec2 half{pilonsOfAQuarter * pilonPitch, fieldHeight};
    for (float side : {-1, 1})
        object.Add("Half", {.at = {side * (half.x + barWidth) / 2, 0}, .size = half})
            .With<Shape>(surface, 24.f);
    AddTray(Player::RED);
    AddTray(Player::BLUE);
    for (int pilon = 0; pilon < numberOfPilons; ++pilon) AddPilon(pilon);
    dices = object.Add("Dice").With<BackgammonDices>();
    pieces = object.Add("Pieces").With<PiecesView>();
    indicators_ = object.Add("Indicators");
    indicators_->With<SortingGroup>(indicatorOrder);
}

void BoardView::AddTray(Player player)
{
    auto& tray = object.Add(Format("Tray{0}", player), {.at = PlaceOfTray(player), .size = traySize});
    tray.With<Shape>(surface, 24.f);
    auto& highlight = tray.Add("Highlight", {.size = traySize, .active = false});
    highlight.With<Shape>(Palette::honey, 24.f);
    highlight.tag = "Destination";
    clickableHighlights_[player == Player::BLUE] = highlight;
    for (int place = 0; place < piecesPerSide; ++place)
        tray.Add("Place", {.at = {PlaceInTray(player, place).x, 0}, .size = {22, 40}})
            .With<Shape>(pilonColors[0], 11.f);
}

void BoardView::AddPilon(int pilon)
{
    constexpr float base = pilonPitch / 2 - 4, tip = 6, end = pilonLength / 2;
    auto& point = object.Add(Format("Point{0}", pilon + 1), {.at = PlaceOnPilon(pilon, end),
                                                             .size = {pilonPitch, pilonLength},
                                                             .turn = Inwards(pilon) > 0 ? 0.f : 180.f});
    std::vector<Vec2> corners{{-base, -end},        {base, -end},          {tip, end},
                              {tip / 2, end + tip}, {-tip / 2, end + tip}, {-tip, end}};
    pilons_[pilon] = point.With<Polygon>(pilonColors[pilon % 2], corners);
}

void BoardView::ShowOffer(const BackgammonBoard& board, const Offer& offer)
{
    pieces->Mark(board, offer.pilonsToSelect, offer.pieceSelected);
    HideDices();
    inputIsActive_.reset();
    for (Player side : {Player::RED, Player::BLUE}) SetIsClickable(side, false);
    for (int pilon = 0; pilon < numberOfPilons; ++pilon) SetPlayHighlightActive(pilon, false);

    for (int pilon : offer.pilonsToSelect) {
        inputIsActive_[pilon] = true;
        pilons_[pilon]->object.tag = "Playable";
    }
    for (auto& play : offer.playsAvailable) {
        if (play.playOnClearMode()) {
            SetIsClickable(board.currentPlayer, true);
            continue;
        }
        inputIsActive_[play.pilonDestiny()] = true;
        SetPlayHighlightActive(play.pilonDestiny(), true);
        ShowDiceIndicator(play, board.dice);
    }
}

void BoardView::SetPlayHighlightActive(int pilon, bool active)
{
    pilons_[pilon]->tint = active ? Palette::honey : pilonColors[pilon % 2];
    pilons_[pilon]->object.tag = active ? "Destination" : "";
}

void BoardView::SetIsClickable(Player tray, bool clickable)
{
    clickableHighlights_[tray == Player::BLUE]->SetActive(clickable);
}

// The dice that the play takes, from the tip of its destination inwards.
void BoardView::ShowDiceIndicator(const BackgammonPlayData& play, const DicesState& dice)
{
    for (int step = 0; step < play.NumSteps(); ++step) {
        bool isSecondDie = play.diceIndex == 2 || step > 0;
        Vec2 at = PlaceOnPilon(play.pilonDestiny(), pilonLength - 14 - step * (indicatorSize + 8));
        auto& die =
            indicators_->Add("Indicator", {.at = at, .size = {indicatorSize, indicatorSize}}).With<Die>();
        die.Show(isSecondDie ? dice.dice2Value : dice.dice1Value);
    }
}

Rect BoardView::TapArea(int pilon) const
{
    int inQuarter = pilon % pilonsOfAQuarter;
    bool previousIsFree = inQuarter == 0 || !inputIsActive_[pilon - 1];
    bool nextIsFree = inQuarter == pilonsOfAQuarter - 1 || !inputIsActive_[pilon + 1];
    Vec2 shift{Inwards(pilon) * tapWidening / 2 * (nextIsFree - previousIsFree), 0};
    return Rect::Around(PlaceOnPilon(pilon, pilonLength / 2) + shift,
                        {pilonPitch + tapWidening * (previousIsFree + nextIsFree), tapHeight});
}

std::optional<int> BoardView::ClickableAt(Vec3 world) const
{
    Vec2 at = object.ToLocal(world).xy();
    for (Player side : {Player::RED, Player::BLUE}) {
        Vec2 centre = PlaceOfTray(side) * 1.04f;  // it reaches out over the rim, not into the points
        if (clickableHighlights_[side == Player::BLUE]->IsActiveSelf() &&
            Rect::Around(centre, trayTapSize).Contains(at))
            return noPilon;
    }
    for (int pilon = 0; pilon < numberOfPilons; ++pilon)
        if (inputIsActive_[pilon] && TapArea(pilon).Contains(at)) return pilon;
    return {};
}

}  // namespace lumidor::backgammon
