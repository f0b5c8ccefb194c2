/*
 * Keeps the fruits of the jar and applies the rules of the game to them. Drop adds a fruit to
 * allBalls; from then on contacts arrive through OnCollision, and two of a kind go on to
 * MergePair, which deletes both, spawns the next kind, scores and reports through onMerge. Step
 * runs once per physics step: it advances the clocks and hands the danger line check to the
 * taming, or runs it directly while the pile is held. Build has to come first, since it fills the
 * pools and makes the effects that the rest relies on.
 */
#include "games/arcade/fruit_merge/pile.h"

#include "foundation/log/enforce.h"
#include "foundation/log/timed_log.h"
#include "framework/haptic.h"
#include "framework/tween/tween.h"
#include "games/arcade/fruit_merge/jar.h"
#include "platform/base/random.h"
#include "platform/physics/outline.h"
#include "platform/scene/time.h"

namespace lumidor::fruit_merge {
namespace {

constexpr float initialDropSpeed = -6, initialMergedDropSpeed = -5;
constexpr float mergeZoomInTime = 0.15f, mergeDelay = 0.15f;
constexpr float minVelocityForWallCollideHaptic = 2, minVelocityForFruitCollideHaptic = 1;
constexpr float longestCountedGap = 0.3f;  // seconds between two looks at the danger line

// The pile isn't watched while it is left alone, and that time must not end the game.
void DiscountGap(Fruit& fruit, float timeSinceLast)
{
    // After a gap of 1 second, 0.7 is taken off, so a timer at 0.9 goes back to 0.2. It never
    // falls below 0, and a fruit without a timer is left as it is.
    float reduceOutOfBoundsTimeBy = timeSinceLast - longestCountedGap;
    if (reduceOutOfBoundsTimeBy <= 0 || !fruit.timeOutOfBounds) return;
    Log::Warning(
        Format("CheckOutOfBounds - >300ms ({0}) since last call, so reducing "
               "timers accordingly by {1}s (f.timeOutOfBounds:{2})!",
               timeSinceLast, reduceOutOfBoundsTimeBy, *fruit.timeOutOfBounds));
    fruit.timeOutOfBounds = std::max(0.f, *fruit.timeOutOfBounds - reduceOutOfBoundsTimeBy);
}

}  // namespace

void Pile::Build(const Settings& chosen)
{
    constexpr float thickness = 10, length = 200;
    // Copied before the walls are made, since addWall reads the friction from it.
    settings = chosen;
    auto addWall = [this](const char* name, Vec2 at, Vec2 size) -> Collider& {
        auto& wall = object.Add(name, {.at = at}).With<BoxCollider>(size);
        wall.material.friction = settings.wallFriction;
        return wall;
    };
    // Each centre lies half a thickness outside the jar, so that the inner face is exactly on the
    // border: the left wall is centred at -13.35 and ends at -8.35.
    addWall("LeftWall", {jar::minX - thickness / 2, 0}, {thickness, length});
    addWall("RightWall", {jar::maxX + thickness / 2, 0}, {thickness, length});
    bottomWall_ = addWall("BottomWall", {0, jar::bottomY - thickness / 2}, {length, thickness});

    auto& mainParent = object.Add("Fruits");
    for (int kind = 0; kind < numKinds; ++kind) {
        auto build = [this, kind](SceneObject& fruit) {
            fruit.With<Fruit>(kind, settings).onCollision = std::bind_front(&Pile::OnCollision, this);
        };
        // Appended in the order of the kinds, so that a fruit's index is also the index of its
        // pool. A second call would append another set.
        fruitPools_.emplace_back(*this, build, &mainParent);
    }
    effects_ = object.Add("Effects").With<MergeEffects>();
}

void Pile::Restore(const PileState& state, const std::vector<FruitRecord>& fruits)
{
    // The list is emptied before the loop, which runs over the old contents, so no destroyed fruit
    // stays in allBalls.
    for (auto& fruit : std::exchange(allBalls, {})) DestroyFruit(*fruit);
    // Assigns the PileState part alone; the settings, the pools and onMerge stay as they are.
    static_cast<PileState&>(*this) = state;
    taming_ = {};
    timeSinceOutOfBoundsPass_.reset();
    isOverfull_ = isHeld_ = false;
    for (auto& record : fruits) allBalls.emplace_back(CreateFruit(record))->EnablePhysics();
}

Fruit& Pile::CreateFruit(const FruitRecord& record)
{
    // The index must be that of a kind, 0 to 10; at() throws for any other.
    auto& fruit = fruitPools_.at(record.state.index).Instantiate();
    fruit.Reset(record);
    return fruit;
}

Fruit& Pile::CreateNewFruit(int kind, Vec2 at)
{
    // Ids rise with each new fruit, so the larger of two belongs to the younger. OnFruitContact
    // relies on this.
    return CreateFruit({.state = {.index = kind, .ballId = ballN++}, .pos = at});
}

Fruit& Pile::CreateRandomFruit(Vec2 at)
{
    return CreateNewFruit(Random::Current().Int(0, numMoves <= 4 ? 4 : 5), at);
}

// Makes a waiting fruit part of the pile. It starts out fast and heavier than normal, and its
// clock starts at 0, which spares it the danger line check for the first 0.7 seconds. The hold has
// to end here, or Step would keep the new body out of the simulation.
void Pile::Drop(Fruit& fruit)
{
    fruit.EnablePhysics();
    fruit.rigidBody.fast = true;
    fruit.MakeHeavier(fruit.NormalWeight() * settings.extraWeightFirstDropMultiplier +
                      settings.extraWeightFirstDropAdd);
    fruit.rigidBody.SetVelocity({0, initialDropSpeed});
    fruit.timeSinceDropped = 0;
    taming_.OnDrop(*this);
    isHeld_ = false;
    allBalls.push_back(fruit);
    // NoteLanding waits for this id, and clearing the point lets it record one landing again.
    lastDroppedFruitId = fruit.ballId;
    lastDropFruitCollisionPoint.reset();
}

// Takes the fruit off both lists before it is destroyed, since the passes over allBalls expect no
// deleted fruit there. It changes allBalls, so it mustn't be called from within a loop over that
// list.
void Pile::DeleteFruit(Fruit& fruit)
{
    std::erase(allBalls, &fruit);
    std::erase(newlySpawnedFruits, fruit.ballId);
    DestroyFruit(fruit);
}

// It isn't used again in the same step, whose contacts may still name it.
void Pile::DestroyFruit(Fruit& fruit)
{
    // Set at once, though the return to the pool is delayed, so that OnFruitContact can turn away
    // contacts that still arrive.
    fruit.deleted = true;
    fruit.StopTweens();
    fruit.DisablePhysics();
    fruitPools_[fruit.index].DestroyAndReturnAfterDelay(fruit, 0.01f);
}

void Pile::DidDropOrMerge()
{
    taming_.DidDropOrMerge();
    isHeld_ = false;
}

void Pile::DoDeleteEffect(const Fruit& fruit, Stopwatch timeSinceLastS)
{
    // Stars need a merge less than 2 seconds ago and an earlier effect since the drop landed. The
    // first merge after a landing finds the counter at 0 and gets drops; a second one a second
    // later finds 1 and can get stars. An empty stopwatch gives drops.
    bool followsClosely = timeSinceLastS && *timeSinceLastS < 2 && nMergesSinceLastDropFruitCollision_ >= 1;
    effects_->Play(fruit.index, fruit.Pos(), fruit.radius, followsClosely && settings.doSecondaryMergeEffect);
    ++nMergesSinceLastDropFruitCollision_;
}

// --- contacts ---------------------------------------------------------------------------------------

void Pile::OnCollision(Fruit& fruit, const Contact& contact)
{
    DisposableTimer timer("Watermelon.OnCollision()");
    auto* other = contact.other->object.Get<Fruit>();
    // A side wall doesn't count as a landing, only the floor or another fruit.
    if (other || bottomWall_ == contact.other) NoteLanding(fruit);
    if (other) return OnFruitContact(fruit, *other, contact);
    // Only the speed along the normal counts: a fruit that slides down a side wall at 5 but moves
    // into it at 0 causes no vibration.
    if (std::abs(Dot(fruit.PreviousVelocity(), contact.normal)) > minVelocityForWallCollideHaptic)
        Vibrate("light1", [] { Haptic::LightFeedback(); });
    fruit.CheckFruitWeight();
}

void Pile::OnFruitContact(Fruit& fruit, Fruit& other, const Contact& contact)
{
    // Either of the two may be the dropped one. This comes before the id test below, and before a
    // merge, so that the merge counter is already back at 0 when the effect is chosen.
    NoteLanding(other);
    if (other.deleted)
        return Log::Warning("Fruit2 already deleted, but still got a collision - this can happen rarely...");
    if (fruit.ballId < other.ballId) return;  // both hear of it, and the younger one acts
    // Only equal ids can fail here, and with them both calls would get past the test above.
    Enforce::NotEqual(fruit.ballId, other.ballId);
    if (std::abs(Dot(contact.relativeVelocity, contact.normal)) > minVelocityForFruitCollideHaptic)
        Vibrate("light2", [] { Haptic::LightFeedback(); });
    if (fruit.index == other.index) return MergePair(fruit, other);
    fruit.CheckFruitWeight();
    other.CheckFruitWeight();
}

// A device that is asked too often may keep the caller waiting.
void Pile::Vibrate(const char* name, void (*feedback)())
{
    TimerExcludingAppPauses timer;
    feedback();
    // Noted before the early return, so that the distance in a later log entry is right even when
    // this call was quick.
    int previous = std::exchange(stepOfLastHaptic_, physicsFrameCount_);
    if (timer.Seconds() <= 2) return;
    Log::Error(Format("Haptic feedback ({0}) took {1:N3}s - framesSincePrev: {2}, count:{3}, prev:{4}", name,
                      timer.Seconds(), physicsFrameCount_ - previous, physicsFrameCount_, previous));
}

void Pile::NoteLanding(const Fruit& fruit)
{
    if (lastDropFruitCollisionPoint || fruit.ballId != lastDroppedFruitId) return;
    lastDropFruitCollisionPoint = fruit.Pos();
    nMergesSinceLastDropFruitCollision_ = 0;
}

void Pile::MergePair(Fruit& fruit, Fruit& other)
{
    Vibrate("medium", [] { Haptic::MediumFeedback(); });
    // The kind, the place and the points are read while both fruits are still in the pile.
    int next = fruit.index + 1;
    Vec2 at = MergePoint(fruit, other);
    score += kinds[fruit.index].mergePoints;
    DeleteFruit(fruit);
    DeleteFruit(other);

    // A watermelon always counts as a new high, and so does a pair of them, where next is 11. That
    // leaves currentHighestIndex at 11, so the next watermelon sets it back to 10.
    Merge merge{.isNewHigh = next >= watermelon || next > currentHighestIndex};
    // The old time is kept for the choice of effect, while the clock restarts for this merge.
    Stopwatch timeSinceLastS = std::exchange(timeSinceLastSpawn, 0.f);
    DidDropOrMerge();
    if (merge.isNewHigh) {
        Enforce::InRange(next, currentHighestIndex - 1, currentHighestIndex + 2);
        currentHighestIndex = next;
    }
    // Two watermelons score and vanish: made stays null and there is no splash.
    if (next < numKinds) merge.made = &Spawn(next, at);
    if (merge.made) DoDeleteEffect(*merge.made, timeSinceLastS);
    // Comes last, so that the listener finds the score, the list and the new fruit in their final
    // state. It must be set, since calling an empty std::function throws.
    onMerge(merge);
}

Fruit& Pile::Spawn(int kind, Vec2 at)
{
    auto& fruit = CreateNewFruit(kind, at);
    fruit.rigidBody.SetVelocity({0, initialMergedDropSpeed});
    // As long as the zoom below, 0.15 seconds each. Unlike Drop, this doesn't enable the physics
    // itself.
    fruit.timeToPhysics = mergeDelay;
    fruit.picture.SetScale(0.f);
    GameTween::Scale(fruit.picture, 1.f, mergeZoomInTime);
    allBalls.push_back(fruit);
    newlySpawnedFruits.push_back(fruit.ballId);
    return fruit;
}

// Near the fruit that comes from above, so that a good aim places the new one.
Vec2 Pile::MergePoint(const Fruit& fruit, const Fruit& other) const
{
    // A share of 0 stays at the first point and 1 reaches the second, separately for each axis:
    // shares of 0.5 and 1 between (0, 0) and (2, 3) give (1, 3).
    auto towards = [this](Vec2 from, Vec2 to) {
        return from + (to - from) * Vec2{settings.mergePointX, settings.mergePointY};
    };
    bool fruitWasDropped = fruit.ballId == lastDroppedFruitId;
    // If neither was the last drop, this is simply the other one, which is why the id is tested
    // again below.
    const Fruit& dropped = fruitWasDropped ? fruit : other;
    Vec2 a = dropped.Pos(), b = (fruitWasDropped ? other : fruit).Pos();
    if (dropped.ballId == lastDroppedFruitId && dropped.PreviousVelocity().y <= -0.1f) return towards(b, a);
    // Fruits at nearly the same height meet halfway; otherwise the point is reckoned from the
    // lower one towards the higher.
    if (settings.mergePointOnlyForDroppedFruit || std::abs(a.y - b.y) < 0.05f) return Lerp(a, b, 0.5f);
    return b.y <= a.y ? towards(b, a) : towards(a, b);
}

// --- the physics step -------------------------------------------------------------------------------

void Pile::Step(bool forgiving)
{
    ++physicsFrameCount_;
    for (Stopwatch* seconds : {&timeSinceLastSpawn, &timeSinceOutOfBoundsPass_})
        if (*seconds) **seconds += Time::physicsStep;
    for (auto& fruit : allBalls) {
        fruit->Step(Time::physicsStep);
        // Written anew in each step, which also ends what StandStill did.
        fruit->rigidBody.simulated = fruit->physicsEnabled && !isHeld_;
    }
    if (isHeld_) return CheckAllOutOfBounds(forgiving);
    taming_.Step(*this, [&] { CheckAllOutOfBounds(forgiving); });
}

// The bodies keep their speeds for when the game goes on.
void Pile::StandStill()
{
    for (auto& fruit : allBalls) fruit->rigidBody.simulated = false;
}

void Pile::CheckAllOutOfBounds(bool forgiving)
{
    // Reads the time since the last pass and restarts it. The first pass after a restore has no
    // earlier one and counts 0.
    float timeSinceLast = std::exchange(timeSinceOutOfBoundsPass_, 0.f).value_or(0);
    for (auto& fruit : allBalls) {
        if (!Enforce::False(fruit->deleted, "A fruit is already deleted!?")) continue;
        bool warns = CheckOutOfBounds(*fruit, timeSinceLast, forgiving);
        fruit->ShowWarning(warns);
        if (warns) taming_.NoteSomethingOutOfBounds();
        // The loop has to stop here, since the check of a later fruit could set the flag back to
        // false.
        if (isOverfull_) return;
    }
}

// Whether the fruit deserves a warning. A pile that still moves gets more time.
bool Pile::CheckOutOfBounds(Fruit& fruit, float timeSinceLast, bool forgiving)
{
    DiscountGap(fruit, timeSinceLast);
    if (fruit.timeSinceDropped) {
        // A dropped fruit falls through the line on its way, so it can't warn yet. After 2 seconds
        // it stops being fast and loses its clock.
        if (*fruit.timeSinceDropped < 0.7f) return false;
        if (*fruit.timeSinceDropped >= 2) {
            fruit.rigidBody.fast = false;
            fruit.timeSinceDropped.reset();
        }
    }
    bool isAbove = fruit.Top() > settings.OutOfBoundsTopY() + settings.outOfBoundsLeniency;
    // The first look above the line only starts the timer, without a warning, and a look below it
    // clears the timer.
    if (!isAbove || !fruit.timeOutOfBounds) {
        fruit.timeOutOfBounds = isAbove ? Stopwatch(0.f) : std::nullopt;
        return false;
    }
    float& seconds = *fruit.timeOutOfBounds;
    float speed = fruit.Velocity().Length();
    // For 0.7 seconds after a merge no timer gets past 1, as the pile may still sink.
    if (timeSinceLastSpawn && *timeSinceLastSpawn < 0.7f) {
        seconds = std::min(seconds, 1.f);
    } else if (seconds < 1.6f + 0.07f * speed) {
        // At a speed of 2 the bound is 1.74 seconds, but a timer below it is put back to 1 in each
        // pass. It can only run on once the fruit has slowed to 0.4 or less.
        if (speed > 0.4f) seconds = std::min(seconds, 1.f);
    } else if (forgiving) {
        seconds = std::max(0.f, seconds - timeSinceLast);
    } else {
        // The limit is in milliseconds and has to be exceeded, not just reached.
        isOverfull_ = seconds * 1000 > settings.outOfBoundsBaseTimeLimit;
    }
    return true;
}

// --- questions --------------------------------------------------------------------------------------

bool Pile::IsAsleep() const
{
    // Speeds must be exactly zero. An empty pile counts as asleep.
    return std::ranges::all_of(
        allBalls, [](auto& fruit) { return fruit->Velocity() == Vec2{} && fruit->rigidBody.Spin() == 0; });
}

std::vector<float> Pile::Motion() const
{
    std::vector<float> numbers;
    for (auto& fruit : allBalls) {
        Vec2 pos = fruit->Pos(), velocity = fruit->Velocity();
        numbers.insert(numbers.end(), {pos.x, pos.y, velocity.x, velocity.y, fruit->rigidBody.Spin()});
    }
    return numbers;
}

int Pile::CountSmall() const
{
    return int(std::ranges::count_if(allBalls, [](auto& fruit) { return fruit->index <= largestSmallKind; }));
}

Fruit* Pile::Smallest() const
{
    if (allBalls.empty()) return nullptr;
    // Of several equally small ones, the first in the list is taken.
    return std::ranges::min_element(allBalls, {}, [](auto& fruit) { return fruit->index; })->get();
}

float Pile::Top() const
{
    float top = jar::bottomY;
    for (auto& fruit : allBalls) top = std::max(top, fruit->Top());
    return top;
}

// The physics can't be asked, since it sees no fruit while the pile stands still.
std::optional<float> Pile::FruitBelow(Vec2 point) const
{
    std::optional<float> top;
    for (auto& fruit : allBalls) {
        if (!fruit->physicsEnabled) continue;
        // Looks straight down from the point as far as the floor. From a height of 10, a meeting
        // after 12 gives -2; the highest one wins, and without any the result stays empty.
        if (auto meeting = fruit->activeCollider.Shape().Meet(point, 0, {0, -1}, point.y - jar::bottomY))
            top = std::max(top.value_or(jar::bottomY), point.y - meeting->distance);
    }
    return top;
}

}  // namespace lumidor::fruit_merge
