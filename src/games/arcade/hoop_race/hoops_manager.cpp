#include "games/arcade/hoop_race/hoops_manager.h"

#include "platform/base/palette.h"
#include "platform/base/random.h"

namespace lumidor::hoop_race {
namespace {

constexpr int hoopBatchSize = 3;
constexpr float hoopSpawnPosition = 7, hoopMinY = -2.4f, hoopMaxY = 1.2f;
constexpr float minRotation = 0,
                maxRotation = 25;  // the computer takes a tilt below 0 for nearly a full turn
constexpr float missOffset = 1.8f, despawnOffset = 7;  // behind the ball

}  // namespace

void Hoop::Spawn(BallController& target, Vec2 at, float angle, float size)
{
    target_ = target;
    object.Visit([layer = target.object.layer](SceneObject& part) { part.layer = layer; });
    object.SetAt(at);
    container_.SetTurn(angle);
    Paint(Palette::honey);
    Appear(size);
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
    hoop->Spawn(target, at, angle, hoopsSize_());
    spawnedHoops_[target.Id()].push_back(hoop);
}

void HoopsManager::DespawnHoop(Hoop& hoop)
{
    hoop.Despawn().SetOnComplete([this, &hoop] {
        hoop.object.SetActive(false);
        hoopsPool_.push_back(&hoop);
    });
    auto& live = spawnedHoops_[hoop.Target().Id()];
    std::erase(live, &hoop);
    if (std::ssize(live) <= hoopBatchSize) SpawnHoopBatch();
}

const Hoop* HoopsManager::NextHoop(int playerId) const
{
    for (auto* hoop : spawnedHoops_[playerId])
        if (hoop->CanScore()) return hoop;
    return nullptr;
}

void HoopsManager::OnLateFrame()
{
    auto behind = [](const Hoop* hoop) { return hoop->Target().Position().x - hoop->Position().x; };
    for (auto& live : spawnedHoops_) {
        for (auto* hoop : live)
            if (behind(hoop) > missOffset) hoop->Miss();
        while (!live.empty() && behind(live.front()) > despawnOffset) DespawnHoop(*live.front());
    }
}

}  // namespace lumidor::hoop_race
