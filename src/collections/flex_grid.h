// A board whose rows and tiles are scene objects, and which grows and shrinks with the level.
//
//     class FlowGrid : public FlexGrid<FlowTile> {};
//
// Each object with a layout Row below the grid is a row, and the TileType components below that are its
// tiles. One row with one tile is enough when both were made with SceneObject::Build: the rest is copied.
#pragma once
#include "collections/grid_walk.h"
#include "collections/list_extensions.h"
#include "foundation/scene_util.h"
#include "platform/widgets/layout.h"

namespace lumidor {

template<class TileType>
class FlexGrid : public Component {
public:
    struct FlexGridRow {
        Row* horizLayout;
        std::vector<TileType*> tiles;
        std::string ToString() const
        {
            return TextOf(Map(tiles, [](auto* tile, int) { return TileText(*tile); }));
        }
    };
    struct TileWithPos {
        TileType* tile;
        int x, y;
        friend bool operator==(const TileWithPos&, const TileWithPos&) = default;
        std::string ToString() const
        {
            return Format("TileWithPos {{ tile = {0}, x = {1}, y = {2} }}", TileText(*tile), x, y);
        }
    };

    int Width() const { return width_; }
    int Height() const { return height_; }
    const std::vector<FlexGridRow>& Rows() const { return rows_; }

    void OnCreate() override { FetchTiles(true); }

    // Looks for the rows and their tiles anew, with or without those that are switched off.
    void FetchTiles(bool includeInactive)
    {
        rows_.clear();
        for (auto* row : object.FindAll<Row>()) {
            if (!includeInactive && !row->object.IsActiveSelf()) continue;
            rows_.push_back({row, GetChildrenOfType<TileType>(row->object, includeInactive)});
        }
    }

    // Shows so many tiles. The others are switched off; `removeInactive` also drops them from Rows and
    // AllTiles. The tiles have their new places when this returns.
    void SetNumTiles(int width, int height, bool removeInactive)
    {
        width_ = width;
        height_ = height;
        MatchAmount(height, ObjectsOf(object.FindAll<Row>()), object);
        for (auto* row : object.FindAll<Row>())
            MatchAmount(width, ObjectsOf(row->object.template FindAll<TileType>()), row->object);
        FetchTiles(!removeInactive);
        LayoutGroup::ArrangeAll(object);
    }

    bool InBounds(int x, int y) const { return x >= 0 && x < width_ && y >= 0 && y < height_; }
    bool InBounds(Vec2i place) const { return InBounds(place.x, place.y); }

    // Throws std::out_of_range where there is no tile, even a hidden one.
    TileType* GetTile(int x, int y) const { return rows_.at(y).tiles.at(x); }
    TileType* GetTile(Vec2i place) const { return GetTile(place.x, place.y); }
    // Null outside the grid.
    TileType* GetOrDefault(int x, int y) const { return InBounds(x, y) ? GetTile(x, y) : nullptr; }
    TileType* GetOrDefault(Vec2i place) const { return GetOrDefault(place.x, place.y); }

    // All that Rows holds, row by row.
    std::vector<TileType*> AllTiles() const
    {
        std::vector<TileType*> all;
        for (auto& row : rows_) all.insert(all.end(), row.tiles.begin(), row.tiles.end());
        return all;
    }
    // Within width and height, row by row.
    auto AllTilesWithPos() const { return WalkOverAll(*this); }
    auto AllNeighbours(Vec2i place) const { return WalkAround(*this, place, stepsAround); }
    auto AllNeighbours(int x, int y, bool includeDiagonal) const
    {
        return includeDiagonal ? AllNeighbours({x, y}) : AllNonDiagonalNeighbours({x, y});
    }
    // The row before, left, right, the row after.
    auto AllNonDiagonalNeighbours(Vec2i place) const { return WalkAround(*this, place, crosswise); }
    TileWithPos EntryAt(Vec2i place) const { return {GetTile(place), place.x, place.y}; }
    std::string ToString() const { return TextOf(rows_); }  // "[[a, b], [c, d]]"

private:
    static std::string TileText(const TileType& tile)
    {
        if constexpr (requires { tile.ToString(); })
            return tile.ToString();
        else
            return tile.object.name;
    }
    static constexpr Vec2i crosswise[] = {{0, -1}, {-1, 0}, {1, 0}, {0, 1}};

    int width_ = 5, height_ = 5;
    std::vector<FlexGridRow> rows_;
};

}  // namespace lumidor
