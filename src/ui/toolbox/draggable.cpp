#include "ui/toolbox/draggable.h"

#include "foundation/log/log.h"
#include "platform/draw/camera.h"
#include "platform/physics/world.h"
#include "platform/scene/object.h"
#include "platform/scene/time.h"

namespace lumidor {
namespace {

Vec3 Shortened(Vec3 v, float longest)
{
    return v.Length() > longest ? v.Normalized() * longest : v;
}

}  // namespace

Draggable::Draggable(WTouchable& touchable)
{
    auto& events = touchable.touchEvents;
    events.onPress.Add(*this, [this](WTouch& touch) { OnPress(touch); });
    events.onKeep.Add(*this, [this](WTouch& touch) { OnKeep(touch); });
    for (auto* end : {&events.onRelease, &events.onCancel})
        end->Add(*this, [this](WTouch& touch) { OnRelease(touch); });
}

void Draggable::OnStart()
{
    body_ = object.Get<Body>();
    if (!body_) return Log::Error("DRAGGABLE: il sceneobject non ha Rigidbody!");
    opzioniRigidbodyIniziali_ = {body_->drag, body_->spinDrag};
}

void Draggable::ApplicaOpzioniRigidbody(OpzioniRigidbody options)
{
    body_->drag = options.drag;
    body_->spinDrag = options.angularDrag;
}

void Draggable::OnPress(WTouch& touch)
{
    if (!body_ || numeroVincoli() >= vincoliMassimiSuOggetto) return;
    if (ignoraKinematic && body_->kind == Body::Kind::Kinematic) return;
    if (listaVincoli_.empty()) {
        ApplicaOpzioniRigidbody(opzioniRigidbodyPreso);
        eventoOnBeginDrag(touch);
    }
    listaVincoli_.push_back({touch, object.ToLocal(touch.positionWorld), touch.positionWorld});
}

void Draggable::OnKeep(WTouch& touch)
{
    auto hold = std::ranges::find_if(listaVincoli_, [&](auto& each) { return each.tocco == &touch; });
    if (hold == listaVincoli_.end()) return;
    Vec3 target = touch.GetTouchable().GetCamera()->ScreenToWorld(touch.posizionePixel, object.Position().z);
    if (modalita == Modalita::TriggerCollider) {
        auto isOver = [&](unsigned layers) {
            return !PhysicsWorld::Current().At(target.xy(), layers).empty();
        };
        if (isOver(layerMaskBloccaRaycast) || !isOver(layerMaskCollider)) return;
    }
    hold->posizione = Limited(target, AnchorOf(*hold));
}

void Draggable::OnRelease(WTouch& touch)
{
    bool held = std::erase_if(listaVincoli_, [&](auto& each) { return each.tocco == &touch; }) > 0;
    if (!held || !listaVincoli_.empty() || !body_) return;
    ApplicaOpzioniRigidbody(opzioniRigidbodyIniziali_);
    body_->SetVelocity(body_->Velocity() * modificatorePotenzaThrow);
    eventoOnEndDrag(touch);
}

Vec3 Draggable::AnchorOf(const Vincolo& hold) const
{
    return centerOfMass && !usaOffset ? object.Position() : object.ToWorld(hold.posizioneIniziale);
}

Vec3 Draggable::Limited(Vec3 target, Vec3 anchor) const
{
    if (!opzioniDistanzaMassima) return target;
    auto& [longest, freeAxis] = *opzioniDistanzaMassima;
    Vec3 limited = anchor + Shortened(target - anchor, longest);
    if (freeAxis && modalita == Modalita::TriggerCollider)
        Along(limited, *freeAxis) = Along(target, *freeAxis);
    return limited;
}

void Draggable::OnPhysicsStep()
{
    if (!body_) return;
    for (auto& hold : listaVincoli_) {
        Vec3 anchor = AnchorOf(hold);
        Vec2 force = Shortened((hold.posizione - anchor) * potenza, forzaMassimaPerVincolo).xy();
        if (tipoForza2D == ForceMode::Impulse) force = force / Time::physicsStep;
        if (centerOfMass && usaOffset)
            body_->AddForce(force);
        else
            body_->AddForce(force, anchor.xy());
    }
}

}  // namespace lumidor
