// Moves fruits out of each other and out of the walls, faster than the physics would.
#pragma once
#include <span>

#include "games/arcade/fruit_merge/fruit.h"

namespace lumidor::fruit_merge {

// What the taming has had to do, for those who tune it.
struct TamingCounts {
    int jumpingCount = 0, chainPushCount = 0, timesMadeLowerBallsHeavier = 0;
    int mediumOverlappingCount = 0, largeOverlappingCount = 0;
    bool failedEnforceAlready = false;  // a fruit far outside the jar is reported once
};

constexpr int maxChainPush = 1;

struct NeighbourPush {
    bool isNewlySpawned = false;
    bool requireMoreOverlap = false;
    int canChainPush = maxChainPush;     // how often it may be passed on
    const Fruit* sourceFruit = nullptr;  // which has passed it on
};

// Tells how many fruits were moved. Those of the same kind are left to merge.
int PushAwayNeighbours(Fruit& fruit, std::span<const Ref<Fruit>> all, TamingCounts& counts,
                       const NeighbourPush& push = NeighbourPush());
// Tells whether the fruit was moved.
bool PushAwayFromWall(Fruit& fruit, float timeSinceLastDropOrMerge, TamingCounts& counts);

}  // namespace lumidor::fruit_merge
