/*
 * Ties a tile to its layer and works out how far the layers above cover it. SetLayer changes the
 * board, Validate computes both flags anew, and the accessors only return them, throwing while the
 * tile's layer or the next one is invalid. Listeners are told when one of the flags has changed.
 */
#include "games/tiles/tile_match/model/tile.h"

#include <stdexcept>

#include "collections/list_extensions.h"
#include "foundation/text/format.h"
#include "games/tiles/tile_match/model/layer.h"

namespace lumidor::tile_match {

Tile::Tile(int layerIndex, int x, int y) : x(x), y(y), name(Format("Tile_L{0}_Y{1}_X{2}", layerIndex, y, x))
{}

void Tile::SetLayer(Layer* layer)
{
    if (layer == layer_) return;
    if (layer_) std::exchange(layer_, nullptr)->RemoveTileFromFineMatrix(*this);
    if (layer) layer->AddTileToMatrix(*this);
    // Set last: if AddTileToMatrix throws, the tile belongs to no layer.
    layer_ = layer;
}

void Tile::CheckIsCurrent() const
{
    // A removed tile passes, and its accessors return the flags that were computed last.
    if (!layer_) return;
    if (auto* next = layer_->GetNext(); next && !next->valid)
        throw std::logic_error("next layer is invalid!");
    if (!layer_->valid) throw std::logic_error("layer is invalid!");
}

bool Tile::isAccessible() const
{
    CheckIsCurrent();
    return isAccessible_;
}

bool Tile::isFullyCovered() const
{
    CheckIsCurrent();
    return isFullyCovered_;
}

void Tile::ComputeIsAccessible()
{
    isAccessible_ = true;
    isFullyCovered_ = false;
    for (auto* above = layer_->GetNext(); above && !isFullyCovered_; above = above->GetNext()) {
        if (above->IsAreaEmpty({x, y}, {TILE_SIZE, TILE_SIZE})) continue;
        isAccessible_ = false;
        // After a partial cover the loop goes on, since a higher layer may still hide the whole
        // tile. Halves covered by two different layers don't add up.
        isFullyCovered_ = above->IsAreaFull({x, y}, {TILE_SIZE, TILE_SIZE});
    }
}

void Tile::Validate()
{
    std::pair before{isAccessible_, isFullyCovered_};
    ComputeIsAccessible();
    if (before != std::pair{isAccessible_, isFullyCovered_}) TriggerUpdated();
}

Tiles Tile::GetTilesBelow() const
{
    Tiles below;
    // Each cell is followed down by itself, so the tiles found may lie in different layers.
    for (Vec2i cell : CellsOf(*this)) {
        Tile* found = nullptr;
        for (auto* layer = layer_->GetPrevious(); layer && !found; layer = layer->GetPrevious())
            found = layer->GetTileAtPosition(cell);
        if (found && !Contains(below, found)) below.push_back(found);
    }
    return below;
}

std::string Tile::ToString() const
{
    return Format("{0}:Tile({1}{2}{3})", name, iconNumber, removed() ? ",removed" : "",
                  solved ? ",solved" : "");
}

}  // namespace lumidor::tile_match
