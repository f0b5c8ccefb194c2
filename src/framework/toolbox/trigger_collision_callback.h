// Turns the triggers and collisions of its object into events, filtered by tag and impact speed.
#pragma once
#include <string>
#include <vector>

#include "platform/base/event.h"
#include "platform/physics/body.h"

namespace lumidor {

class TriggerCollisionCallback : public Component {
public:
    bool debugLog = false;
    bool usaSogliaImpatto = false;  // only collisions at this relative speed or faster:
    float sogliaImpatto = 0;
    bool usaTag = false;  // only objects with one of these tags:
    std::vector<std::string> listaTag;

    // "Stay" comes in every physics step between the other two.
    struct EventiTrigger2D {
        Event<Collider&> eventoTriggerEnter2D, eventoTriggerStay2D, eventoTriggerExit2D;
    } eventiTrigger2D;
    struct EventiCollisione2D {
        Event<const Contact&> eventoCollisionEnter2D, eventoCollisionStay2D, eventoCollisionExit2D;
    } eventiCollisione2D;

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnContactBegin(const Contact& contact) override;
    void OnPhysicsStep() override;
    void OnDeactivated() override;

private:
    struct Touching {
        Ref<Collider> own, other;
        Contact last;
    };
    bool Accepts(const Collider& other) const;
    void Raise(Event<Collider&>& event, Collider& other, const char* name);
    void Raise(Event<const Contact&>& event, const Contact& contact, const char* name);

    std::vector<Ref<Collider>> inside_;
    std::vector<Touching> touching_;
};

}  // namespace lumidor
