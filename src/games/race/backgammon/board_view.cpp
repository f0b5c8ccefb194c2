/*
 * Builds the table's objects once, then marks them anew for each offer and finds what a tap hits.
 * ShowOffer wipes the earlier marks, switches on the points and the tray that take taps, and fits
 * the tap areas last. ClickableAt reads that same state: a point answers through its inputIsActive
 * and collider, a tray through whether its highlight is active. Drawing and input therefore have
 * to be changed together.
 */
#include "games/race/backgammon/board_view.h"

#include "foundation/text/format.h"
#include "games/race/backgammon/geometry.h"
#include "platform/base/palette.h"
#include "platform/draw/polygon.h"
#include "platform/draw/shape.h"

namespace lumidor::backgammon {
namespace {

using Palette::Pair;

constexpr Tint surface = Pair(0xF6F3ED, 0x1F2130);
// Neighbouring points alternate by pilon % 2, and SetPlayHighlightActive uses the same rule to
// restore a colour.
constexpr Tint pilonColors[] = {Pair(0xE3DCCD, 0x4A506B), Pair(0xCBC2B0, 0x5F6685)};
constexpr int pilonsOfAQuarter = 6;

// Tap areas: taller than the points, and wider towards a neighbour that takes no taps.
constexpr float tapHeight = 1.18f * pilonLength, tapWidening = 0.25f * pilonPitch;
constexpr Vec2 trayTapSize{traySize.x, 130};

}  // namespace

BoardView::BoardView()
{
    object.SetSize(tableSize);
    object.With<Shape>(Palette::card, 52.f, 10.f);
    // The halves are centred at (half.x + barWidth) / 2 on either side, so their inner edges lie
    // barWidth apart and leave room for the bar.
    Vec2 half{pilonsOfAQuarter * pilonPitch, fieldHeight};
    for (float side : {-1, 1})
        object.Add("Half", {.at = {side * (half.x + barWidth) / 2, 0}, .size = half})
            .With<Shape>(surface, 24.f);
    for (Player side : sides) AddTray(side);
    for (int pilon = 0; pilon < numberOfPilons; ++pilon) AddPilon(pilon);
    dices = object.Add("Dice").With<BackgammonDices>();
    pieces = object.Add("Pieces").With<PiecesView>();
    diceIndicator_ = object.Add("Indicators").With<BackgammonDiceIndicator>();
}

void BoardView::AddTray(Player player)
{
    auto& tray = object.Add(Format("Tray{0}", player), {.at = PlaceOfTray(player), .size = traySize});
    tray.With<Shape>(surface, 24.f);
    auto& highlight = tray.Add("Highlight", {.size = traySize, .active = false});
    highlight.With<Shape>(Palette::honey, 24.f);
    highlight.tag = "Destination";
    // The highlight is more than a picture: its active flag is what ClickableAt asks to learn
    // whether the tray takes taps.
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
    // Corners are measured from the middle of the point. It narrows from the base at -end to a
    // half width of 6 at end, and two more corners blunt the tip, 6 beyond pilonLength.
    std::vector<Vec2> corners{{-base, -end},        {base, -end},          {tip, end},
                              {tip / 2, end + tip}, {-tip / 2, end + tip}, {-tip, end}};
    pilons_[pilon].picture = point.With<Polygon>(pilonColors[pilon % 2], corners);
}

void BoardView::ShowOffer(const BackgammonBoard& board, const Offer& offer, bool facesBlue)
{
    // Both must run before anything is marked, or points and trays of the previous offer would
    // stay tappable.
    ClearPilonsForSelection();
    ClearPilonsForMovement();
    if (offer.pieceSelected) pieces->SelectPiece(*offer.pieceSelected);
    // These must be real points with a piece on them, as the index goes straight into the arrays
    // and the top piece is read.
    for (int pilon : offer.pilonsToSelect) {
        SetInputActive(pilon, true);
        pieces->HighlightPiece(board.Pilons[pilon].PieceOnTop(), pilon);
    }
    for (auto& play : offer.playsAvailable) {
        if (play.playOnClearMode()) {
            SetIsClickable(board.currentPlayer, true);
        } else {
            // Input comes before the highlight: SetInputActive tags the point "Playable", and
            // SetPlayHighlightActive then overwrites that with "Destination". The other order
            // would lose the tag.
            SetInputActive(play.pilonDestiny(), true);
            SetPlayHighlightActive(play.pilonDestiny(), true);
            diceIndicator_->ShowDices(play, board.dice, facesBlue);
        }
    }
    // Has to come last, because each area depends on whether the neighbours take taps.
    AdjustPilonColliders();
}

void BoardView::ClearPilonsForSelection()
{
    pieces->ClearMarks();
    for (int pilon = 0; pilon < numberOfPilons; ++pilon) SetInputActive(pilon, false);
}

// Takes away colours, dice and tray highlights but leaves the points' inputIsActive and tags,
// which ClearPilonsForSelection resets.
void BoardView::ClearPilonsForMovement()
{
    diceIndicator_->HideDices();
    for (Player side : sides) SetIsClickable(side, false);
    for (int pilon = 0; pilon < numberOfPilons; ++pilon) SetPlayHighlightActive(pilon, false);
}

void BoardView::SetInputActive(int pilon, bool active)
{
    pilons_[pilon].inputIsActive = active;
    pilons_[pilon].picture->object.tag = active ? "Playable" : "";
}

void BoardView::SetPlayHighlightActive(int pilon, bool active)
{
    auto& picture = *pilons_[pilon].picture;
    picture.tint = active ? Palette::honey : pilonColors[pilon % 2];
    if (active) picture.object.tag = "Destination";
}

void BoardView::SetIsClickable(Player tray, bool clickable)
{
    clickableHighlights_[tray == Player::BLUE]->SetActive(clickable);
}

void BoardView::AdjustPilonColliders()
{
    for (int pilon = 0; pilon < numberOfPilons; ++pilon) {
        int inQuarter = pilon % pilonsOfAQuarter;
        // A quarter's edge counts as free whatever lies beyond it. This also stops the index from
        // leaving the array at points 0 and 23.
        bool previousIsFree = inQuarter == 0 || !pilons_[pilon - 1].inputIsActive;
        bool nextIsFree = inQuarter == pilonsOfAQuarter - 1 || !pilons_[pilon + 1].inputIsActive;
        // With one free side the area grows by tapWidening, and moving it by half of that puts all
        // the growth on the free side. With two it grows both ways and stays centred, 1.5 pitches
        // wide. A free point between two active ones lends each a quarter of its width, so their
        // areas do not overlap.
        Vec2 shift{Inwards(pilon) * tapWidening / 2 * (nextIsFree - previousIsFree), 0};
        pilons_[pilon].collider =
            Rect::Around(PlaceOnPilon(pilon, pilonLength / 2) + shift,
                         {pilonPitch + tapWidening * (previousIsFree + nextIsFree), tapHeight});
    }
}

// An empty result means that the tap hit nothing on offer, whereas noPilon stands for a tray, so
// callers must not treat the two alike.
std::optional<int> BoardView::ClickableAt(Vec3 world) const
{
    Vec2 at = object.ToLocal(world).xy();
    for (Player side : sides) {
        Vec2 centre = PlaceOfTray(side) * 1.04f;  // it reaches out over the rim, not into the points
        if (clickableHighlights_[side == Player::BLUE]->IsActiveSelf() &&
            Rect::Around(centre, trayTapSize).Contains(at))
            return noPilon;
    }
    for (int pilon = 0; pilon < numberOfPilons; ++pilon)
        if (pilons_[pilon].inputIsActive && pilons_[pilon].collider.Contains(at)) return pilon;
    return {};
}

}  // namespace lumidor::backgammon
