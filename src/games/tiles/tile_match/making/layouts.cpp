/*
 * Makes random layouts and throws them away until one has exactly the wanted number of tiles. An
 * attempt fills a silhouette at the bottom, piles shifted layers on it until there are enough
 * tiles, and trims the surplus off the top layer. Positions are in fine cells, two to a tile's
 * side, so a shift of 1 is half a tile. All choices come from the one random source passed in, so
 * adding, dropping or reordering a draw changes the layouts that a seed leads to.
 */
#include "games/tiles/tile_match/making/layouts.h"

#include <algorithm>
#include <cmath>

#include "foundation/random_pick.h"

namespace lumidor::tile_match {
namespace {

using Layout = std::vector<UsefulTileData>;

// In whole tiles, unlike the positions.
constexpr Vec2i smallest{3, 3}, largest{7, 8};
// Counts the bottom: indexes 0 to 7 are allowed, and an attempt that gets to 8 fails.
constexpr int mostLayers = 8;

// Whether a point belongs to it: u runs from 0 in the middle to 1 at either side, v from -1 up to 1.
using Silhouette = bool (*)(float u, float v);
using std::abs, std::hypot;
// The full rectangle must stay first, because TryLayout takes silhouettes[0] for most upper
// layers. The sides are never quite reached: with 7 tiles the outermost u is 6 / 7, about 0.86.
constexpr Silhouette silhouettes[] = {
    [](float, float) { return true; },
    [](float u, float v) { return u + abs(v) < 1.12f; },                              // diamond
    [](float u, float v) { return hypot(u, v) < 1; },                                 // disc
    [](float u, float v) { return hypot(u, v) < 1.05f && hypot(u, v) > 0.45f; },      // ring
    [](float u, float v) { return u > 0.45f || abs(v) > 0.5f; },                      // frame
    [](float u, float v) { return u < 0.42f || abs(v) < 0.38f; },                     // cross
    [](float u, float v) { return abs(u - abs(v)) < 0.38f; },                         // saltire
    [](float u, float v) { return u < abs(v) + 0.25f; },                              // hourglass
    [](float u, float v) { return abs(v) < u + 0.25f; },                              // butterfly
    [](float u, float v) { return u > 0.45f || abs(v) < 0.3f; },                      // H
    [](float u, float v) { return u < 0.4f || abs(v) > 0.55f; },                      // pillar
    [](float u, float v) { return u > 0.3f && abs(v) > 0.2f; },                       // four blocks
    [](float u, float v) { return (u > 0.45f) == (abs(v) > 0.4f); },                  // five blocks
    [](float u, float v) { return u > 0.3f && u + abs(v) < 1.6f; },                   // two wings
    [](float u, float v) { return abs(v) > 0.55f || (abs(v) < 0.25f && u < 0.7f); },  // three bars
    [](float u, float v) { return v < 1.15f - 2 * u; },                               // mountain
    [](float u, float v) { return v > 1.2f * u - 1.1f && v < 1 - abs(u - 0.5f); },    // heart
    [](float u, float v) { return u + v < 1.5f && (u > 0.4f || v > 0.1f); },          // gate
    [](float u, float v) { return u - v < 1.5f && (u > 0.4f || v < -0.1f); },         // cup
    [](float u, float v) { return v > -0.1f ? u + v < 1.4f : u < 0.4f; },             // mushroom
    [](float u, float v) { return v > -0.6f ? v < 1.15f - 1.7f * u : u < 0.3f; },     // tree
    [](float u, float v) { return abs(v - 1.1f * u + 0.5f) < 0.6f; },                 // chevron
    [](float u, float v) { return u - v < 1.25f; },                                   // shield
    [](float u, float v) { return v < 0.2f || u < 0.25f || u > 0.7f; },               // crown
};

// Adds up overlaps, width times height. A tile shifted by {1, 1} gets 1 cell from each of up to
// four tiles, one shifted by {1, 0} gets 2 from each of up to two; 4 means full support. Tiles
// that only touch add 0.
int CountCellsOn(const Layout& layout, int layer, int x, int y)
{
    int cells = 0;
    for (auto& tile : layout)
        if (tile.layer == layer)
            cells += std::max(0, TILE_SIZE - abs(tile.x - x)) * std::max(0, TILE_SIZE - abs(tile.y - y));
    return cells;
}

// The tiles of the silhouette that lie with at least `support` of their four cells on the layer below.
void AddLayer(Layout& layout, int layer, Vec2i size, Vec2i shift, Silhouette silhouette, int support)
{
    // For 7 tiles x runs from 0 to 12 around 6. Shifted by 1 it runs from 1 to 11, one tile fewer
    // but around the same middle, which keeps every layer symmetrical.
    Vec2i middle = size - Vec2i{1, 1};  // in fine cells
    for (int y = shift.y; y <= 2 * middle.y; y += TILE_SIZE)
        for (int x = shift.x; x <= 2 * middle.x; x += TILE_SIZE)
            if (silhouette(float(abs(x - middle.x)) / float(size.x), float(y - middle.y) / float(size.y)) &&
                (layer == 0 || CountCellsOn(layout, layer - 1, x, y) >= support))
                layout.push_back({layer, x, y});
}

// Takes tiles off the top layer, mirror images together and the outermost or the innermost first.
void Trim(Layout& layout, int numTiles, Vec2i size, bool fromOutside)
{
    Vec2i middle = size - Vec2i{1, 1};
    int top = layout.back().layer;
    auto distance = [&](const UsefulTileData& tile) {
        int dx = abs(tile.x - middle.x), dy = abs(tile.y - middle.y);
        // Orders by distance, with dx to tell ties apart; dx is at most 6 and so never spills into
        // the factor 32. {1, 3} gives 321 and {3, 1} gives 323, so only mirror images share a
        // number. Lower layers get -1, which no tile on top has.
        return tile.layer == top ? (dx * dx + dy * dy) * 32 + dx : -1;
    };
    std::vector<int> distances;
    for (auto& tile : layout)
        if (tile.layer == top) distances.push_back(distance(tile));
    std::ranges::sort(distances);
    if (fromOutside) std::ranges::reverse(distances);
    // A group goes only as a whole. One that would leave too few tiles is passed over and a later,
    // smaller one may still fit: with 62 tiles and 60 wanted, a group of 4 stays and a pair goes.
    // If none fits, too many remain and TryLayout rejects the result.
    for (int each : distances)
        if (int(layout.size() - std::ranges::count(layout, each, distance)) >= numTiles)
            std::erase_if(layout, [&](auto& tile) { return distance(tile) == each; });
}

// Empty when this attempt doesn't come out.
Layout TryLayout(int numTiles, SeededRandom& random)
{
    Vec2i size{random.Next(smallest.x, largest.x + 1), random.Next(smallest.y, largest.y + 1)};
    if (abs(size.x - size.y) > 2) return {};
    Layout layout;
    Vec2i shift;
    AddLayer(layout, 0, size, shift, GetRandomElement(silhouettes, random), 0);
    int percentAtBottom = 100 * int(layout.size()) / numTiles;
    // Keeps the pile from being too steep or too flat. For 30 tiles the bottom must have 14 to 21,
    // for 150 at least 41. This also rejects an empty bottom, so Trim always finds a last tile.
    if (percentAtBottom < (numTiles < 40 ? 45 : 27) || percentAtBottom > (numTiles < 40 ? 70 : 55)) return {};

    constexpr Vec2i steps[] = {{1, 1}, {1, 1}, {1, 1}, {1, 1}, {1, 0}, {0, 1}};
    for (int layer = 1; int(layout.size()) < numTiles; ++layer) {
        Vec2i step = GetRandomElement(steps, random);
        // Flips the half shift on the chosen axes, {1, 1} with step {1, 0} becoming {0, 1}. No
        // step is zero, so a tile never lies exactly on one of the layer below.
        shift = {shift.x ^ step.x, shift.y ^ step.y};
        auto silhouette = random.Next(4) == 0 ? GetRandomElement(silhouettes, random) : silhouettes[0];
        auto before = layout.size();
        AddLayer(layout, layer, size, shift, silhouette, random.Next(2, 5));
        // Nothing could rest on an empty layer, so the attempt ends.
        if (layout.size() == before || layer == mostLayers) return {};
    }
    Trim(layout, numTiles, size, random.Next(4) != 0);
    return int(layout.size()) == numTiles ? layout : Layout();
}

}  // namespace

// Tries without limit, so numTiles must be within reach. Above 207 even a full bottom of 7 x 8 =
// 56 tiles is less than 27 percent, and no attempt would come out.
Layout MakeLayout(int numTiles, SeededRandom& random)
{
    for (;;)
        if (auto layout = TryLayout(numTiles, random); !layout.empty()) return layout;
}

}  // namespace lumidor::tile_match
