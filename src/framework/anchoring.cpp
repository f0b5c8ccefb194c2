/*
 * Derives place, scale or width from the current scene each time, so repeated calls don't add up.
 * What a component doesn't govern, such as the height of a stretched object, keeps its value.
 */
#include "framework/anchoring.h"

#include "platform/scene/object.h"

namespace lumidor {

void AncoraAiBordi::Posiziona()
{
    auto* camera = telecamera ? telecamera.get() : Camera::Main();
    if (!camera) return;
    Rect shown = camera->Shown();
    Vec3 at = object.Position();
    // Left wins over right and down over up; an axis without a flag stays put.
    if (left || right) at.x = (left ? shown.min.x : shown.max.x) + offset.x;
    if (down || up) at.y = (down ? shown.min.y : shown.max.y) + offset.y;
    object.SetPosition(at);
}

void AncoraAiBordi::OnFrame()
{
    if (onUpdate) Posiziona();
}

void ScalaInBaseAdAltezza::OnLateFrame()
{
    Vec3 position = object.Position();
    float at = Along(position, asse);
    for (auto& [a, scalaA, b, scalaB, curva] : intervalli) {
        if (!VespinFramework::IsCompreso(at, a, b)) continue;
        // Clamped, so a curve that overshoots can't pass either scale. Halfway, a straight curve
        // between 1 and 2 gives 1.5.
        float share = std::clamp(curva.At(VespinFramework::Remap(at, a, b, 0, 1)), 0.f, 1.f);
        object.SetScale(Lerp(scalaA, scalaB, share));
    }
}

void SpriteStretcher::OnFrame()
{
    if (!vincoloA || !vincoloB) return;
    float distance = Distance(vincoloA->Position(), vincoloB->Position());
    object.SetSize({distance * modificatoreScala - offset, object.Size().y});
}

}  // namespace lumidor
