/*
 * Fills a list with copies of the original in a routine, then lends them out. A copy's own active
 * flag is the only record of its use: Instantiate switches a free one on, and whoever switches it
 * off returns it. Until the first filling has ended, no copy is handed out.
 */
#include "framework/toolbox/pool_system.h"

#include "framework/rotation.h"

namespace lumidor {

void PoolSystem::OnStart()
{
    if (onStart) Inizializza();
}

void PoolSystem::Inizializza(std::function<void()> callback)
{
    if (!original) return;
    if (disattivaTemplate) original->SetActive(false);
    StartRoutine(FillCo(std::move(callback)));
}

Routine PoolSystem::FillCo(std::function<void()> callback)
{
    if (delay != 0) co_await RealSeconds(delay);
    oggettiPool.clear();
    // The original is tested again on each turn, since it may be gone after a wait. With both
    // waits at zero the loop runs through without a pause.
    for (int i = 0; i < numeroOggetti && original; ++i) {
        auto& copy = AddOne();
        if (disattivaOggettiPool) copy.SetActive(false);
        if (tempoYieldCiclo != 0) co_await RealSeconds(tempoYieldCiclo);
    }
    inizializzato = true;
    callbackInizializzazione.Invoke();
    if (callback) callback();
}

SceneObject& PoolSystem::AddOne()
{
    SceneObject& copy = original->Copy(container ? container.get() : &object);
    oggettiPool.push_back(copy);
    return copy;
}

SceneObject* PoolSystem::GetItemDisponibile() const
{
    if (!inizializzato) return nullptr;
    // A copy that was destroyed is passed over. The copy's own flag counts, so one that is merely
    // hidden by its parent is still in use.
    for (auto& each : oggettiPool)
        if (each && !each->IsActiveSelf()) return each.get();
    return nullptr;
}

SceneObject* PoolSystem::Instantiate(Vec3 position, Vec3 angles, Angles space)
{
    SceneObject* taken = GetItemDisponibile();
    if (!taken) {
        if (!inizializzato || !canExpand || !original) return nullptr;
        taken = &AddOne();
        // Keeps the number in step with the pool: the eleventh copy of a pool of 10 makes it 11.
        ++numeroOggetti;
    }
    // Placed and turned while still off, so that it doesn't come on at the spot of its last use.
    taken->SetPosition(position);
    if (space == Angles::World)
        SetWorldEuler(*taken, angles);
    else
        taken->SetEuler(angles);
    taken->SetActive(true);
    return taken;
}

void PoolSystem::DisattivaTutti()
{
    for (auto& each : oggettiPool)
        if (each) each->SetActive(false);
}

}  // namespace lumidor
