#include "games/board/shared/board_look.h"

#include "platform/draw/shape.h"
#include "platform/scene/object.h"

namespace lumidor::board {

void MakePanel(SceneObject& object, Vec2 size, float radius)
{
    object.SetSize(size);
    auto& panel = object.With<Shape>(Palette::card, radius, 12.f);
    panel.edgeTint = Color{0, 0, 0, 0.15f};
    panel.shadow = 20;  // sets it off from the tutorial's card
}

Tween PopIn(SceneObject& object)
{
    object.SetScale(0);
    return GameTween::Scale(object, 1, 0.25f).SetCurve(Ease::BackOut);
}

void PopOut(SceneObject& object)
{
    constexpr float seconds = 0.3f;
    GameTween::Cancel(object);
    GameTween::Scale(object, 0, seconds).SetCurve(Ease::InCubic);
    object.DestroyAfter(seconds);
}

SmallBoard::SmallBoard(SceneObject& area, float scale, Vec2 middle)
    : object(area.Add("Board", {.at = TutorialBuilder::boardAt - middle * scale, .scale = scale}))
{}

Vec2 SmallBoard::FingerAt(Vec2 onBoard) const
{
    return object.At().xy() + onBoard * object.Scale().x - Vec2{0, 14};
}

}  // namespace lumidor::board
