// The course: the same hoops for both racers, placed in batches ahead of the leader and reused.
#pragma once
#include <array>
#include <deque>

#include "games/arcade/hoop_race/ball.h"
#include "games/arcade/shared/hoops/ring.h"

namespace lumidor::hoop_race {

class Hoop : public hoops::Ring {
public:
    void Spawn(BallController& target, Vec2 at, float angle, float size);
    Tween Despawn() { return Vanish(); }
    void Miss() { scoreArea_.SetActive(false); }
    BallController& Target() const { return *target_; }

private:
    Ref<BallController> target_;
};

class HoopsManager : public Component {
public:
    using Racers = std::array<Ref<BallController>, 2>;

    // `hoopsSize` is asked for each hoop, since it follows the score.
    void Init(Racers racers, float distanceBetweenHoops, std::function<float()> hoopsSize);
    void SpawnHoopBatch();
    void DespawnHoop(Hoop& hoop);
    const Hoop* NextHoop(int playerId) const;  // the first that can still score; null without one
    void OnLateFrame() override;

private:
    void SpawnHoop(BallController& target, Vec2 at, float angle);

    Racers racers_;
    float distanceBetweenHoops_ = 0, lastPosition_ = -1;
    std::function<float()> hoopsSize_;
    std::deque<Hoop*> hoopsPool_;
    std::array<std::vector<Hoop*>, 2> spawnedHoops_;
};

}  // namespace lumidor::hoop_race
