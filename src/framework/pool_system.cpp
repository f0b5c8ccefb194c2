/*
 * Makes copies of one object at the start and hands out the first inactive one on request, the
 * object's own active switch being the mark of use.
 */
#include "framework/pool_system.h"

namespace lumidor {

void PoolSystem::OnStart()
{
    if (!original) return;
    original->SetActive(false);
    for (int i = 0; i < numeroOggetti; ++i) AddOne();
    callbackInizializzazione.Invoke();
}

SceneObject& PoolSystem::AddOne()
{
    SceneObject& copy = original->Copy(container ? container.get() : &object);
    oggettiPool.push_back(copy);
    return copy;
}

SceneObject* PoolSystem::Instantiate(Vec3 position, Vec3 localAngles)
{
    if (oggettiPool.empty()) return nullptr;
    // References that have gone null are passed over, not refilled.
    auto free = std::find_if(oggettiPool.begin(), oggettiPool.end(),
                             [](auto& each) { return each && !each->IsActiveSelf(); });
    if (free == oggettiPool.end() && (!canExpand || !original)) return nullptr;
    SceneObject& taken = free == oggettiPool.end() ? AddOne() : **free;
    // Placed before it is switched on, so that it never becomes active at its previous user's
    // place.
    taken.SetPosition(position);
    taken.SetEuler(localAngles);
    taken.SetActive(true);
    return &taken;
}

void PoolSystem::DisattivaTutti()
{
    for (auto& each : oggettiPool)
        if (each) each->SetActive(false);
}

}  // namespace lumidor
