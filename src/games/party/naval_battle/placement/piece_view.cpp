/*
 * Builds a piece's scene objects and runs its tweens. The outer object carries position, turn and
 * sorting order, and the graphics container inside it carries the scale, so a piece can fly, turn
 * and grow at once. One move runs at a time. Its callback is kept apart from the tween, so that
 * CancelPositionTween can either run it early or drop it.
 */
#include "games/party/naval_battle/placement/piece_view.h"

namespace lumidor::naval_battle {
namespace {

constexpr Tint overlappingShipColor = Color{0.5f, 0.5f, 0.5f, 0.5f};
constexpr float scaleAnimationTime = 0.15f, autoPlacementAnimationTime = 0.15f;
const Ease &scaleAnimationCurve = Ease::BackOut, &autoPlacementAnimationCurve = Ease::OutCubic;

}  // namespace

PieceView::PieceView(ShipKind kind, int cellOffset, float pitch, Tint neutralColor)
    : neutralColor_(neutralColor)
{
    object.SetSize({float(kind.size) * pitch, pitch});
    // The middle of the pivot cell as a share of the length: size 4 with offset 1 gives 1.5 / 4 =
    // 0.375.
    object.SetPivot({(float(cellOffset) + 0.5f) / float(kind.size), 0.5f});
    // The exit is over before the computer's ship goes to its place.
    object.With<WTransition>(Looks::Pop(0.25f));
    sortingGroup_ = object.With<SortingGroup>(baseSortingOrder);

    graphicsContainer_ = object.Add("Graphics");
    // Puts the container's origin back on the anchor cell, which therefore stays where it is when
    // the container is scaled.
    graphicsContainer_->SetLocalPosition({-pitch * float(cellOffset), 0});
    renderer_ = AddShipSprite(*graphicsContainer_, kind, pitch, neutralColor);
    rotationAnimation_ = renderer_->object.With<Pendolo>(1.2f);
    rotationAnimation_->velocita = 0.4f;
    rotationAnimation_->offsetAnimazione = float(kind.id) / fleetSize;
    editElements_ = graphicsContainer_->Add("Handles").With<BattleshipShipEditElements>(kind.size, pitch);
}

void PieceView::Show()
{
    editElements_->object.SetActive(true);
    Appear(object);
}

void PieceView::Hide()
{
    editElements_->object.SetActive(false);
    Disappear(object);
}

void PieceView::ShowInTray()
{
    SetScale(standbySize);
    SetOverlapping(false);
    rotationAnimation_->SetEnabled(true);
    editElements_->SetMoveElementActive(true);
    editElements_->SetRotateElementActive(false);
}

void PieceView::ShowOnBoard()
{
    SetScale(1);
    editElements_->SetMoveElementActive(true);
    editElements_->SetRotateElementActive(true);
}

void PieceView::StopIdleRotation()
{
    rotationAnimation_->SetEnabled(false);
    renderer_->object.SetTurn(0);
}

void PieceView::SetOverlapping(bool isOverlapping)
{
    renderer_->tint = isOverlapping ? overlappingShipColor : neutralColor_;
}

void PieceView::SetPose(Vec2 place, int rotation)
{
    CancelPositionTween(false);
    GameTween::Cancel(object, TweenKind::Rotate);
    object.SetAt(place);
    object.SetTurn(float(rotation));
}

void PieceView::SetScale(float scale)
{
    GameTween::Cancel(*graphicsContainer_);
    graphicsContainer_->SetScale(scale);
}

void PieceView::AnimateScale(float scale)
{
    GameTween::Cancel(*graphicsContainer_);
    GameTween::Scale(*graphicsContainer_, scale, scaleAnimationTime).SetCurve(scaleAnimationCurve);
}

void PieceView::AnimateRotation(int rotation)
{
    // 0.135 s against 0.15 s for the move, so when both start together the turn is over before the
    // arrival callback sets the final pose.
    GameTween::RotateZ(object, float(rotation), autoPlacementAnimationTime * 0.9f);
}

void PieceView::AnimatePlacement(Vec2 target, Tween::Action callback)
{
    CancelPositionTween(false);
    SetSortingOrder(baseSortingOrder + 10);
    onArrival_ = std::move(callback);
    positionTween_ = GameTween::Move(object, target, autoPlacementAnimationTime)
                         .SetLocalCoordinate()
                         .SetCurve(autoPlacementAnimationCurve)
                         .SetOnComplete([this] { CancelPositionTween(true); });
}

void PieceView::CancelPositionTween(bool invokeOnComplete)
{
    // Both members are emptied before the callback runs, because it may call SetPose, which comes
    // back here. Otherwise that nested call would clear the function while it is running.
    std::exchange(positionTween_, {}).Cancel();
    auto onArrival = std::exchange(onArrival_, {});
    if (invokeOnComplete && onArrival) onArrival();
}

}  // namespace lumidor::naval_battle
