// A non-owning two-dimensional view of elements: a board, or the solver's system of equations.
#pragma once
#include <ranges>
#include <span>
#include <stdexcept>
#include <string>

#include "foundation/text/format.h"

namespace lumidor::minesweeper {

// Every access throws std::out_of_range outside the elements.
template<class T>
struct Matrix {
    std::span<T> Nodes;
    int ColumnCount = 0, RowCount = 0;

    Matrix(std::span<T> nodes, int columnCount)
        : Nodes(nodes), ColumnCount(columnCount), RowCount(columnCount == 0 ? 0 : Size() / columnCount)
    {}

    int Size() const { return int(Nodes.size()); }
    T& operator[](int offset) const { return Part(offset, 1)[0]; }
    T& operator()(int row, int column) const { return (*this)[column + row * ColumnCount]; }
    std::span<T> Row(int row) const { return Part(row * ColumnCount, ColumnCount); }
    auto Rows() const
    {
        return std::views::iota(0, RowCount) | std::views::transform([*this](int row) { return Row(row); });
    }
    // Of an equation: its coefficients, and its right-hand side.
    std::span<T> Vector(int row) const { return Part(row * ColumnCount, ColumnCount - 1); }
    T& Augment(int row) const { return (*this)(row, ColumnCount - 1); }

    std::string ToString() const
    {
        std::string text;
        for (auto row : Rows()) {
            for (auto& element : row) text += Format("{0}\t", element);
            text += '\n';
        }
        return text;
    }

private:
    std::span<T> Part(int offset, int count) const
    {
        if (offset < 0 || count < 0 || offset > Size() - count) throw std::out_of_range("Outside the matrix");
        return Nodes.subspan(offset, count);
    }
};

}  // namespace lumidor::minesweeper
