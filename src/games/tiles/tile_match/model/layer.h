// One layer of a level, on which no two tiles overlap.
#pragma once
#include <array>

#include "games/tiles/tile_match/model/tile.h"
#include "platform/base/math.h"

namespace lumidor::tile_match {

constexpr int WIDTH = 9, HEIGHT = 11;  // of the field, in tiles
constexpr int OVERSCAN = 3;            // fine cells by which a position may be negative

std::array<Vec2i, TILE_SIZE * TILE_SIZE> CellsOf(const Tile& tile);

class Layer {
public:
    const int index;  // 0 is the lowest
    Tiles allTiles;
    bool valid = false;  // its tiles know whether they are covered

    explicit Layer(Layer* previous);
    Layer(const Layer&) = delete;

    Layer* GetPrevious() const { return previous_; }
    Layer* GetNext() const { return next_; }
    Tile* GetTileAtPosition(Vec2i cell) const;
    // Of a rectangle of fine cells. Those outside the matrix are empty.
    bool IsAreaEmpty(Vec2i corner, Vec2i size) const { return CountCoveredCells(corner, size) == 0; }
    bool IsAreaFull(Vec2i corner, Vec2i size) const
    {
        return CountCoveredCells(corner, size) == size.x * size.y;
    }
    void Validate();

    // For Tile::SetLayer. Throws when the tile lies outside or its place is taken, and then changes nothing.
    void AddTileToMatrix(Tile& tile);
    void RemoveTileFromFineMatrix(Tile& tile);

private:
    static constexpr Vec2i end{(WIDTH + OVERSCAN) * TILE_SIZE, (HEIGHT + OVERSCAN) * TILE_SIZE};

    static bool IsInside(Vec2i cell);
    int CountCoveredCells(Vec2i corner, Vec2i size) const;
    void Write(const Tile& where, Tile* tile);
    void InvalidateLayerAndPreviousLayers();

    Layer *previous_, *next_ = nullptr;
    Tile* matrix_[OVERSCAN + end.y][OVERSCAN + end.x] = {};
};

}  // namespace lumidor::tile_match
