// The rules: the squares of a board, and what digging, flagging and chording do to them.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "collections/grid2d.h"
#include "games/logic/minesweeper/engine/node.h"
#include "platform/base/random.h"

namespace lumidor::minesweeper {

struct Cell {
    enum class Type { Invalid, Empty, Mine, Number };  // Invalid: outside the board

    Vec2i position;  // y = 0 is the lowest row
    Type type = Type::Invalid;
    int number = 0;  // mines among the neighbours; 0 for a mine
    bool revealed = false, flagged = false;
    bool exploded = false;         // the mine that was dug
    bool previewingChord = false;  // not saved

    friend bool operator==(const Cell&, const Cell&) = default;
    bool IsMine() const { return type == Type::Mine; }
    bool IsSafe() const { return type == Type::Empty || type == Type::Number; }
    bool CanBeDug() const { return type != Type::Invalid && !revealed && !flagged; }
    std::string ToString() const;
};

struct Hint {
    Vec2i position;
    NodeOperation operation;
};

class Minefield : public Grid2D<Cell> {
public:
    using Grid2D::Grid2D;
    static Minefield Covered(int width, int height);  // without mines: they come with the first dig
    // Rows from the top: * a mine, . none; F and f the same under a flag; a digit is a revealed square.
    static Minefield Of(const std::vector<std::string>& rows);

    Cell GetCell(Vec2i at) const { return GetOrDefault(at); }
    int IndexOf(Vec2i at) const { return at.x + at.y * width; }
    Vec2i PositionOf(int index) const { return {index % width, index / width}; }
    template<class Condition>
    std::vector<Vec2i> Where(Condition condition) const
    {
        std::vector<Vec2i> found;
        for (auto [cell, x, y] : *this)
            if (std::invoke(condition, cell)) found.push_back({x, y});
        return found;
    }
    int NumMines() const { return int(Where(&Cell::IsMine).size()); }
    int NumFlags() const { return int(Where(&Cell::flagged).size()); }
    int NumLeftToClear() const;
    std::vector<Vec2i> WrongFlags() const;
    bool IsSound() const;  // every square is in its place, and shows the number of its mines

    // Mines that need no guess from this square on, and none around it.
    void Generate(int mineCount, Vec2i firstDig);
    void Open(Vec2i at);  // reveals one square and removes its flag
    // Opens what lies around those of the squares that are empty, and returns what it opened.
    std::vector<Vec2i> OpenAround(const std::vector<Vec2i>& squares);
    int FinishFloods();  // returns by how many rings they still spread
    // What a chord on this square would dig: nothing, unless it has as many flags around it as its number.
    std::vector<Vec2i> SquaresToChord(Vec2i at) const;
    // Takes back a wrong flag if there is one; otherwise the solver's move.
    std::optional<Hint> FindHint(Vec2i firstDig, Random& random) const;

private:
    void ApplyNodes(const std::vector<Node>& nodes);
    void GenerateNumbers();
    int CountMines(Vec2i around) const;
    bool CanChord(Vec2i at) const;
    std::optional<Turn> CalculateHint(Vec2i firstDig) const;
    std::vector<Node> GetNodesFromBoard() const;
};

}  // namespace lumidor::minesweeper
