/*
 * Keeps the three holders and their pieces in step with a round, and finds the piece that a finger
 * means. Show only adds pieces where a holder has none, so a used piece must be removed before its
 * successor can appear. Touches are turned into this object's space, in which holders and pieces
 * stand.
 */
#include "games/blocks/block_puzzle/hand_view.h"

#include "platform/base/palette.h"
#include "platform/draw/camera.h"
#include "platform/input/touch.h"

namespace lumidor::block_puzzle {
namespace {

constexpr float holderSize = 312, holderPitch = 336, holderCorner = 44, holderEdge = 10;
constexpr Tint emptyHolder = Palette::Pair(0xE1DACB, 0x12131C);  // unlike the hills behind it
constexpr float touchRadius = 230;  // from the middle of a piece: also beyond its holder

// Holder 1 is the middle one: the three stand at x = -336, 0 and 336.
Vec2 PlaceOfHolder(std::size_t holder)
{
    return {(float(holder) - 1) * holderPitch, 0};
}

}  // namespace

HandView::HandView()
{
    for (std::size_t i = 0; i < holders_.size(); ++i) {
        auto& holder = object.Add("Holder", {.at = PlaceOfHolder(i), .size = {holderSize, holderSize}});
        holders_[i] = &holder.With<Shape>(emptyHolder, holderCorner);
    }
}

void HandView::Show(const Round& round)
{
    for (std::size_t i = 0; i < pieces_.size(); ++i) {
        auto& cells = round.alivePieces[i];
        // Remove doesn't reset the reference, so this test counts on it being empty once the piece
        // is destroyed.
        if (!cells.empty() && !pieces_[i])
            pieces_[i] = object.Add("Piece", {.at = PlaceOfHolder(i)}).With<Piece>(i, cells);
    }
    // Also for the pieces that were there before, as a changed board can make or take their room.
    UpdatePiecesAvailability(round.board);
}

void HandView::UpdatePiecesAvailability(const Board& board)
{
    for (auto& piece : pieces_)
        if (piece) piece->UpdateAvailability(board);
}

void HandView::Remove(std::size_t holder)
{
    if (pieces_[holder]) pieces_[holder]->object.Destroy();
}

void HandView::Clear()
{
    for (std::size_t i = 0; i < pieces_.size(); ++i) Remove(i);
}

Vec2 HandView::PlaceOf(const Touch& touch) const
{
    return object.ToLocal(Camera::Main()->ScreenToWorld(touch.position)).xy();
}

Piece* HandView::PieceAt(Vec2 finger) const
{
    Piece* nearest = nullptr;
    // The circles of neighbours overlap, so the nearest wins: a finger at x = 150 is 150 from the
    // middle holder and 186 from the right one. At 230 or more nothing is taken.
    float least = touchRadius;
    for (auto& piece : pieces_) {
        if (!piece || !piece->CanBePickedUp()) continue;
        float distance = Distance(finger, PlaceOfHolder(piece->holder));
        if (distance >= least) continue;
        least = distance;
        nearest = piece.get();
    }
    return nearest;
}

// A holder whose piece is under way looks empty.
void HandView::OnFrame()
{
    for (std::size_t i = 0; i < holders_.size(); ++i) {
        bool isFull = pieces_[i] && pieces_[i]->IsInHolder();
        holders_[i]->tint = isFull ? Palette::card : emptyHolder;
        holders_[i]->edge = isFull ? holderEdge : 0;
    }
}

}  // namespace lumidor::block_puzzle
