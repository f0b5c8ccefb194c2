/*
 * Draws a piece as three stacked children, marker, man and crown, and animates the marker and the
 * crown when the piece's state changes.
 */
#include "games/board/draughts/piece_view.h"

#include <utility>

#include "games/board/shared/board_look.h"
#include "platform/draw/image.h"
#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor::draughts {

PezzoDama::PezzoDama(Piece piece) : piece_(piece)
{
    bool isRed = piece.player == Player::RED;
    // Larger than the man by 8.5 pixels at each side and 5.5 above and below, so just a ring shows
    // once it is scaled up from 0.
    selettore_ = object.Add("Marker", {.size = {114, 118}, .scale = 0});
    selettore_->With<Shape>(Palette::honey, 57.f);
    object.Add("Man", {.size = {97, 107}}).With<Image>(isRed ? "red_disc" : "blue_disc");
    corona_ = object.Add("Crown", {.at = {0, 4}, .active = piece.isKing});
    corona_->With<Image>(isRed ? "draughts/red_king" : "draughts/blue_king");
}

void PezzoDama::Promote()
{
    piece_.isKing = true;
    corona_->SetActive(true);
    board::PopIn(*corona_).SetDelay(0.2f);
}

void PezzoDama::ShowMarker(bool isMarked)
{
    // Asking for the state it already has must not restart the animation.
    if (std::exchange(isMarked_, isMarked) == isMarked) return;
    GameTween::Cancel(selettore_);
    GameTween::Scale(selettore_, isMarked ? 1.f : 0.f, 0.2f)
        .SetCurve(isMarked ? Ease::BackOut : Ease::InCubic);
}

}  // namespace lumidor::draughts
