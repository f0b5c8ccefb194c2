// The rack: where the balls lie when a game begins.
#pragma once
#include "games/arcade/pool/table.h"
#include "platform/base/random.h"

namespace lumidor::pool {

struct BilliardLayoutPosition {
    Vec2 position;
    BilliardType fixedBilliard = BilliardType::NONE;  // NONE: a ball of either colour
};

struct BilliardLayout {
    std::vector<BilliardLayoutPosition> layoutPositions;
    int numberOfRedBilliards = 0, numberOfBlueBilliards = 0;

    // The white ball, the black one, the red ones, the blue ones. Throws when the places don't suffice.
    std::vector<Billiard> ConfigureBilliardsInLayout(Random& random) const;
    Vec2 GetLayoutPosition(BilliardType type) const;  // the first that is fixed to it
};

constexpr int billiardsOfEach = 7;
const BilliardLayout& layoutFor2Players();

}  // namespace lumidor::pool
