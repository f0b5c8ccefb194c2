// The numbers that depend on the difficulty and on the player's A/B values.
#pragma once
#include <array>

#include "games/arcade/fruit_merge/kinds.h"

namespace lumidor::fruit_merge {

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
    // The fruits' stopwatches count seconds, so this has to be divided by 1000 before it is
    // compared with them.
    float outOfBoundsBaseTimeLimit = 2000;  // milliseconds

    float mergePointX = 0.9f, mergePointY = 0.6f;
    bool mergePointOnlyForDroppedFruit = false;
    bool doSecondaryMergeEffect = false;
    Celebration celebration = Celebration::None;

    // With a power of 1.2, a fruit of twice the diameter weighs about 2.3 times as much, not four
    // times as its area would suggest.
    float baseWeight = 1, weightIncreasePower = 1.2f;
    float extraWeightFirstDropMultiplier = 1.3f, extraWeightFirstDropAdd = 0;
    float linearDrag = 0.1f, angularDrag = 0.05f;
    float fruitFriction = 0.27f, wallFriction = 0.4f;
    // The first switch overrules the other two: once it is set, no kind may use its outline.
    bool useOnlyCircleColliders = false, alwaysUseCircleForRaspberry = true, alwaysUseCircleForPeach = true;

    float OutOfBoundsTopY() const { return outOfBoundsTopY + outOfBoundsOffset; }  // the danger line
    // Builds on the danger line, so the offset moves both together: 7 + 0 + 1 = 8 by default.
    float InitialFruitPosY() const { return OutOfBoundsTopY() + initialFruitPosYOff; }
    float CalcFruitWeight(int kind) const;
    bool MayUseOutline(int kind) const;
};

}  // namespace lumidor::fruit_merge
