// A pool of copies of one object, made in advance. A user gives a copy back by switching it off.
#pragma once
#include <vector>

#include "framework/wrapped_event.h"
#include "platform/scene/object.h"

namespace lumidor {

class PoolSystem : public Component {
public:
    enum class Angles { Local, World };

    Ref<SceneObject> original;   // the template, made with Build
    Ref<SceneObject> container;  // of the copies; the pool's own object when none is set
    int numeroOggetti = 10;
    bool onStart = true;    // fills itself at its start; otherwise call Inizializza
    bool canExpand = true;  // one more when all are in use
    bool disattivaTemplate = true, disattivaOggettiPool = true;  // switch off the original, and each copy
    float delay = 0, tempoYieldCiclo = 0;  // real seconds before filling, and after each copy
    bool inizializzato = false;            // filling has finished
    WrappedEvent callbackInizializzazione;
    std::vector<Ref<SceneObject>> oggettiPool;

    explicit PoolSystem(SceneObject& original, int numeroOggetti = 10)
        : original(original), numeroOggetti(numeroOggetti)
    {}
    void Inizializza(std::function<void()> callback = {});
    SceneObject* GetItemDisponibile() const;  // the first free copy, without taking it
    // Placed in the world and switched on; without angles it stands upright there. Null before it is filled,
    // or when all are in use and it can't expand.
    SceneObject* Instantiate(Vec3 position) { return Instantiate(position, {}, Angles::World); }
    SceneObject* Instantiate(Vec3 position, Vec3 angles, Angles space = Angles::Local);
    SceneObject* Istanzia(Vec3 position) { return Instantiate(position); }
    SceneObject* Istanzia(Vec3 position, Vec3 localAngles) { return Instantiate(position, localAngles); }
    void DisattivaTutti();
    void OnStart() override;

private:
    Routine FillCo(std::function<void()> callback);
    SceneObject& AddOne();
};

}  // namespace lumidor
