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

// How likely each choice is, from 0 to 1. The last three may be negative for their defaults.
struct NewTileSettings {
    Difficulty difficulty = Difficulty::Medium;
    float fourProb = 0.15f, eightProb = 0;  // instead of a 2
    float justRandomProb = 0.29f;           // placed at random also on Easy and Hard
    float diffMoreExtremeProb = 0.5f;  // from the best or worst third of the cells instead of the half...
    float diffXMoreExtremeProb = 0;    // ...or from the quarter
    bool doubleLookahead = true;       // weighs the tile after the player's next move too

    NewTileSettings(Difficulty difficulty, DifficultyAggressiveness aggressiveness);
    NewTileSettings(Difficulty difficulty, float fourProb, float eightProb, float justRandomProb,
                    float diffMoreExtremeProb, float diffXMoreExtremeProb, bool doubleLookahead);

    bool GetDiffMoreExtreme(SeededRandom& rand) const;
    bool GetDiffXMoreExtreme(SeededRandom& rand) const;
    int GetAValue(SeededRandom& rand) const;
    bool GetJustRandom(SeededRandom& rand) const;
    std::string ToString() const;
};

struct NewTileInf {
    Vec2i cell;
    int value = 0;
    int desirability = -1;  // for the player; -1 when it didn't matter
    friend bool operator==(const NewTileInf&, const NewTileInf&) = default;
};

inline void PlaceTile(Board& board, const NewTileInf& tile)
{
    board[tile.cell] = tile.value;
}

// How good a board is after the player's next move, and after the tile that follows that.
int CalcGridQualityWithLookAhead(const Board& board);
int CalcGridQualityWithLookAhead2(SeededRandom& rand, const Board& board, float fourProb, float eightProb);

class Z048GameLogic {
public:
    Z048GameLogic(const NewTileSettings& settings, const SeededRandom& rand)
        : settings_(settings), rand_(rand)
    {}
    void SetSettings(const NewTileSettings& settings) { settings_ = settings; }

    // For a board with an empty cell.
    NewTileInf PickNewTile(const Board& board);
    // Each of the values on every empty cell.
    std::vector<NewTileInf> WeightPossibleNewTiles(const Board& board, const std::vector<int>& values,
                                                   bool skipWeighting = false);

    Vec2i GetRandomDir();
    static Vec2i GetRandomDirNonMT();  // by the app's random numbers

private:
    NewTileSettings settings_;
    SeededRandom rand_;
};

}  // namespace lumidor::merge_2048
