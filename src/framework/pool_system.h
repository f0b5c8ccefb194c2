// Copies of one object, made at the start. Who uses one gives it back by switching it off.
#pragma once
#include <vector>

#include "framework/wrapped_event.h"
#include "platform/scene/object.h"

namespace lumidor {

class PoolSystem : public Component {
public:
    Ref<SceneObject> original;   // made with Build; switched off when the pool fills
    Ref<SceneObject> container;  // of the copies; the pool's own object when none is set
    int numeroOggetti = 10;
    bool canExpand = true;  // one more when all are in use
    WrappedEvent callbackInizializzazione;
    std::vector<Ref<SceneObject>> oggettiPool;

    explicit PoolSystem(SceneObject& original, int numeroOggetti = 10)
        : original(original), numeroOggetti(numeroOggetti)
    {}
    // Placed in the world and switched on. Null before the start, or when all are in use and it can't expand.
    SceneObject* Instantiate(Vec3 position, Vec3 localAngles = {});
    void DisattivaTutti();
    void OnStart() override;

private:
    SceneObject& AddOne();
};

}  // namespace lumidor
