// Keeps a pile of very unequal bodies calm: pushes them apart, gives that up when it only makes them jiggle,
// and at last weighs the lower ones down.
#pragma once
#include <functional>

#include "framework/weighted_average.h"
#include "games/arcade/fruit_merge/push_apart.h"
#include "platform/base/random.h"

namespace lumidor::fruit_merge {

class Pile;

class Taming {
public:
    // `checkOutOfBounds` is called in every second step, unless the pile is left alone.
    void Step(Pile& pile, const std::function<void()>& checkOutOfBounds);
    void OnDrop(Pile& pile);
    void DidDropOrMerge();
    void StopPushing(float seconds) { stopPushing_ = seconds; }
    const TamingCounts& Counts() const { return counts_; }
    void NoteSomethingOutOfBounds() { timeSinceLastSomethingOutOfBounds_ = 0; }

private:
    void PassTime(Pile& pile);
    bool WatchMovement(Pile& pile);  // whether a fruit jumped
    bool IsStuck() const;
    bool IsResting() const;
    bool PushNewlySpawned(Pile& pile);
    bool PushSettled(Pile& pile, bool any);  // whether anything has been pushed in this step
    void TemporarilyMakeLowerBallsHeavier(Pile& pile);
    void RestoreWeights(Pile& pile);

    float timeSinceLastDropOrMerge_ = 0, timeSinceLastPush_ = 0, timeSinceLastSomethingOutOfBounds_ = 0;
    float timeSinceLastShuffle_ = 0, timeSinceNoShuffle_ = 0;
    float timeSinceLastPotentialJiggle_ = 0;
    float stopPushing_ = 0;  // seconds that are left
    Stopwatch timeSinceMadeHeavier_;
    TamingCounts counts_;
    bool pushingDisabledTillNextDropOrMerge_ = false, madeLowerBallsHeavierSinceLastDropOrMerge_ = false;
    int updateN_ = 0;
    WeightedAverage avJiggles_{0.9f};
    Random random_ = Random::Named("taming");  // of its own, so that waiting changes no coming fruit
};

}  // namespace lumidor::fruit_merge
