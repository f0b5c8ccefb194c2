/*
 * Lays the course and reuses its hoops. A batch draws one height and tilt for each place and puts
 * a hoop there for both racers, on the layer of each one's ball. Passed hoops and those left far
 * behind go through DespawnHoop, which takes them off the racer's list, orders a new batch when
 * the list runs short, and pools them once they have vanished. Init must come before the first
 * batch, which needs the racers and the size.
 */
#include "games/arcade/hoop_race/hoops_manager.h"

#include "platform/base/palette.h"
#include "platform/base/random.h"

namespace lumidor::hoop_race {
namespace {

constexpr int hoopBatchSize = 3;
constexpr float hoopSpawnPosition = 7, hoopMinY = -2.4f, hoopMaxY = 0.6f;
// No tilt below 0: the computer would take it for nearly a full turn.
constexpr float minRotation = 0, maxRotation = 25;
constexpr float missOffset = 1.8f;                               // behind the ball
constexpr Tint ringColors[] = {Palette::honey, Palette::honey};  // by player

void SetLayerOnHierarchy(SceneObject& object, int layer)
{
    object.Visit([layer](SceneObject& part) { part.layer = layer; });
}

}  // namespace

Hoop::Hoop()
{
    scoreArea_.With<HoopScoreArea>(*this);
}

void Hoop::Spawn(Vec2 at, float angle, float size)
{
    object.SetAt(at);
    container_.SetTurn(angle);
    Appear(size);
}

void Hoop::SetTarget(BallController& target)
{
    target_ = target;
    Paint(ringColors[target.Id()]);
}

void HoopsManager::Init(Racers racers, float distanceBetweenHoops, std::function<float()> hoopsSize)
{
    racers_ = racers;
    distanceBetweenHoops_ = distanceBetweenHoops;
    hoopsSize_ = std::move(hoopsSize);
}

void HoopsManager::SpawnHoopBatch()
{
    for (int i = 0; i < hoopBatchSize; ++i) {
        // lastPosition_ starts at -1, so the first hoop stands at x 6; with gaps of 6 the next are
        // at 12 and 18.
        Vec2 at{hoopSpawnPosition + lastPosition_, Random::Current().Float(hoopMinY, hoopMaxY)};
        float angle = Random::Current().Float(minRotation, maxRotation);
        for (auto& racer : racers_) SpawnHoop(*racer, at, angle);
        lastPosition_ += distanceBetweenHoops_;
    }
}

void HoopsManager::SpawnHoop(BallController& target, Vec2 at, float angle)
{
    if (hoopsPool_.empty()) hoopsPool_.push_back(&object.Add("Hoop").With<Hoop>());
    auto* hoop = hoopsPool_.front();
    hoopsPool_.pop_front();
    SetLayerOnHierarchy(hoop->object, target.object.layer);
    hoop->Spawn(at, angle, hoopsSize_());
    // Before the event, as its listeners read the target.
    hoop->SetTarget(target);
    spawnedHoops_[target.Id()].push_back(hoop);
    OnHoopSpawned(*hoop);
}

void HoopsManager::DespawnHoop(Hoop& hoop)
{
    hoop.Despawn().SetOnComplete([this, &hoop] { AddHoopToPool(hoop); });
    auto& live = spawnedHoops_[hoop.Target().Id()];
    // Erased before the count below. For the leader the first despawn leaves 2 of 3 and the new
    // batch makes 5; after that the list is refilled whenever it falls to 3.
    std::erase(live, &hoop);
    OnHoopDespawned(hoop);
    if (std::ssize(live) <= hoopBatchSize) SpawnHoopBatch();
}

void HoopsManager::HoopMissed(Hoop& hoop)
{
    OnHoopMissed(hoop);
    hoop.Miss();
}

void HoopsManager::AddHoopToPool(Hoop& hoop)
{
    hoop.object.SetActive(false);
    hoopsPool_.push_back(&hoop);
}

const Hoop* HoopsManager::NextHoop(int playerId) const
{
    for (auto* hoop : spawnedHoops_[playerId])
        if (hoop->CanScore()) return hoop;
    return nullptr;
}

void HoopsManager::OnPhysicsStep()
{
    auto behind = [](const Hoop* hoop) { return hoop->Target().Position().x - hoop->Position().x; };
    for (auto& live : spawnedHoops_) {
        // More than 1.8 behind the ball a hoop counts as missed, but it stays listed until it is
        // more than 7 behind. The loop after this reads the front afresh each time, since
        // DespawnHoop erases it and may append a batch.
        for (auto* hoop : live)
            if (hoop->CanScore() && behind(hoop) > missOffset) HoopMissed(*hoop);
        while (!live.empty() && behind(live.front()) > -HoopDespawnPosition) DespawnHoop(*live.front());
    }
}

}  // namespace lumidor::hoop_race
