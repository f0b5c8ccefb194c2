// The nine rules by which hints reason. They see what the player sees, never the stored solution.
#pragma once
#include <optional>

#include "games/numbers/number_sums/level.h"

namespace lumidor::number_sums {

// A row or a column.
struct PuzzleLine {
    int size = 0, target = 0;
    std::uint8_t values[maxSide]{};
    State states[maxSide]{};

    bool IsConsistent() const;  // some of the open digits make up what is missing
};

struct Deduction {
    Strategy strategy;
    int row, column;
    State state;
    bool isForRow;
};

class Puzzle {
public:
    explicit Puzzle(const NumberSumsLevel& level);  // with every digit open

    void Set(int row, int column, State state)
    {
        rows_[row].states[column] = columns_[column].states[row] = state;
    }
    // By the simplest rule that finds one; rows before columns, low indices first.
    std::optional<Deduction> NextDeduction() const;

private:
    std::optional<Deduction> FindImpossibleSquareStrategy() const;

    int size_;
    PuzzleLine rows_[maxSide], columns_[maxSide];
};

const char* ShortName(Strategy strategy);

// The level of this seed with its solution and rating, if the rules can solve it.
std::optional<NumberSumsLevel> SolvedLevel(int side, int seed);

}  // namespace lumidor::number_sums
