// A rectangular board of cells, addressed by column x and row y.
//
//     Grid2D<int> numbers(8, 9);
//     numbers.Set(3, 0, 7);
//     for (auto [cell, x, y] : numbers.AllCells()) ...
//
// Copying a grid copies its cells.
#pragma once
#include <algorithm>
#include <utility>
#include <vector>

#include "collections/grid_walk.h"
#include "foundation/text/format.h"

namespace lumidor {

[[noreturn]] void ThrowOutsideGrid(Vec2i place, int width, int height);

template<class T>
class Grid2D {
public:
    // A cell's value together with its place.
    struct CellInf {
        T cell;
        int x, y;
        friend bool operator==(const CellInf&, const CellInf&) = default;
        std::string ToString() const
        {
            return Format("CellInf {{ cell = {0}, x = {1}, y = {2} }}", TextOf(cell), x, y);
        }
        struct Hash {
            std::size_t operator()(const CellInf& entry) const
            {
                return (std::hash<T>()(entry.cell) * 31 + entry.x) * 1021 + entry.y;
            }
        };
    };

    int width = 0, height = 0;  // to be read only

    Grid2D() = default;
    // Every cell has the type's default value.
    Grid2D(int width, int height) : width(width), height(height), cells_(std::size_t(width) * height) {}
    friend bool operator==(const Grid2D&, const Grid2D&) = default;

    bool InBounds(int x, int y) const { return x >= 0 && x < width && y >= 0 && y < height; }
    bool InBounds(Vec2i place) const { return InBounds(place.x, place.y); }
    bool IsValid(int x, int y) const { return InBounds(x, y); }
    bool IsValid(Vec2i place) const { return InBounds(place); }

    // These throw std::out_of_range outside the grid.
    T& Get(int x, int y) { return cells_[IndexOf(x, y)].value; }
    const T& Get(int x, int y) const { return cells_[IndexOf(x, y)].value; }
    T& Get(Vec2i place) { return Get(place.x, place.y); }
    const T& Get(Vec2i place) const { return Get(place.x, place.y); }
    void Set(int x, int y, T value) { Get(x, y) = std::move(value); }
    void Set(Vec2i place, T value) { Get(place) = std::move(value); }
    void Set(CellInf entry) { Get(entry.x, entry.y) = std::move(entry.cell); }

    // The type's default value outside the grid.
    T GetOrDefault(int x, int y) const { return InBounds(x, y) ? Get(x, y) : T(); }
    T GetOrDefault(Vec2i place) const { return GetOrDefault(place.x, place.y); }
    T GetOrNew(int x, int y) const { return GetOrDefault(x, y); }
    T GetOrNew(Vec2i place) const { return GetOrDefault(place); }

    // Row by row from y = 0.
    auto AllCells() const { return WalkOverAll(*this); }
    auto begin() const { return AllCells().begin(); }
    auto end() const { return AllCells().end(); }
    // The up to eight neighbours, row by row. The centre may lie outside.
    auto AllNeighbours(Vec2i place) const { return WalkAround(*this, place, stepsAround); }
    auto AllNeighbours(int x, int y) const { return AllNeighbours({x, y}); }
    // Up (y + 1), down, left, right.
    auto AllNonDiagonalNeighbours(Vec2i place) const { return WalkAround(*this, place, upDownLeftRight); }
    CellInf EntryAt(Vec2i place) const { return {Get(place), place.x, place.y}; }

    // The smallest and the largest x and y of the cells that meet the condition. Where none does, the
    // smallest lie beyond the largest.
    template<class Condition>
    std::pair<Vec2i, Vec2i> GetBounds(Condition condition) const
    {
        Vec2i smallest{999999, 999999}, largest{-9999, -9999};
        for (auto [cell, x, y] : *this) {
            if (!condition(cell)) continue;
            smallest = {std::min(smallest.x, x), std::min(smallest.y, y)};
            largest = {std::max(largest.x, x), std::max(largest.y, y)};
        }
        return {smallest, largest};
    }

    void FlipVertical()
    {
        for (int y = 0; y < height / 2; ++y) std::swap_ranges(Row(y), Row(y + 1), Row(height - 1 - y));
    }
    void FlipHorizontal()
    {
        for (int y = 0; y < height; ++y) std::reverse(Row(y), Row(y + 1));
    }
    Grid2D Clone() const { return *this; }
    // Transposed.
    Grid2D CloneWithFlippedXY() const
    {
        Grid2D flipped(height, width);
        for (auto [cell, x, y] : *this) flipped.Set(y, x, std::move(cell));
        return flipped;
    }

private:
    // Keeps a vector of bools from packing them, so that every cell can be referred to.
    struct Slot {
        T value{};
        friend bool operator==(const Slot&, const Slot&) = default;
    };
    static constexpr Vec2i upDownLeftRight[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};

    std::size_t IndexOf(int x, int y) const
    {
        if (!InBounds(x, y)) ThrowOutsideGrid({x, y}, width, height);
        return std::size_t(y) * width + x;
    }
    auto Row(int y) { return cells_.begin() + std::ptrdiff_t(y) * width; }

    std::vector<Slot> cells_;
};

}  // namespace lumidor
