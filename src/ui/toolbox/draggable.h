// Lets fingers drag a physics body: each holds it like a spring, at the point where it touched.
//
//     crate.With<Body>();
//     crate.With<BoxCollider>(size);
//     crate.With<Draggable>(crate.With<WTouchable>());
#pragma once
#include <optional>
#include <vector>

#include "framework/toolbox/vespin_framework.h"
#include "ui/touch/touchable.h"

namespace lumidor {

class Body;

class Draggable : public Component {
public:
    // Where a finger pulls to: anywhere in the object's plane, or only over colliders of `layerMaskCollider`.
    enum class Modalita { CameraPlane, TriggerCollider };
    enum class ForceMode { Force, Impulse };  // the pull as a force, or as an impulse in each physics step
    struct OpzioniRigidbody {
        float drag = 0, angularDrag = 0;
    };
    struct OpzioniDistanzaMassima {
        float distanzaMassimaVincolo = 10;
        std::optional<Asse> asseDaEscluderePerIlCalcoloDellaDistanza;  // unlimited, in TriggerCollider mode
    };

    Modalita modalita = Modalita::CameraPlane;
    unsigned layerMaskCollider = 0;
    unsigned layerMaskBloccaRaycast = 0;  // over these colliders a finger's target stays where it is
    std::optional<OpzioniDistanzaMassima> opzioniDistanzaMassima;  // of a target from its grab point
    // `centerOfMass` alone holds the object at its position; with `usaOffset` it is held where it was
    // touched, but never turned.
    bool centerOfMass = false, usaOffset = false;
    int vincoliMassimiSuOggetto = 5;                   // fingers; the touchable has limits of its own
    float potenza = 50, forzaMassimaPerVincolo = 100;  // force for each unit of distance, and at most
    ForceMode tipoForza2D = ForceMode::Force;
    bool ignoraKinematic = false;
    OpzioniRigidbody opzioniRigidbodyPreso{5, 10};      // damping while it is held
    float modificatorePotenzaThrow = 1;                 // a factor on its velocity when it is let go
    Event<WTouch&> eventoOnBeginDrag, eventoOnEndDrag;  // the first finger, and the last

    explicit Draggable(WTouchable& touchable);

    void OnPress(WTouch& touch);
    void OnKeep(WTouch& touch);
    void OnRelease(WTouch& touch);
    int numeroVincoli() const { return int(listaVincoli_.size()); }
    void DistruggiTuttiVincoli() { listaVincoli_.clear(); }  // without restoring the damping or an event

    void OnStart() override;
    void OnPhysicsStep() override;

private:
    struct Vincolo {
        Ref<WTouch> tocco;
        Vec3 posizioneIniziale;  // the grab point, in the object's space
        Vec3 posizione;          // the target, in the world
    };
    Vec3 AnchorOf(const Vincolo& hold) const;
    Vec3 Limited(Vec3 target, Vec3 anchor) const;
    void ApplicaOpzioniRigidbody(OpzioniRigidbody options);

    Ref<Body> body_;
    OpzioniRigidbody opzioniRigidbodyIniziali_;
    std::vector<Vincolo> listaVincoli_;
};

}  // namespace lumidor
