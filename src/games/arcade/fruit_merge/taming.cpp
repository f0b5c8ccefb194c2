/*
 * Works once per physics step: it ages the timers, measures how the fruits move, and then pushes
 * overlapping ones out of the walls and each other. When a running average shows that pushes or
 * jumps go on too long after the last drop or merge, pushing is switched off until the next one.
 * If the pile still shuffles after that, the low fruits are made heavier for four seconds, at most
 * once between two drops or merges.
 */
#include "games/arcade/fruit_merge/taming.h"

#include "foundation/log/log.h"
#include "games/arcade/fruit_merge/jar.h"
#include "games/arcade/fruit_merge/pile.h"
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
    // Timers and movement are still followed above, but the out-of-bounds check below is skipped
    // along with the pushing.
    if (stopPushing_ > 0) return;
    if (!pushingDisabledTillNextDropOrMerge_ && !IsResting()) {
        if (updateN_ % 2 == 0) checkOutOfBounds();
        // The new fruits are pushed first, as the inner call is an argument; its result tells
        // PushSettled whether this step has already pushed something.
        bool pushed = PushSettled(pile, PushNewlySpawned(pile));
        if (pushed) timeSinceLastPush_ = 0;
        avJiggles_.Add(pushed || jumped);
        pushingDisabledTillNextDropOrMerge_ = timeSinceLastDropOrMerge_ > 4 && avJiggles_.Average() > 0.4f;
    }
    ++updateN_;
}

void Taming::OnDrop(Pile& pile)
{
    // Only a drop ends the extra weight early; after a merge it runs its full four seconds.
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
    for (float* seconds :
         {&timeSinceLastDropOrMerge_, &timeSinceLastPush_, &timeSinceLastSomethingOutOfBounds_,
          &timeSinceLastShuffle_, &timeSinceNoShuffle_, &timeSinceLastPotentialJiggle_})
        *seconds += Time::physicsStep;
    stopPushing_ = std::max(0.f, stopPushing_ - Time::physicsStep);
    if (timeSinceMadeHeavier_ && (*timeSinceMadeHeavier_ += Time::physicsStep) >= 4) RestoreWeights(pile);
}

bool Taming::WatchMovement(Pile& pile)
{
    int jumps = 0, shuffles = 0;
    for (auto& fruit : pile.allBalls) {
        // A dropped fruit that is still falling would count as a jump in each step, so it is left
        // out until it has landed.
        if (fruit->ballId == pile.lastDroppedFruitId && !pile.lastDropFruitCollisionPoint) continue;
        Vec2 pos = fruit->Pos(), move = pos - fruit->previousFramePos.value_or(pos);
        bool onlyRolls = std::abs(move.y) <= 0.00001f && pos.y <= -6;
        jumps += move.Length() > 0.05f;
        // More than one point makes a shuffle, so a single moving fruit is enough in a pile of 16,
        // while a smaller pile needs two.
        if (move.Length() > 0.0025f && !onlyRolls) shuffles += pile.allBalls.size() >= 16 ? 2 : 1;
        fruit->previousFramePos = pos;
        fruit->previousFrameVelocity = fruit->Velocity();
    }
    counts_.jumpingCount += jumps;
    if (jumps > 0) timeSinceLastPotentialJiggle_ = 0;
    // The pile has to be without a shuffle for over 0.6 seconds before it counts as calm, so short
    // pauses don't reset timeSinceNoShuffle_.
    if (shuffles > 1)
        timeSinceLastShuffle_ = 0;
    else if (timeSinceLastShuffle_ > 0.6f)
        timeSinceNoShuffle_ = 0;
    return jumps > 0;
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
        bool pushed = PushAwayFromWall(*fruit, timeSinceLastDropOrMerge_, counts_);
        pushed |= PushAwayNeighbours(*fruit, pile.allBalls, counts_, {.isNewlySpawned = true}) > 0;
        fruit->framesSinceSpawn = pushed ? fruit->framesSinceSpawn + 1 : 999999;
        // A fruit stops being new in the first step that needn't push it. The ids are a list of
        // their own, so erasing one doesn't disturb the loop over the fruits.
        if (!pushed) std::erase(pile.newlySpawnedFruits, fruit->ballId);
        any |= pushed;
    }
    return any;
}

bool Taming::PushSettled(Pile& pile, bool any)
{
    for (auto& fruit : pile.allBalls) {
        if (IsNewlySpawned(pile, *fruit)) continue;
        // Each settled fruit has an even chance of being tested against the walls in a step.
        if (random_.Value() < 0.5f && PushAwayFromWall(*fruit, timeSinceLastDropOrMerge_, counts_)) {
            PushAwayNeighbours(*fruit, pile.allBalls, counts_);
            any = true;
        } else if (!any && updateN_ % 5 == 4) {
            any = PushAwayNeighbours(*fruit, pile.allBalls, counts_, {.requireMoreOverlap = true}) > 0;
        }
    }
    return any;
}

void Taming::TemporarilyMakeLowerBallsHeavier(Pile& pile)
{
    Log::Info("TemporarilyMakeLowerBallsHeavier()");
    ++counts_.timesMadeLowerBallsHeavier;
    float top = jar::bottomY;
    for (auto& fruit : pile.allBalls) top = std::max(top, fruit->Pos().y);
    for (auto& fruit : pile.allBalls) {
        bool touchesFloor = fruit->activeCollider.Bounds().min.y < jar::bottomY + 0.03f;
        // A fruit on the floor gets both increases: a mass of 2 becomes 4.5, and then 9.75.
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
