/*
 * Two components match sizes to a camera's view: one changes the camera, the other its own object,
 * and then again only when aspect, angle or distance differ from the last time.
 */
#include "framework/toolbox/aspect_ratio.h"

namespace lumidor {

void AspectRatioFitter3D::Regola()
{
    if (!telecamera || !quadratoDaTenereNellaVista) return;
    Vec2 box = quadratoDaTenereNellaVista->WorldRect().Size();
    // The size is half the visible height: a box of 4 x 2 at aspect 1 needs max(2, 4) / 2 = 2.
    telecamera->size = std::max(box.y, box.x / telecamera->Aspect()) / 2;
}

void AspectRatioFitter3D::OnStart()
{
    if (onStart) Regola();
}

void AspectRatioFitter3D::OnFrame()
{
    if (onUpdate) Regola();
}

void AspectRatioScala::Scala()
{
    if (!telecamera) return;
    float distance = Camera::nearest + distanzaDaNearClipPlane;
    // This is half the view's height, as pi / 360 turns degrees into radians and halves the angle;
    // the object's 2 units make up the other half.
    float height = distance * std::tan(telecamera->fieldOfView * pi / 360),
          width = height * telecamera->Aspect();
    object.SetAt({0, 0, distance});
    if (rapportoQuadrato)
        object.SetScale(std::max(width, height));
    else
        object.SetScale({width, height, height});
}

void AspectRatioScala::OnLateFrame()
{
    if (!attivo || !telecamera) return;
    Vec3 view{telecamera->Aspect(), telecamera->fieldOfView, distanzaDaNearClipPlane};
    if (std::exchange(view_, view) != view) Scala();
}

}  // namespace lumidor
