#include "games/arcade/fruit_merge/pile.h"

#include "framework/haptic.h"
#include "framework/tween/tween.h"
#include "games/arcade/fruit_merge/jar.h"
#include "platform/base/random.h"
#include "platform/scene/time.h"

namespace lumidor::fruit_merge {
namespace {

constexpr float initialDropSpeed = -6, initialMergedDropSpeed = -5;
constexpr float mergeZoomInTime = 0.15f, mergeDelay = 0.15f;
constexpr float minVelocityForWallCollideHaptic = 2, minVelocityForFruitCollideHaptic = 1;

}  // namespace

void Pile::Build(const Settings& chosen)
{
    constexpr float thickness = 10, length = 200;
    settings = chosen;
    auto addWall = [this](const char* name, Vec2 at, Vec2 size) -> Collider& {
        auto& wall = object.Add(name, {.at = at}).With<BoxCollider>(size);
        wall.material.friction = settings.wallFriction;
        return wall;
    };
    addWall("LeftWall", {jar::minX - thickness / 2, 0}, {thickness, length});
    addWall("RightWall", {jar::maxX + thickness / 2, 0}, {thickness, length});
    bottomWall_ = addWall("BottomWall", {0, jar::bottomY - thickness / 2}, {length, thickness});
}

void Pile::Restore(const PileState& state, const std::vector<FruitRecord>& fruits)
{
    for (auto& fruit : std::exchange(allBalls, {})) fruit->object.Destroy();
    static_cast<PileState&>(*this) = state;
    taming_ = {};
    isOverfull_ = false;
    for (auto& record : fruits) allBalls.emplace_back(CreateFruit(record))->physicsEnabled = true;
}

Fruit& Pile::CreateFruit(const FruitRecord& record)
{
    auto& fruit = object.Add("Fruit").With<Fruit>(record, settings);
    fruit.onCollision = [this](Fruit& own, const Contact& contact) { OnCollision(own, contact); };
    return fruit;
}

Fruit& Pile::CreateNewFruit(int kind, Vec2 at)
{
    return CreateFruit({.state = {.index = kind, .ballId = ballN++}, .pos = at});
}

Fruit& Pile::CreateRandomFruit(Vec2 at)
{
    return CreateNewFruit(Random::Current().Int(0, numMoves <= 4 ? 4 : 5), at);
}

void Pile::Drop(Fruit& fruit)
{
    fruit.physicsEnabled = fruit.rigidBody.fast = true;
    fruit.MakeHeavier(fruit.NormalWeight() * settings.extraWeightFirstDropMultiplier +
                      settings.extraWeightFirstDropAdd);
    fruit.rigidBody.SetVelocity({0, initialDropSpeed});
    fruit.timeSinceDropped = 0;
    taming_.OnDrop(*this);
    allBalls.push_back(fruit);
    lastDroppedFruitId = fruit.ballId;
    lastDropFruitCollisionPoint.reset();
}

void Pile::DeleteFruit(Fruit& fruit)
{
    std::erase(allBalls, &fruit);
    std::erase(newlySpawnedFruits, fruit.ballId);
    fruit.object.Destroy();
}

// --- contacts ---------------------------------------------------------------------------------------

void Pile::OnCollision(Fruit& fruit, const Contact& contact)
{
    auto* other = contact.other->object.Get<Fruit>();
    if (other || bottomWall_ == contact.other) NoteLanding(fruit);
    if (!other) {
        if (std::abs(Dot(fruit.PreviousVelocity(), contact.normal)) > minVelocityForWallCollideHaptic)
            Haptic::LightFeedback();
        return fruit.CheckFruitWeight();
    }
    NoteLanding(*other);
    if (fruit.ballId < other->ballId) return;  // both hear of it, and the younger one acts
    if (std::abs(Dot(contact.relativeVelocity, contact.normal)) > minVelocityForFruitCollideHaptic)
        Haptic::LightFeedback();
    if (fruit.index == other->index) return MergePair(fruit, *other);
    fruit.CheckFruitWeight();
    other->CheckFruitWeight();
}

void Pile::NoteLanding(const Fruit& fruit)
{
    if (lastDropFruitCollisionPoint || fruit.ballId != lastDroppedFruitId) return;
    lastDropFruitCollisionPoint = fruit.Pos();
    nMergesSinceLastDropFruitCollision_ = 0;
}

void Pile::MergePair(Fruit& fruit, Fruit& other)
{
    int next = fruit.index + 1;
    Vec2 at = MergePoint(fruit, other);
    score += kinds[fruit.index].mergePoints;
    DeleteFruit(fruit);
    DeleteFruit(other);

    bool followsClosely = timeSinceLastSpawn && *timeSinceLastSpawn < 2;
    Merge merge{.isNewHigh = next >= watermelon || next > currentHighestIndex,
                .isSequence = followsClosely && nMergesSinceLastDropFruitCollision_ >= 1};
    timeSinceLastSpawn = 0;
    DidDropOrMerge();
    if (merge.isNewHigh) currentHighestIndex = next;
    if (next < numKinds) merge.made = &Spawn(next, at);
    onMerge(merge);
}

Fruit& Pile::Spawn(int kind, Vec2 at)
{
    auto& fruit = CreateNewFruit(kind, at);
    fruit.rigidBody.SetVelocity({0, initialMergedDropSpeed});
    fruit.timeToPhysics = mergeDelay;
    fruit.picture.SetScale(0.f);
    GameTween::Scale(fruit.picture, 1.f, mergeZoomInTime);
    allBalls.push_back(fruit);
    newlySpawnedFruits.push_back(fruit.ballId);
    ++nMergesSinceLastDropFruitCollision_;
    return fruit;
}

// Near the fruit that comes from above, so that a good aim places the new one.
Vec2 Pile::MergePoint(const Fruit& fruit, const Fruit& other) const
{
    auto towards = [this](Vec2 from, Vec2 to) {
        return from + (to - from) * Vec2{settings.mergePointX, settings.mergePointY};
    };
    bool fruitWasDropped = fruit.ballId == lastDroppedFruitId;
    const Fruit& dropped = fruitWasDropped ? fruit : other;
    Vec2 a = dropped.Pos(), b = (fruitWasDropped ? other : fruit).Pos();
    if (dropped.ballId == lastDroppedFruitId && dropped.PreviousVelocity().y <= -0.1f) return towards(b, a);
    if (settings.mergePointOnlyForDroppedFruit || std::abs(a.y - b.y) < 0.05f) return Lerp(a, b, 0.5f);
    return b.y <= a.y ? towards(b, a) : towards(a, b);
}

// --- the physics step -------------------------------------------------------------------------------

void Pile::Step(bool forgiving)
{
    if (timeSinceLastSpawn) *timeSinceLastSpawn += Time::physicsStep;
    for (auto& fruit : allBalls) {
        fruit->Step(Time::physicsStep);
        fruit->rigidBody.simulated = fruit->physicsEnabled;
    }
    taming_.Step(*this, [&] { CheckAllOutOfBounds(forgiving); });
}

// The bodies keep their speeds for when the game goes on.
void Pile::StandStill()
{
    for (auto& fruit : allBalls) fruit->rigidBody.simulated = false;
}

void Pile::CheckAllOutOfBounds(bool forgiving)
{
    for (auto& fruit : allBalls) {
        bool warns = CheckOutOfBounds(*fruit, forgiving);
        fruit->ShowWarning(warns);
        if (warns) taming_.NoteSomethingOutOfBounds();
        if (isOverfull_) return;
    }
}

// Whether the fruit deserves a warning. A pile that still moves gets more time.
bool Pile::CheckOutOfBounds(Fruit& fruit, bool forgiving)
{
    if (fruit.timeSinceDropped) {
        if (*fruit.timeSinceDropped < 0.7f) return false;
        if (*fruit.timeSinceDropped >= 2) {
            fruit.rigidBody.fast = false;
            fruit.timeSinceDropped.reset();
        }
    }
    bool isAbove = fruit.Top() > settings.OutOfBoundsTopY() + settings.outOfBoundsLeniency;
    if (!isAbove || !fruit.timeOutOfBounds) {
        fruit.timeOutOfBounds = isAbove ? Stopwatch(0.f) : std::nullopt;
        return false;
    }
    float& seconds = *fruit.timeOutOfBounds;
    float speed = fruit.Velocity().Length();
    if (timeSinceLastSpawn && *timeSinceLastSpawn < 0.7f) {
        seconds = std::min(seconds, 1.f);
    } else if (seconds < 1.6f + 0.07f * speed) {
        if (speed > 0.4f) seconds = std::min(seconds, 1.f);
    } else if (forgiving) {
        seconds -= 2 * Time::physicsStep;  // the time since the last check
    } else {
        isOverfull_ = seconds * 1000 > settings.outOfBoundsBaseTimeLimit;
    }
    return true;
}

// --- questions --------------------------------------------------------------------------------------

bool Pile::IsAtRest() const
{
    return std::ranges::all_of(allBalls, [](auto& fruit) { return fruit->Velocity().Length() < 0.05f; });
}

int Pile::CountSmall() const
{
    return int(std::ranges::count_if(allBalls, [](auto& fruit) { return fruit->index <= largestSmallKind; }));
}

Fruit* Pile::Smallest() const
{
    if (allBalls.empty()) return nullptr;
    return std::ranges::min_element(allBalls, {}, [](auto& fruit) { return fruit->index; })->get();
}

float Pile::Top() const
{
    float top = jar::bottomY;
    for (auto& fruit : allBalls) top = std::max(top, fruit->Top());
    return top;
}

float Pile::SurfaceAt(float x, float below) const
{
    float surface = jar::bottomY;
    for (auto& fruit : allBalls) {
        Vec2 pos = fruit->Pos();
        float squared = fruit->radius * fruit->radius - (pos.x - x) * (pos.x - x);
        if (squared > 0 && pos.y - std::sqrt(squared) < below)
            surface = std::max(surface, pos.y + std::sqrt(squared));
    }
    return std::min(surface, below);
}

}  // namespace lumidor::fruit_merge
