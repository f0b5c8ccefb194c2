/*
 * Keeps the tiles of one layer in a grid of fine cells, each pointing to the tile that covers it,
 * so that lookup, overlap and area tests need no search. Adding and removing a tile both end in
 * one write, which also marks this layer and those below it as stale; Validate later refreshes the
 * stale ones. Layers are chained by raw pointers, so a layer must stay at its address while its
 * neighbours are in use.
 */
#include "games/tiles/tile_match/model/layer.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/text/format.h"

namespace lumidor::tile_match {

std::array<Vec2i, TILE_SIZE * TILE_SIZE> CellsOf(const Tile& tile)
{
    return {{{tile.x, tile.y}, {tile.x, tile.y + 1}, {tile.x + 1, tile.y}, {tile.x + 1, tile.y + 1}}};
}

Layer::Layer(Layer* previous) : index(previous ? previous->index + 1 : 0), previous_(previous)
{
    if (previous) previous->next_ = this;
}

bool Layer::IsInside(Vec2i cell)
{
    return cell.x >= -OVERSCAN && cell.x < end.x && cell.y >= -OVERSCAN && cell.y < end.y;
}

Tile* Layer::GetTileAtPosition(Vec2i cell) const
{
    // The lowest allowed coordinate, -OVERSCAN, lands on index 0.
    return IsInside(cell) ? matrix_[cell.y + OVERSCAN][cell.x + OVERSCAN] : nullptr;
}

// A rectangle that sticks out of the matrix is never full, while one of size zero is both empty
// and full.
int Layer::CountCoveredCells(Vec2i corner, Vec2i size) const
{
    int count = 0;
    for (int x = 0; x < size.x; ++x)
        for (int y = 0; y < size.y; ++y) count += GetTileAtPosition(corner + Vec2i{x, y}) != nullptr;
    return count;
}

void Layer::Validate()
{
    if (valid) return;
    for (auto* tile : allTiles) tile->Validate();
    valid = true;
}

void Layer::AddTileToMatrix(Tile& tile)
{
    auto cells = CellsOf(tile);
    if (!std::ranges::all_of(cells, IsInside))
        throw std::out_of_range(
            Format("Invalid tile position: layer:{0}  x:{1}  y:{2}", index, tile.x, tile.y));
    for (Vec2i cell : cells)
        if (auto* other = GetTileAtPosition(cell))
            throw std::logic_error(
                Format("Layer {0} already has a tile at {1}/{2}: {3} ({4} wants to go there)", index, cell.x,
                       cell.y, other->name, tile.name));
    allTiles.push_back(&tile);
    Write(tile, &tile);
}

void Layer::RemoveTileFromFineMatrix(Tile& tile)
{
    std::erase(allTiles, &tile);
    Write(tile, nullptr);
}

void Layer::Write(const Tile& where, Tile* tile)
{
    for (Vec2i cell : CellsOf(where)) matrix_[cell.y + OVERSCAN][cell.x + OVERSCAN] = tile;
    InvalidateLayerAndPreviousLayers();
}

void Layer::InvalidateLayerAndPreviousLayers()
{
    // A tile matters to what lies beneath it, so layers above keep their flag.
    for (auto* layer = this; layer; layer = layer->previous_) layer->valid = false;
}

}  // namespace lumidor::tile_match
