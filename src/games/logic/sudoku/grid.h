// The nine by nine squares of a sudoku, and which of them belong together.
//
// x counts columns from the left, y rows from the bottom. Wherever all squares are walked through or stored,
// they come column by column, each from y = 0.
#pragma once
#include <array>
#include <bitset>
#include <string>
#include <string_view>

#include "platform/base/math.h"

namespace lumidor::sudoku {

constexpr int size = 9, boxSize = 3;

// A set of digits: `digits[5]` tells whether 5 is in it. Place 0 stays empty.
using Digits = std::bitset<size + 1>;
inline const Digits allDigits{0b1111111110};

template<class T>
class Squares {
public:
    T& operator[](Vec2i at) { return all_[IndexOf(at)]; }
    const T& operator[](Vec2i at) const { return all_[IndexOf(at)]; }
    auto begin() { return all_.begin(); }
    auto end() { return all_.end(); }
    auto begin() const { return all_.begin(); }
    auto end() const { return all_.end(); }
    friend bool operator==(const Squares&, const Squares&) = default;

private:
    static constexpr std::size_t IndexOf(Vec2i at) { return at.x * size + at.y; }
    std::array<T, size * size> all_{};
};

using Grid = Squares<int>;  // digits, 0 for an empty square

constexpr auto allSquares = [] {
    std::array<Vec2i, size * size> all{};
    for (int i = 0; i < size * size; ++i) all[i] = {i / size, i % size};
    return all;
}();

std::string NameOf(Vec2i at);  // as on a chess board: "A1" is the lower left

// Rows from the top; "." is an empty square, and blanks mean nothing.
Grid GridOf(std::string_view rows);

// The nine squares of a row, column or box: no digit stands twice among them.
using House = std::array<Vec2i, size>;

constexpr Vec2i origin3x3(Vec2i at)
{
    return {at.x / boxSize * boxSize, at.y / boxSize * boxSize};
}
// Row, column and box of a square, each in the order of its x, then y.
constexpr std::array<House, 3> HousesOf(Vec2i at)
{
    std::array<House, 3> houses{};
    for (int i = 0; i < size; ++i) {
        houses[0][i] = {i, at.y};
        houses[1][i] = {at.x, i};
        houses[2][i] = origin3x3(at) + Vec2i{i / boxSize, i % boxSize};
    }
    return houses;
}
constexpr House GetRow(Vec2i at)
{
    return HousesOf(at)[0];
}
constexpr House GetColumn(Vec2i at)
{
    return HousesOf(at)[1];
}
constexpr House Get3x3(Vec2i at)
{
    return HousesOf(at)[2];
}
constexpr auto allHouses = [] {
    std::array<House, 3 * size> all{};
    for (int i = 0; i < size; ++i) {
        all[i] = GetRow({0, i});
        all[size + i] = GetColumn({i, 0});
        all[2 * size + i] = Get3x3(Vec2i{i / boxSize, i % boxSize} * boxSize);
    }
    return all;
}();

constexpr bool IsRelated(Vec2i a, Vec2i b)
{
    return a.x == b.x || a.y == b.y || origin3x3(a) == origin3x3(b);
}

}  // namespace lumidor::sudoku
