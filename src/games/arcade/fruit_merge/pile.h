// The fruits in the jar: how they land, merge and score, and when the jar is too full.
#pragma once
#include "games/arcade/fruit_merge/fruit.h"
#include "games/arcade/fruit_merge/merge_effects.h"
#include "games/arcade/fruit_merge/taming.h"

namespace lumidor::fruit_merge {

struct Merge {
    Fruit* made = nullptr;  // none when two watermelons meet
    bool isNewHigh = false;
};

class Pile : public Component, public PileState {
public:
    Settings settings;
    std::vector<Ref<Fruit>> allBalls;
    std::function<void(const Merge&)> onMerge;

    void Build(const Settings& chosen);  // the walls and the pools; once
    void Restore(const PileState& state, const std::vector<FruitRecord>& fruits);
    // Until the next drop or sweep. A solver that starts anew would let a resting pile settle once more.
    void HoldIfAsleep() { isHeld_ = IsAsleep(); }

    // These wait outside the pile until they are dropped.
    Fruit& CreateFruit(const FruitRecord& record);
    Fruit& CreateRandomFruit(Vec2 at);
    void Drop(Fruit& fruit);
    void DeleteFruit(Fruit& fruit);   // of the pile
    void DestroyFruit(Fruit& fruit);  // one that waits
    // Its splash. Stars need the seconds since the merge before, which a sweep doesn't have.
    void DoDeleteEffect(const Fruit& fruit, Stopwatch timeSinceLastS = {});
    void DidDropOrMerge();

    // One of the two comes in each physics step. While the pile is `forgiving`, the game can't end.
    void Step(bool forgiving);
    void StandStill();
    bool IsOverfull() const { return isOverfull_; }
    bool IsAsleep() const;              // no fruit has any speed
    std::vector<float> Motion() const;  // all places and speeds, to tell whether anything has changed

    int CountSmall() const;
    Fruit* Smallest() const;
    float Top() const;
    std::optional<float> FruitBelow(Vec2 point) const;  // the height at which a falling point meets one
    const TamingCounts& Counts() const { return taming_.Counts(); }

private:
    Fruit& CreateNewFruit(int kind, Vec2 at);
    void OnCollision(Fruit& fruit, const Contact& contact);
    void OnFruitContact(Fruit& fruit, Fruit& other, const Contact& contact);
    void Vibrate(const char* name, void (*feedback)());
    void NoteLanding(const Fruit& fruit);
    void MergePair(Fruit& fruit, Fruit& other);
    Fruit& Spawn(int kind, Vec2 at);
    Vec2 MergePoint(const Fruit& fruit, const Fruit& other) const;
    void CheckAllOutOfBounds(bool forgiving);
    bool CheckOutOfBounds(Fruit& fruit, float timeSinceLast, bool forgiving);

    Taming taming_;
    std::deque<Pool<Fruit>> fruitPools_;  // by kind
    Ref<MergeEffects> effects_;
    Ref<Collider> bottomWall_;
    Stopwatch timeSinceOutOfBoundsPass_;
    int physicsFrameCount_ = 0, stepOfLastHaptic_ = 0;
    int nMergesSinceLastDropFruitCollision_ = 0;
    bool isOverfull_ = false, isHeld_ = false;
};

}  // namespace lumidor::fruit_merge
