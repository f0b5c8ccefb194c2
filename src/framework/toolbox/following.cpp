/*
 * Moves objects after a target, each component by its own rule: at a fixed offset, at a chain
 * link's distance, along a delayed path, or by copying attributes. Where movement is smoothed, the
 * object covers a share of the remaining way per frame, computed from the frame's time and a
 * speed.
 */
#include "framework/toolbox/following.h"

#include "foundation/log/enforce.h"
#include "framework/rotation.h"
#include "platform/draw/graphic.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

// The share of the way that is covered in this frame.
float Share(float speed)
{
    // The upper bound keeps a long frame from overshooting: 0.1 s at speed 20 gives 2, which is
    // cut to 1 and lands on the goal.
    return std::clamp(Time::Delta() * speed, 0.f, 1.f);
}

}  // namespace

void Segui::OnStart()
{
    // Beside the target rather than at the root, so that it stays in the game's tree.
    if (isShadow && target && object.IsBelow(*target)) object.SetParent(*target->Parent());
    // Measured after the change of parent above, when a detached shadow and its target are
    // siblings and their local positions share one origin.
    if (target)
        offset_ = isShadow ? object.LocalPosition() - target->LocalPosition()
                           : object.Position() - target->Position();
    rotation_ = WorldEuler(object);
}

void Segui::OnLateFrame()
{
    if (!target) {
        if (isShadow) object.Destroy();
        return;
    }
    // Graphics are touched only when the target's state changes, so other code can switch them in
    // between.
    if (bool hide = !target->IsActive(); std::exchange(hidden_, hide) != hide)
        for (auto* graphic : object.GetEach<Graphic>()) graphic->SetEnabled(!hide);
    Vec3 here = object.Position(), to = target->Position() + offset_;
    if (bloccaAssi.x) to.x = here.x;
    if (bloccaAssi.y) to.y = here.y;
    if (bloccaAssi.z) to.z = here.z;
    object.SetPosition(Lerp(here, to, velocitaFollow == 0 ? 1 : Share(velocitaFollow)));
    if (copiaRotazione) SetWorldEuler(object, Turned(rotation_, WorldEuler(*target)));
}

void SeguiCatena::OnFrame()
{
    if (!target) return;
    Vec3 here = object.Position(), there = target->Position();
    // The goal lies on the line between the two, at the set distance from the target. With the
    // target at 10, a distance of 1 and the object at 0, it is 9; from 9.5 the object is moved
    // back towards 9.
    Vec3 to = there - (there - here).Normalized() * distanzaMinima;
    object.SetPosition(Lerp(here, to, Share(velocitaFollow)));
}

void SeguiCatenaFisso::OnPhysicsStep()
{
    if (!attivo || !target) return;
    past_.push_front(target->Position());
    if (int(past_.size()) > posizioniPerFrame) past_.pop_back();
    // Index n holds the target's position n steps ago. With a lag of 30 the object first moves at
    // the 31st step, and clearing the list starts that wait again.
    if (int(past_.size()) > frameDiDistacco) object.SetPosition(past_[frameDiDistacco]);
}

void CopiaAttributi::OnLateFrame()
{
    if (!target) return;
    // Without smoothing the share is 1, so the attribute is copied at once.
    auto share = [&](bool smooths, float speed) {
        return smooths
                   ? std::clamp((timeIndipendent ? Time::UnscaledDelta() : Time::Delta()) * speed, 0.f, 1.f)
                   : 1;
    };
    if (posizione)
        object.SetPosition(Lerp(object.Position(), target->Position() + offsetPosizione,
                                share(lerpaPosizione, velocitaLerpPosizione)));
    if (scala) object.SetScale(Lerp(object.Scale(), target->Scale(), share(lerpaScala, velocitaLerpScala)));
    if (rotazione)
        SetWorldEuler(object, TurnBetween(WorldEuler(object), WorldEuler(*target),
                                          share(lerpaRotazione, velocitaLerpRotazione)));
}

void ShadowPositioner::UpdateShadowPosition()
{
    if (Enforce::NotNullKelvar(parentTransform)) SetWorldEuler(object, WorldEuler(*parentTransform));
}

}  // namespace lumidor
