// Ways to clear a board that the tests try on a few boards and the benchmarks on many.
#pragma once
#include <algorithm>

#include "games/logic/minesweeper/minefield.h"

namespace lumidor::minesweeper {

// A board after its first dig, with the place of that dig, which FindHint takes as well.
struct DugField {
    Minefield field;
    Vec2i first;
};

// The order matters: Generate needs the first dig to place the mines around it, Open digs there,
// and FinishFloods spreads from it to the end.
inline DugField DugAtRandom(int width, int height, int mines, Random& random)
{
    auto field = Minefield::Covered(width, height);
    Vec2i first{random.Int(0, width), random.Int(0, height)};
    field.Generate(mines, first);
    field.Open(first);
    field.FinishFloods();
    return {field, first};
}

// Follows hints until no safe square is covered. It fails as soon as there is no hint, or when one
// flags a safe square or digs a mine. The board is passed by value, so the caller's stays as it
// was and can be tried again.
inline bool IsClearedByHints(Minefield field, Vec2i firstDig, Random& random)
{
    while (field.NumLeftToClear() > 0) {
        auto hint = field.FindHint(firstDig, random);
        if (!hint || field.Get(hint->position).IsMine() != (hint->operation == NodeOperation::Flag))
            return false;
        if (hint->operation == NodeOperation::Flag)
            field.Get(hint->position).flagged = true;
        else
            field.Open(hint->position);
        field.FinishFloods();
    }
    return true;
}

// A second solver, without linear algebra: a square is safe when no layout of mines that fits the numbers and
// their total has a mine there. It reads only what the player sees.
class LayoutSolver {
public:
    explicit LayoutSolver(Minefield field)
        : field_(std::move(field)), total_(field_.NumMines()), guess_(field_.width, field_.height)
    {}

    // Opens all squares proved safe in one round, then floods, since the new numbers may prove
    // more. A round without a safe square means that a guess would be needed.
    bool Clears()
    {
        while (field_.NumLeftToClear() > 0) {
            auto safe = SafeSquares();
            if (safe.empty()) return false;
            for (Vec2i at : safe) field_.Open(at);
            field_.FinishFloods();
        }
        return true;
    }

private:
    // Open marks a square that has no guess yet, so it may still turn out either way. Inner
    // squares keep it throughout.
    enum Guess { Open, Free, Mine };

    // Splits the covered squares into the border, which touches a number, and the inner rest. Only
    // the border has to be tried square by square. Flags are ignored, so a wrong one can't mislead
    // the proof.
    std::vector<Vec2i> SafeSquares()
    {
        border_.clear();
        inner_.clear();
        for (Vec2i at : field_.Where([](auto& cell) { return !cell.revealed; })) {
            bool isSeen = false;
            for (auto neighbour : field_.AllNeighbours(at)) isSeen |= neighbour.cell.revealed;
            (isSeen ? border_ : inner_).push_back(at);
        }
        canBeMine_ = Grid2D<bool>(field_.width, field_.height);
        Try(0, 0);
        return field_.Where([this](auto& cell) { return !cell.revealed && !canBeMine_.Get(cell.position); });
    }
    // Tries both values for one border square after another and follows only those that still fit.
    // A complete layout marks the squares where it has a mine; whatever no layout marks is safe.
    void Try(int next, int mines)
    {
        if (mines > total_) return;
        if (next == std::ssize(border_)) {
            // The mines left over must find room inside. With 3 in total, 1 on the border and 1
            // inner square, 2 are left for one place, so the layout is impossible.
            if (total_ - mines > std::ssize(inner_)) return;
            for (Vec2i at : border_) canBeMine_.Get(at) |= guess_.Get(at) == Mine;
            // Inner squares are all alike: if a single mine is left over, it may be in any of
            // them.
            for (Vec2i at : inner_) canBeMine_.Get(at) |= mines < total_;
            return;
        }
        for (Guess guess : {Free, Mine}) {
            guess_.Set(border_[next], guess);
            if (FitsNumbersAround(border_[next])) Try(next + 1, mines + (guess == Mine));
        }
        // Takes the guess back, so that the caller's next try doesn't count it as decided.
        guess_.Set(border_[next], Open);
    }
    bool FitsNumbersAround(Vec2i at) const
    {
        for (auto [number, x, y] : field_.AllNeighbours(at)) {
            if (!number.revealed) continue;
            int count[3] = {};
            for (auto around : field_.AllNeighbours({x, y}))
                count[guess_.Get(around.x, around.y)] += !around.cell.revealed;
            // A number fits while its mines aren't too many and the open squares could still
            // supply the rest. A 2 with one mine and one open square fits; with no mine and one
            // open square it doesn't.
            if (count[Mine] > number.number || count[Mine] + count[Open] < number.number) return false;
        }
        return true;
    }

    // The total and the grid of guesses are initialised from this member, so it must stay declared
    // before them.
    Minefield field_;
    int total_;
    Grid2D<Guess> guess_;
    Grid2D<bool> canBeMine_;
    std::vector<Vec2i> border_, inner_;
};

}  // namespace lumidor::minesweeper
