/*
 * Draws a block as coloured squares with shadows, grouped around the middle of its shape, and
 * moves it by its anchor square. Callers speak in board squares, and pitch turns those into canvas
 * units where the object is placed. Moving and resizing act on the object while Appear scales only
 * the visuals inside, so the two can run together. OnFrame derives the shadow from the current
 * scale, so lifting needs no extra call for it.
 */
#include "games/blocks/block_burst/view/block_controller.h"

#include "games/blocks/block_burst/view/look.h"
#include "games/blocks/shared/block.h"
#include "platform/draw/canvas.h"

namespace lumidor::block_burst {
namespace {

constexpr float tweenDuration = 0.2f, ghostAlpha = 0.35f;
constexpr auto &tweenEase = Ease::InOutQuad, &autoMoveAnimationCurve = Ease::InOutCubic;
constexpr Vec2 endShadowPos{4, -18};  // of a lifted block; one that rests hides its shadow

}  // namespace

BlockController::BlockController(BlockBurstBlock model)
    : Model(std::move(model)),
      sorting_(object.With<SortingGroup>(restingOrder)),
      visuals_(object.Add("Visuals", {.at = Model.CenterDelta * pitch})),
      shadows_(visuals_.Add("Shadows"))
{
    for (Vec2i square : Model.SquaresAt({})) {
        Vec2 at = (Vec2(square) - Model.CenterDelta) * pitch;
        shadows_.Add("Shadow", {.at = at, .size = {squareSize, squareSize}})
            .With<Shape>(Palette::darkInk.WithAlpha(0.18f), blocks::blockCornerShare * squareSize);
        blocks::AddBlock(visuals_, at, squareSize, BlocksConfigData::GetColorForIndex(Model.ColorIndex));
    }
}

Vec2 BlockController::Position() const
{
    return object.At().xy() / pitch;
}

void BlockController::MoveTo(Vec2 position)
{
    object.SetAt(position * pitch);
}

Vec2 BlockController::CalculateCenter(Vec2 targetCenter, float scale) const
{
    // Scaling also shortens the way from anchor to centre. With a CenterDelta of {1, 0}, a scale
    // of 0.5 and a target of {3, 0}, the anchor goes to {2.5, 0}.
    return targetCenter - Model.CenterDelta * scale;
}

void BlockController::AdjustScale(float scale, bool animated)
{
    if (animated)
        GameTween::Scale(object, scale, tweenDuration).SetCurve(tweenEase);
    else
        object.SetScale(scale);
}

void BlockController::CenterAt(Vec2 position, bool animated, float scale)
{
    // Goes first: a tween still running would overwrite the new place, and a later cancel would
    // stop the scaling started on the next line.
    GameTween::Cancel(object);
    AdjustScale(scale, animated);
    Vec2 anchor = CalculateCenter(position, scale);
    if (!animated) return MoveTo(anchor);
    GameTween::Move(object, anchor * pitch, tweenDuration).SetLocalCoordinate().SetCurve(tweenEase);
}

void BlockController::FlyTo(Vec2 position, float seconds)
{
    GameTween::Cancel(object);
    AdjustSortingOrder(true);
    AdjustScale(1, true);
    GameTween::Move(object, position * pitch, seconds).SetLocalCoordinate().SetCurve(autoMoveAnimationCurve);
}

void BlockController::AdjustSortingOrder(bool isDragging)
{
    sorting_.order = isDragging ? draggingOrder : restingOrder;
}

void BlockController::Ghostiffy()
{
    sorting_.order = ghostOrder;
    shadows_.SetActive(false);
    visuals_.With<Group>(ghostAlpha);
}

void BlockController::Appear()
{
    visuals_.SetScale(0);
    GameTween::Scale(visuals_, 1, 0.25f).SetCurve(Ease::BackOut);
}

void BlockController::OnFrame()
{
    // At scale 0.5 the shadow has no offset, at 0.75 it is at {2, -9}, and from 1 on it stays at
    // {4, -18}.
    shadows_.SetAt(endShadowPos * std::clamp((object.Scale().x - 0.5f) * 2, 0.f, 1.f));
}

}  // namespace lumidor::block_burst
