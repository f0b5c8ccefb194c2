// One level in play: its layers of tiles, the stack, and whether it is won or lost.
#pragma once
#include <deque>
#include <memory>

#include "games/tiles/tile_match/model/layer.h"
#include "games/tiles/tile_match/model/level_stack.h"

namespace lumidor::tile_match {

struct LevelProgress;

class Level {
public:
    enum class State { Initializing, Running };
    enum class FinishReason { Success, StackIsFull };
    static constexpr int ICON_NUMBERS_COUNT = 20;  // where its file gives none

    int number = 0;
    std::string path;
    int iconsCount = ICON_NUMBERS_COUNT;
    State state = State::Initializing;
    LevelStack stack;
    std::deque<Layer> layers;
    Tiles remainingTiles, accessibleTiles;  // on the board, as of the last Validate
    bool finished = false;
    FinishReason finishReason = FinishReason::Success;
    int continuedCount = 0;  // after losing
    Event<> OnCleared;       // by the last move; OnFinished follows when its tile has landed
    Event<> OnFinished;

    Level() = default;
    Level(const Level&) = delete;

    LevelProgress& levelProgress() const;
    bool isCurrentUserLevelNumberUncapped() const;  // false once the levels repeat

    // --- building ---
    Layer& GetFirstEmptyLayer();  // above the lowest; adds one where there is none
    Tile& SetTile(Layer& layer, int x, int y);
    void Validate();

    // --- playing ---
    Tiles MoveToStack(Tile& tile, bool triggeredByPower);  // returns the triple that it solves, if any
    void PutBack(Tile& tile, int layerIndex);              // one that has left the stack
    bool IsTileReturning() const;                          // it has left the stack and isn't back yet
    // Those that would complete the largest group in the stack, or any triple; from left to right.
    Tiles ChooseTilesToComplete() const;
    // In the units of positions, to within 0.6 of the tile's square.
    Tile* FindClosestAccessibleTile(Vec2 point) const;
    int TilesLeft() const { return int(remainingTiles.size() + stack.tiles().size()); }
    // A tile is in the stack, or a triple solved.
    bool HasBegun() const { return !stack.tiles().empty() || TilesLeft() < int(tiles_.size()); }

    void CheckFinished();
    void TriggerFinished(FinishReason reason);
    void Continue();

private:
    std::vector<std::unique_ptr<Tile>> tiles_;
    // Those on the board. The order breaks ties, and a tile that comes back takes the latest vacancy.
    Tiles allTiles_;
    std::vector<int> vacancies_;
};

}  // namespace lumidor::tile_match
