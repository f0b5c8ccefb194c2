/*
 * Builds a letter tile from a rounded shape with a text on it, and animates it. PopIn and Flip
 * both cancel what still runs on the tile, so that two animations don't pull at its scale.
 */
#include "games/words/shared/letter_tile.h"

#include "framework/tween/sequence.h"
#include "framework/tween/tween.h"

namespace lumidor::words {
namespace {

constexpr float cornerShare = 0.22f, edgeShare = 0.055f, letterShare = 0.575f;  // of the size

}  // namespace

LetterTile::LetterTile(Vec2 size)
{
    object.SetSize(size);
    // Corners follow the width, edge and letter the height: a tile of 92 by 112 gets corners of
    // about 20, an edge of about 6 and letters of 64.
    face_ = object.With<Shape>(empty.face, cornerShare * size.x);
    text_ = object.Add("Letter", {.size = size})
                .With<Text>("", TextStyle{.size = std::round(letterShare * size.y), .weight = Weight::Bold});
    SetLook(empty);
}

void LetterTile::SetLook(const Look& look)
{
    face_->tint = look.face;
    face_->edge = look.isRaised ? edgeShare * object.Size().y : 0;
    text_->tint = look.letter;
}

void LetterTile::PopIn()
{
    GameTween::Cancel(object);
    GameTween::Scale(object, 1, 0.15f).SetFrom(0.8f).SetCurve(Ease::BackOut);
}

void LetterTile::Flip(float delay, std::function<void()> onTurned)
{
    GameTween::Cancel(object);
    // A cancelled PopIn may have left the tile smaller than full size.
    object.SetScale(1);
    Sequence(object)
        .Wait(delay)
        .Append(GameTween::ScaleY(object, 0, halfFlip).SetCurve(Ease::InSine))
        .Call(std::move(onTurned))
        .Append(GameTween::ScaleY(object, 1, halfFlip).SetCurve(Ease::OutSine));
}

}  // namespace lumidor::words
