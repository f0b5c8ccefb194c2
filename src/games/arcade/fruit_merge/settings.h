// The numbers that depend on the difficulty and on the player's A/B values.
#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "foundation/difficulty.h"
#include "games/arcade/fruit_merge/kinds.h"

namespace lumidor::fruit_merge {

inline const std::vector<int> abRanges{10, 8, 4, 3, 10, 4, 4, 5,  4, 4, 4,  13, 8, 4, 8, 8,
                                       7,  7, 8, 8, 2,  9, 4, 12, 7, 4, 13, 5,  9, 3, 5, 17};
inline const std::vector<int> abDeprecated{0, 2, 3, 4, 13, 18, 19, 20, 22, 23, 24, 27, 29, 30};
constexpr int abCelebration = 25;

enum class AdType { Banner, InGameInterstitial, None };
enum class Celebration { None, FirstWatermelon, EveryWatermelon };

struct Settings {
    std::array<float, numKinds> fruitSizes{};  // diameters in world units
    int numPreviewFruits = 3;
    float minTimeBetweenMoves = 0.7f;
    bool recenterAfterEachDrop = true;
    bool limitUndosToOne = false, showUndoButton = true;
    AdType adType = AdType::None;

    float outOfBoundsTopY = 7, initialFruitPosYOff = 1;
    float outOfBoundsOffset = 0, outOfBoundsLeniency = 0.17f;
    float outOfBoundsBaseTimeLimit = 2000;  // milliseconds

    float mergePointX = 0.9f, mergePointY = 0.6f;
    bool mergePointOnlyForDroppedFruit = false;
    bool doSecondaryMergeEffect = false;
    Celebration celebration = Celebration::None;

    float baseWeight = 1, weightIncreasePower = 1.2f;
    float extraWeightFirstDropMultiplier = 1.3f, extraWeightFirstDropAdd = 0;
    float linearDrag = 0.1f, angularDrag = 0.05f;
    float fruitFriction = 0.27f, wallFriction = 0.4f;
    bool useOnlyCircleColliders = false, alwaysUseCircleForRaspberry = true, alwaysUseCircleForPeach = true;

    float OutOfBoundsTopY() const { return outOfBoundsTopY + outOfBoundsOffset; }  // the danger line
    float InitialFruitPosY() const { return OutOfBoundsTopY() + initialFruitPosYOff; }
    float CalcFruitWeight(int kind) const;
    bool MayUseOutline(int kind) const;
};

// A player's variant at an index, if there is one.
using AbValues = std::function<std::optional<int>(int index)>;
Settings ApplyAbSettings(Difficulty difficulty, const AbValues& values);

}  // namespace lumidor::fruit_merge
