#include "games/arcade/fruit_merge/taming.h"

#include "games/arcade/fruit_merge/jar.h"
#include "games/arcade/fruit_merge/pile.h"
#include "games/arcade/fruit_merge/push_apart.h"
#include "platform/scene/time.h"

namespace lumidor::fruit_merge {
namespace {

bool IsNewlySpawned(const Pile& pile, const Fruit& fruit)
{
    return std::ranges::count(pile.newlySpawnedFruits, fruit.ballId) > 0;
}

}  // namespace

void Taming::Step(Pile& pile, const std::function<void()>& checkOutOfBounds)
{
    PassTime(pile);
    bool jumped = WatchMovement(pile);
    if (IsStuck()) TemporarilyMakeLowerBallsHeavier(pile);
    if (!pushingDisabledTillNextDropOrMerge_ && !IsResting()) {
        if (updateN_ % 2 == 0) checkOutOfBounds();
        bool pushed = PushNewlySpawned(pile);
        pushed |= PushSettled(pile);
        if (pushed) timeSinceLastPush_ = 0;
        avJiggles_.Add(pushed || jumped);
        pushingDisabledTillNextDropOrMerge_ = timeSinceLastDropOrMerge_ > 4 && avJiggles_.Average() > 0.4f;
    }
    ++updateN_;
}

void Taming::OnDrop(Pile& pile)
{
    if (timeSinceMadeHeavier_) RestoreWeights(pile);
    DidDropOrMerge();
}

void Taming::DidDropOrMerge()
{
    timeSinceLastDropOrMerge_ = 0;
    pushingDisabledTillNextDropOrMerge_ = madeLowerBallsHeavierSinceLastDropOrMerge_ = false;
}

void Taming::PassTime(Pile& pile)
{
    for (float* seconds : {&timeSinceLastDropOrMerge_, &timeSinceLastPush_,
                           &timeSinceLastSomethingOutOfBounds_, &timeSinceLastShuffle_, &timeSinceNoShuffle_})
        *seconds += Time::physicsStep;
    if (timeSinceMadeHeavier_ && (*timeSinceMadeHeavier_ += Time::physicsStep) >= 4) RestoreWeights(pile);
}

bool Taming::WatchMovement(Pile& pile)
{
    bool jumped = false;
    int shuffles = 0;
    for (auto& fruit : pile.allBalls) {
        if (fruit->ballId == pile.lastDroppedFruitId && !pile.lastDropFruitCollisionPoint) continue;
        Vec2 pos = fruit->Pos(), move = pos - fruit->previousFramePos.value_or(pos);
        bool onlyRolls = std::abs(move.y) <= 0.00001f && pos.y <= -6;
        jumped |= move.Length() > 0.05f;
        if (move.Length() > 0.0025f && !onlyRolls) shuffles += pile.allBalls.size() >= 16 ? 2 : 1;
        fruit->previousFramePos = pos;
        fruit->previousFrameVelocity = fruit->Velocity();
    }
    if (shuffles > 1)
        timeSinceLastShuffle_ = 0;
    else if (timeSinceLastShuffle_ > 0.6f)
        timeSinceNoShuffle_ = 0;
    return jumped;
}

bool Taming::IsStuck() const
{
    return pushingDisabledTillNextDropOrMerge_ && !madeLowerBallsHeavierSinceLastDropOrMerge_ &&
           timeSinceNoShuffle_ > 10 && timeSinceLastDropOrMerge_ > 10;
}

bool Taming::IsResting() const
{
    return timeSinceLastDropOrMerge_ > 10 && timeSinceLastPush_ > 5 && timeSinceLastSomethingOutOfBounds_ > 5;
}

bool Taming::PushNewlySpawned(Pile& pile)
{
    bool any = false;
    for (auto& fruit : pile.allBalls) {
        if (!IsNewlySpawned(pile, *fruit)) continue;
        bool pushed = PushAwayFromWall(*fruit, timeSinceLastDropOrMerge_);
        pushed |= PushAwayNeighbours(*fruit, pile.allBalls, {.isNewlySpawned = true}) > 0;
        fruit->framesSinceSpawn = pushed ? fruit->framesSinceSpawn + 1 : 999999;
        if (!pushed) std::erase(pile.newlySpawnedFruits, fruit->ballId);
        any |= pushed;
    }
    return any;
}

bool Taming::PushSettled(Pile& pile)
{
    bool any = false;
    for (auto& fruit : pile.allBalls) {
        if (IsNewlySpawned(pile, *fruit)) continue;
        if (random_.Value() < 0.5f && PushAwayFromWall(*fruit, timeSinceLastDropOrMerge_)) {
            PushAwayNeighbours(*fruit, pile.allBalls);
            any = true;
        } else if (!any && updateN_ % 5 == 4) {
            any = PushAwayNeighbours(*fruit, pile.allBalls, {.requireMoreOverlap = true}) > 0;
        }
    }
    return any;
}

void Taming::TemporarilyMakeLowerBallsHeavier(Pile& pile)
{
    float top = jar::bottomY;
    for (auto& fruit : pile.allBalls) top = std::max(top, fruit->Pos().y);
    for (auto& fruit : pile.allBalls) {
        bool touchesFloor = fruit->Pos().y - fruit->radius < jar::bottomY + 0.03f;
        if (touchesFloor || fruit->Pos().y <= top - 5)
            fruit->MakeHeavier(fruit->rigidBody.mass * 1.5f + 1.5f);
        if (touchesFloor) fruit->MakeHeavier(fruit->rigidBody.mass * 1.5f + 3);
    }
    madeLowerBallsHeavierSinceLastDropOrMerge_ = true;
    timeSinceMadeHeavier_ = 0;
}

void Taming::RestoreWeights(Pile& pile)
{
    for (auto& fruit : pile.allBalls) fruit->CheckFruitWeight();
    timeSinceMadeHeavier_.reset();
}

}  // namespace lumidor::fruit_merge
