// A position and a whole game as plain values, and as bit-packed texts.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "foundation/save/record.h"
#include "games/arcade/fruit_merge/kinds.h"
#include "platform/base/math.h"

namespace lumidor::fruit_merge {

// Seconds of the pile's own time, which stands still under a popup; nothing while it doesn't run.
using Stopwatch = std::optional<float>;

// What a fruit knows besides its body. The frames are physics steps.
struct FruitState {
    int index = 0;  // its kind
    int ballId = 0;
    int framesSinceSpawn = 0;
    int framesInARowThatPushedNeighbours = 0;
    int framesInARowThatPushedFromWall = 0, framesInARowThatPushedFromBottomWall = 0;
    Stopwatch timeOutOfBounds, timeSinceDropped;
};

struct FruitRecord {
    FruitState state;
    Vec2 pos;
    float turn = 0;  // degrees
    Vec2 velocity;
    float angularVelocity = 0;
};

// What the pile knows besides its fruits.
struct PileState {
    int numMoves = 0;
    int ballN = 0;                        // the next fruit's id
    std::vector<int> newlySpawnedFruits;  // ids of merged fruits that haven't settled
    int score = 0;
    Stopwatch timeSinceLastSpawn;  // since the last merge
    int currentHighestIndex = initialHighestIndex;
    std::optional<Vec2> lastDropFruitCollisionPoint;  // where the last dropped fruit first landed
    int lastDroppedFruitId = -1;
};

struct Position {
    FruitRecord currentFruit;
    std::vector<FruitRecord> nextPreviewFruits, allBalls;
    PileState pile;
    float lastDropFruitXPos = 0;
};

// What an undo doesn't take back.
struct Extra {
    int numUndosRemaining = 1, numUndos = 0, numSweeps = 0;
    float timeSoFarOnThisGame = 0;
};

// The position before a drop.
struct StateInf {
    std::string state;
    float dropX = 0;
    int newNextPreviewIndex = -1;
    LUMIDOR_RECORD(state, dropX, newNextPreviewIndex)
};

struct SaveStateInf {
    std::string mainState, extraState;
    std::optional<StateInf> prevState, prevPrevState;
    int numWatermelonsCreated = 0;
    LUMIDOR_RECORD(mainState, extraState, prevState, prevPrevState, numWatermelonsCreated)
};

// Outlives the game.
struct PersistentInfo {
    int numSweepsRemaining = 1;
    LUMIDOR_RECORD(numSweepsRemaining)
};

std::string SerializeStateCore(const Position& position);
std::string SerializeStateExtra(const Extra& extra);
// Both throw when the text is damaged.
Position DeserializeStateCore(const std::string& text);
Extra DeserializeStateExtra(const std::string& text);

}  // namespace lumidor::fruit_merge
