/*
 * Fits objects to the screen or to each other by setting their position, scale or size. Three
 * independent components do so: one pins to the edges of the camera's view, one scales by a
 * coordinate, one spans the gap between two objects. The first and the last act once and, if
 * asked, in every frame; the scaling runs late in every frame.
 */
#include "framework/toolbox/anchoring.h"

namespace lumidor {

void AncoraAiBordi::Posiziona()
{
    auto* camera = telecamera ? telecamera.get() : Camera::Main();
    if (!camera) return;
    // Along a free axis the offset counts once, however often it is anchored.
    Vec3 at = object.Position() - std::exchange(applied_, offset);
    // Taken at the object's own depth, since a perspective camera shows a larger area farther
    // away.
    Rect shown = camera->Shown(at.z);
    if (left || right) at.x = left ? shown.min.x : shown.max.x;
    if (down || up) at.y = down ? shown.min.y : shown.max.y;
    object.SetPosition(at + offset);
}

void AncoraAiBordi::OnCreate()
{
    if (!onStart) return;
    Posiziona();
    callbackPosizionato(object);
}

void AncoraAiBordi::OnFrame()
{
    if (onUpdate) Posiziona();
}

void ScalaInBaseAdAltezza::OnLateFrame()
{
    Vec3 position = object.Position();
    float at = coordinataAttuale = Along(position, asse);
    for (auto& [a, scalaA, b, scalaB, curva, evento] : intervalli) {
        if (!VespinFramework::IsCompreso(at, a, b)) continue;
        float share = VespinFramework::Remap(at, a, b, 0, 1);
        object.SetScale(Lerp(scalaA, scalaB, std::clamp(curva.At(share), 0.f, 1.f)));
        if (evento) evento(share);
    }
}

void SpriteStretcher::OnStart()
{
    if (onStart) Allunga();
}

void SpriteStretcher::OnFrame()
{
    if (onUpdate) Allunga();
}

void SpriteStretcher::Allunga()
{
    if (!vincoloA || !vincoloB) return;
    float distance = Distance(vincoloA->Position(), vincoloB->Position());
    object.SetSize({distance * modificatoreScala - offset, object.Size().y});
}

}  // namespace lumidor
