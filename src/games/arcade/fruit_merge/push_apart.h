// Moves fruits out of each other and out of the walls, faster than the physics would.
#pragma once
#include <span>

#include "games/arcade/fruit_merge/fruit.h"

namespace lumidor::fruit_merge {

struct NeighbourPush {
    bool isNewlySpawned = false;
    bool requireMoreOverlap = false;
    const Fruit* sourceFruit = nullptr;  // which passes its push on; it goes no further from here
};

// Tells how many fruits were moved. Those of the same kind are left to merge.
int PushAwayNeighbours(Fruit& fruit, std::span<const Ref<Fruit>> all,
                       const NeighbourPush& push = NeighbourPush());
// Tells whether the fruit was moved.
bool PushAwayFromWall(Fruit& fruit, float timeSinceLastDropOrMerge);

}  // namespace lumidor::fruit_merge
