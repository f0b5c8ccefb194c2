/*
 * Moves tiles between the board and the stack and keeps the lists of what remains and what can be
 * taken. After SetTile these lists are out of date until Validate runs; MoveToStack and PutBack
 * run it themselves. A tile that leaves the board leaves an empty slot in allTiles_, which a
 * returning tile fills. CheckFinished turns the state into one finish event, and Continue makes
 * another possible.
 */
#include "games/tiles/tile_match/model/level.h"

#include <algorithm>

#include "collections/list_extensions.h"
#include "foundation/random_pick.h"
#include "games/tiles/tile_match/model/progress.h"
#include "games/tiles/tile_match/model/tile_factory.h"

namespace lumidor::tile_match {
namespace {

constexpr float ALLOWED_ERROR = 0.6f;

int CountIcon(const Tiles& tiles, int icon)
{
    return int(std::ranges::count(tiles, icon, &Tile::iconNumber));
}

std::vector<int> MostFrequentIcons(const Tiles& tiles)
{
    auto countOf = [&](Tile* tile) { return CountIcon(tiles, tile->iconNumber); };
    // For icons 4, 4, 7, 7 and 9 the highest count is 2 and the result is 4 and 7.
    int most = countOf(MaxElement(tiles, countOf));
    std::vector<int> icons;
    for (auto* tile : tiles)
        if (countOf(tile) == most && !Contains(icons, tile->iconNumber)) icons.push_back(tile->iconNumber);
    return icons;
}

}  // namespace

LevelProgress& Level::levelProgress() const
{
    return LevelProgress::FindOrInitializeByLevelNumber(number);
}

bool Level::isCurrentUserLevelNumberUncapped() const
{
    return number == TapMatchUser::currentLevelNumberUncapped();
}

Layer& Level::GetFirstEmptyLayer()
{
    for (auto& layer : layers)
        if (layer.index != 0 && layer.allTiles.empty()) return layer;
    // Without any layers this makes the lowest one after all. A deque doesn't move its elements
    // when it grows at the end, so pointers to earlier layers stay good.
    return layers.emplace_back(layers.empty() ? nullptr : &layers.back());
}

Tile& Level::SetTile(Layer& layer, int x, int y)
{
    auto& tile = *tiles_.emplace_back(TileFactory::NewInstanceByShortType("t", layer.index, x, y));
    tile.SetLayer(&layer);
    allTiles_.push_back(&tile);
    return tile;
}

void Level::Validate()
{
    for (auto& layer : layers) layer.Validate();
    remainingTiles.clear();
    accessibleTiles.clear();
    for (auto* tile : allTiles_) {
        if (!tile) continue;
        remainingTiles.push_back(tile);
        if (tile->isAccessible()) accessibleTiles.push_back(tile);
    }
}

Tiles Level::MoveToStack(Tile& tile, bool triggeredByPower)
{
    // The layer's index must be read before SetLayer takes the tile off its layer.
    Tiles solved = stack.AddTileAndSolve(tile, tile.layer()->index, triggeredByPower);
    tile.SetLayer(nullptr);
    vacancies_.push_back(IndexOf(allTiles_, [&](Tile* each) { return each == &tile; }));
    allTiles_[vacancies_.back()] = nullptr;
    Validate();
    if (remainingTiles.empty() && !IsTileReturning()) OnCleared();
    return solved;
}

void Level::PutBack(Tile& tile, int layerIndex)
{
    tile.SetLayer(&layers.at(layerIndex));
    allTiles_[RemoveLast(vacancies_)] = &tile;
    Validate();
}

bool Level::IsTileReturning() const
{
    return std::ranges::any_of(
        tiles_, [this](auto& tile) { return tile->removed() && !tile->solved && stack.IndexOf(*tile) < 0; });
}

Tiles Level::ChooseTilesToComplete() const
{
    Tiles waiting = stack.unsolvedTiles();
    if (waiting.empty() && accessibleTiles.empty()) return {};
    int icon = waiting.empty() ? GetRandomElement(accessibleTiles)->iconNumber
                               : GetRandomElement(MostFrequentIcons(waiting));

    Tiles chosen = remainingTiles;
    std::erase_if(chosen, [icon](Tile* tile) { return tile->iconNumber != icon; });
    // An accessible tile on layer 0 gets -100 and a blocked one on layer 7 gets -7, so accessible
    // tiles come first, and in each group the higher layers.
    Sort(chosen, [](Tile* tile) { return -(tile->isAccessible() * 100 + tile->layer()->index); });
    // With two of the icon waiting one tile is kept, with an empty stack a whole triple.
    Resize(chosen, triple - CountIcon(waiting, icon));
    Sort(chosen, &Tile::x);
    return chosen;
}

Tile* Level::FindClosestAccessibleTile(Vec2 point) const
{
    // Zero between the tile's edges, else the distance to the nearer edge. Both axes are added up:
    // 0.4 off on each makes 0.8 and misses, 0.5 off on one alone hits.
    auto outside = [](float at, int from) {
        return std::max({0.f, float(from) - at, at - float(from + TILE_SIZE)});
    };
    auto distance = [&](Tile* tile) { return outside(point.x, tile->x) + outside(point.y, tile->y); };
    if (accessibleTiles.empty()) return nullptr;
    Tile* closest = MinElement(accessibleTiles, distance);
    return distance(closest) < ALLOWED_ERROR ? closest : nullptr;
}

void Level::CheckFinished()
{
    // Success is tested first, so a board that empties as the stack fills counts as won.
    if (remainingTiles.empty())
        TriggerFinished(FinishReason::Success);
    else if (stack.isFull())
        TriggerFinished(FinishReason::StackIsFull);
}

void Level::TriggerFinished(FinishReason reason)
{
    // Until Continue clears the flag, the first reason stands and further calls change nothing.
    if (std::exchange(finished, true)) return;
    finishReason = reason;
    OnFinished();
}

void Level::Continue()
{
    finished = false;
    ++continuedCount;
}

}  // namespace lumidor::tile_match
