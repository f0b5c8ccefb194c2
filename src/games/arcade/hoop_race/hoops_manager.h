// The course: the same hoops for both racers, placed in batches ahead of the leader and reused.
#pragma once
#include <array>
#include <deque>

#include "games/arcade/hoop_race/ball.h"
#include "games/arcade/shared/hoops/ring.h"

namespace lumidor::hoop_race {

class Hoop : public hoops::Ring {
public:
    Hoop();

    void Spawn(Vec2 at, float angle, float size);
    void SetTarget(BallController& target);
    Tween Despawn() { return Vanish(); }
    void Miss() { scoreArea_.SetActive(false); }
    BallController& Target() const { return *target_; }

private:
    Ref<BallController> target_;
};

// Marks the trigger inside a ring.
struct HoopScoreArea : Component {
    explicit HoopScoreArea(Hoop& parent) : parent(parent) {}
    Hoop& parent;
};

class HoopsManager : public Component {
public:
    using Racers = std::array<Ref<BallController>, 2>;

    static constexpr float HoopDespawnPosition = -7;  // from the ball

    Event<Hoop&> OnHoopSpawned, OnHoopDespawned, OnHoopMissed;

    // `hoopsSize` is asked for each hoop, since it follows the score.
    void Init(Racers racers, float distanceBetweenHoops, std::function<float()> hoopsSize);
    void SpawnHoopBatch();
    void DespawnHoop(Hoop& hoop);
    const Hoop* NextHoop(int playerId) const;  // the first that can still score; null without one
    void OnPhysicsStep() override;

private:
    void SpawnHoop(BallController& target, Vec2 at, float angle);
    void HoopMissed(Hoop& hoop);
    void AddHoopToPool(Hoop& hoop);

    Racers racers_;
    float distanceBetweenHoops_ = 0, lastPosition_ = -1;
    std::function<float()> hoopsSize_;
    std::deque<Hoop*> hoopsPool_;
    std::array<std::vector<Hoop*>, 2> spawnedHoops_;
};

}  // namespace lumidor::hoop_race
