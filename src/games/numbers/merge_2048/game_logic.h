// Chooses where the next tile appears, and with which value: this sets the difficulty.
//
// Medium places tiles at random. Easy prefers the cells that leave the player the best board, Hard those that
// leave the worst.
#pragma once
#include "foundation/difficulty.h"
#include "foundation/seeded_random.h"
#include "games/numbers/merge_2048/board.h"

namespace lumidor::merge_2048 {

LUMIDOR_ENUM(DifficultyAggressiveness, Low, Normal, High, ExtraHigh);

// How likely each choice is, from 0 to 1.
struct NewTileSettings {
    Difficulty difficulty = Difficulty::Medium;
    float fourProb = 0.15f;            // a 4 instead of a 2
    float justRandomProb = 0.29f;      // placed at random also on Easy and Hard
    float diffMoreExtremeProb = 0.5f;  // from the best or worst third of the cells instead of the half...
    float diffXMoreExtremeProb = 0;    // ...or from the quarter

    NewTileSettings(Difficulty difficulty, DifficultyAggressiveness aggressiveness);
};

struct NewTileInf {
    Vec2i cell;
    int value = 0;
    int desirability = -1;  // for the player; -1 when it didn't matter
};

class Z048GameLogic {
public:
    Z048GameLogic(const NewTileSettings& settings, const SeededRandom& rand)
        : settings_(settings), rand_(rand)
    {}

    // For a board with an empty cell.
    NewTileInf PickNewTile(const Board& board);
    // The tile on every empty cell, the one that the player would like best in front.
    std::vector<NewTileInf> WeightPossibleNewTiles(const Board& board, int value);

private:
    bool Draw(float probability) { return rand_.NextDouble() < probability; }
    int DrawValue() { return Draw(settings_.fourProb) ? 4 : 2; }
    Vec2i DrawEmptyCell(const Board& board);
    int CalcGridQualityWithLookAhead(const Board& board);

    NewTileSettings settings_;
    SeededRandom rand_;
};

}  // namespace lumidor::merge_2048
