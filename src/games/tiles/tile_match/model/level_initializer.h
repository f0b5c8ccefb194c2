// The dealer. A level's file has only the places of its tiles; the icons are dealt anew for every play.
//
// It fills the board from the bottom up out of a list of pending icons that plays the part of the stack:
// icons enter it three at a time, and it never holds more than seven. So taking the tiles in the reverse
// order of dealing always wins.
#pragma once
#include <map>
#include <set>

#include "games/tiles/tile_match/model/level.h"

namespace lumidor::tile_match {

struct TileSet {
    std::vector<int> mandatoryIconNumbers, otherIconNumbers;

    int totalIconsCount() const { return int(mandatoryIconNumbers.size() + otherIconNumbers.size()); }
};

// Both operations throw when the level's data is bad.
class LevelInitializer {
public:
    explicit LevelInitializer(TileSet tileSet) : tileSet_(std::move(tileSet)) {}

    void Initialize(Level& level);  // tiles that have an icon keep it
    void Reshuffle();               // the same icons on other tiles, to suit what waits in the stack

private:
    struct TileToDeal {
        Tile* tile;
        Tiles below;
    };
    struct TilePlacement {
        int stackIndex, tileIndex;
    };

    void InitializeIconNumbersToUse(int want);
    void InitializeIconNumbersPlaceOrder();
    void BeginDealing();
    int PlaceOrderLeft() const { return int(iconNumbersPlaceOrder_.size()) - iconNumbersPlaceOrderIndex_; }
    void TopUp(bool allowStackOverProvision);
    void InitializeNextTile(bool allowStackOverProvision);
    TilePlacement ChoosePlacement();
    int GetIconScore(int icon) const;
    int GetScore(const TileToDeal& candidate, int icon);

    TileSet tileSet_;
    Level* level_ = nullptr;
    std::vector<int> iconNumbersToUse_;
    std::set<int> singleIconNumbers_;         // these get one triple only
    std::vector<int> iconNumbersPlaceOrder_;  // an entry for each triple
    int iconNumbersPlaceOrderIndex_ = 0;
    std::vector<int> stackIconNumbers_;  // the pending list
    int blockedStackCount_ = 0;          // at its front: those that stand for the player's stack
    std::vector<TileToDeal> tilesToDeal_;
    std::map<int, Tiles> tilesByIcon_;
    int initializeIndex_ = 0;
};

}  // namespace lumidor::tile_match
