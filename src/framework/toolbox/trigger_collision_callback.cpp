/*
 * Forwards trigger and collision reports to events, if they pass the filters. Beginnings and
 * trigger exits arrive as calls and are recorded in two lists; each physics step goes through
 * these lists to raise the "stay" events and to find the collisions that ended.
 */
#include "framework/toolbox/trigger_collision_callback.h"

#include "collections/list_extensions.h"
#include "foundation/log/log.h"
#include "platform/scene/object.h"

namespace lumidor {
namespace {

bool IsOn(const Ref<Collider>& collider)
{
    return collider && collider->IsActive();
}

}  // namespace

bool TriggerCollisionCallback::Accepts(const Collider& other) const
{
    return !usaTag || Contains(listaTag, other.object.tag);
}

void TriggerCollisionCallback::Raise(Event<Collider&>& event, Collider& other, const char* name)
{
    if (!Accepts(other)) return;
    event(other);
    if (debugLog) Log::Info(name);
}

void TriggerCollisionCallback::Raise(Event<const Contact&>& event, const Contact& contact, const char* name)
{
    // A speed equal to the threshold passes. Each event is judged by its own contact, so one touch
    // can raise "enter" and then no "stay".
    if (!Accepts(*contact.other) || (usaSogliaImpatto && contact.relativeVelocity.Length() < sogliaImpatto))
        return;
    event(contact);
    if (debugLog) Log::Info(name);
}

void TriggerCollisionCallback::OnTriggerEnter(Collider& other)
{
    // Recorded before the filter, so a change of tags also affects colliders already inside. One
    // that enters two triggers is listed twice.
    inside_.push_back(other);
    Raise(eventiTrigger2D.eventoTriggerEnter2D, other, "Trigger enter 2D");
}

void TriggerCollisionCallback::OnTriggerExit(Collider& other)
{
    // Once: another of this object's triggers may still hold it.
    if (auto left = std::find(inside_.begin(), inside_.end(), &other); left != inside_.end())
        inside_.erase(left);
    Raise(eventiTrigger2D.eventoTriggerExit2D, other, "Trigger exit 2D");
}

void TriggerCollisionCallback::OnContactBegin(const Contact& contact)
{
    touching_.push_back({contact.own, contact.other, contact});
    Raise(eventiCollisione2D.eventoCollisionEnter2D, contact, "Collision enter");
}

// The physics world reports only beginnings and trigger exits; the rest is found by asking it.
void TriggerCollisionCallback::OnPhysicsStep()
{
    // Colliders that are gone or switched off leave the list without an exit event.
    std::erase_if(inside_, std::not_fn(IsOn));
    // Goes over a copy, since a handler may change the list; it may also switch off a later
    // collider, hence the second check.
    for (auto other : std::vector(inside_))
        if (IsOn(other)) Raise(eventiTrigger2D.eventoTriggerStay2D, *other, "Trigger stay 2D");

    for (auto& [own, other, last] : std::exchange(touching_, {})) {
        if (!IsOn(own) || !IsOn(other)) continue;
        if (auto now = own->ContactWith(*other)) {
            // The newest contact is kept, as an exit has none of its own to report.
            touching_.push_back({own, other, *now});
            Raise(eventiCollisione2D.eventoCollisionStay2D, *now, "Collision stay");
        } else {
            Raise(eventiCollisione2D.eventoCollisionExit2D, last, "Collision exit");
        }
    }
}

void TriggerCollisionCallback::OnDeactivated()
{
    inside_.clear();
    touching_.clear();
}

}  // namespace lumidor
