// Which levels a player is given by preference.
#pragma once
#include "games/sorting/ring_sort/level.h"
#include "games/sorting/shared/level_store.h"

namespace lumidor::ring_sort {

struct LevelPreferences {
    // How the first levels are limited.
    struct Early {
        int longer;     // 1: each of the first limits holds for a level more
        int smaller;    // 1: Medium's first limits are tighter
        bool isFaster;  // the last of the first limits are dropped
    };
    struct Damping {
        float above, factor;  // bolts beyond so many count only by this factor
    };
    struct Weights {
        float solvable, perBolt;
    };

    Early early{1, 0, true};
    int strictnessByBolts = 2, strictnessByNuts = 3;  // of the limits after the first levels
    bool hardMinSize6 = true;
    sorting::HiddenLevelShift hiddenShift;
    int mostCandidates = 1000;

    // Parts of a level's score. A level that is like the last ones in these gets more:
    float sameNutsPerBolt = 0.75f, nearNumNuts = 0.45f;
    // What it gets for what it is:
    float perMove = -0.0375f, oneEmpty = 1.4f;
    Damping largeBoards{17, 0.625f};
    Weights smallBoards{7, 0.15f};
    float fourNuts = -0.17f * 6, sixNuts = 0.6f, perNutOfBolt = 0.28f;
    float inwards = 0.5f;  // three and six nuts count as so much nearer to the middle
    int coloursWithTwo = 4;

    // Whether a board is small enough for the level number `listCount`.
    bool SizeOk(int n, int numPerBottle, int listCount, Difficulty diff) const;

    // The level with the lowest score is chosen.
    float GetSimilarityScore(const RingSortLevel& level, const RingSortLevel& past) const;
    float AdjustSimilarityScore(float score, const RingSortLevel& level) const;

private:
    bool SizeLimitNOk(int n, int subtract) const;
    bool SizeLimitTotalOk(float total, int subtract) const;
    float DoSmallerPuzzlesAdj(const RingSortLevel& level) const;
    float NutsPerBoltAdj(int numPerBottle) const;
};

}  // namespace lumidor::ring_sort
