// The rules of 2248: chains, refills, and the rising minimum. Row 0 is the top one; a cell holds an exponent.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "platform/base/math.h"
#include "platform/base/random.h"

namespace lumidor::merge_2248 {

constexpr int columns = 5;
using Chain = std::vector<Vec2i>;

struct Settings {
    int rows = 6;
    int range = 7;  // how many powers a new tile can have
    bool halvesHigh = false, halvesMinimum = false;
    float lowestProbInc = 0.06f;
    float reRandomizeProbStart = 0.5f, reRandomizeProb = 0.5f;
    double lateProgressionSpeed = 2.4;
    bool eliminateEveryNewHigh = false;  // the minimum keeps pace with the highest tile

    float GetReRandomizeProb(bool isStart) const { return isStart ? reRandomizeProbStart : reRandomizeProb; }
};

struct Fall {
    std::optional<int> fromRow;  // none for a new tile
    Vec2i to;
};

struct NewHigh {
    Vec2i cell;
    bool raisedMinimum;
};

class Board {
public:
    double score = 0;
    int minPower = 1, highestPower = 0;

    explicit Board(const Settings& settings = {});  // empty
    void Put(Vec2i cell, int power);                // of a saved game

    int Rows() const { return settings_.rows; }
    int operator[](Vec2i cell) const { return powers_[cell.y * columns + cell.x]; }  // 0: empty
    std::vector<Vec2i> Tiles() const;
    bool IsMarkedAsHighest(Vec2i cell) const
    {
        return (*this)[cell] == highestPower && highestPower > MinHighestPower();
    }

    bool CanJoin(const Chain& chain, Vec2i cell) const;
    double GetNewTileValue(const Chain& chain) const;  // what it would merge into
    void Merge(const Chain& chain);
    std::vector<Fall> SpawnBlocksInternal(Random& random, bool isStart);  // lower tiles first
    bool AreWeStuck() const;
    std::optional<NewHigh> CheckForNewHigh();
    bool HasBlocksBelowMinimum() const;
    std::vector<Vec2i> RemoveBlocksWithValue();

    // For trying out late games. The factor is a power of two.
    void MultiplyAllBlocksBy(double factor) { MultiplyBlocksBy(factor, Tiles()); }
    void MultiplyBlocksBy(double factor, const std::vector<Vec2i>& tiles);

    std::string ToString() const;

private:
    int& At(Vec2i cell) { return powers_[cell.y * columns + cell.x]; }
    int MinHighestPower() const { return settings_.range; }  // the highest that a first fill can have
    int MinPowerForHighest() const;
    void ApplyGravity(std::vector<Fall>& falls);

    Settings settings_;
    std::vector<int> powers_;
};

}  // namespace lumidor::merge_2248
