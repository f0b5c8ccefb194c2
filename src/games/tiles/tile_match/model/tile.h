// A tile. It covers 2 x 2 cells of a fine grid, so that layers can be shifted by half a tile; y points up.
#pragma once
#include <bitset>
#include <string>
#include <vector>

#include "platform/base/event.h"

namespace lumidor::tile_match {

class Layer;

constexpr int TILE_SIZE = 2;  // fine cells
constexpr int triple = 3;

class Tile {
public:
    const int x, y;          // its lower left fine cell
    const std::string name;  // "Tile_L2_Y9_X4"
    int iconNumber = 0;      // from 1; 0 until it is dealt
    bool solved = false;
    bool stacking = false;  // it flies to or from the stack
    Event<> OnUpdated;      // whether it is accessible or covered has changed

    // Set by the dealer.
    int initialzeIndex = -1;
    std::bitset<64> blockedIconNumbers;  // of all tiles beneath it

    Tile(int layerIndex, int x, int y);

    Layer* layer() const { return layer_; }  // none while it is in the stack
    bool removed() const { return !layer_; }
    void SetLayer(Layer* layer);

    // These two throw between a change of the board and the next Level::Validate.
    bool isAccessible() const;    // nothing lies on it
    bool isFullyCovered() const;  // one single layer hides all of it
    void Validate();
    void TriggerUpdated() { OnUpdated(); }

    std::vector<Tile*> GetTilesBelow() const;  // the first one under each of its cells
    std::string ToString() const;

private:
    void ComputeIsAccessible();
    void CheckIsCurrent() const;

    Layer* layer_ = nullptr;
    bool isAccessible_ = false, isFullyCovered_ = false;
};

using Tiles = std::vector<Tile*>;

}  // namespace lumidor::tile_match
