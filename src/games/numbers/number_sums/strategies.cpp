/*
 * Solves a grid by deduction alone and rates how hard that was. `Puzzle` holds each cell twice, in
 * its row and in its column, and `Set` keeps the two alike, so a line rule needs to look at one
 * line. `NextDeduction` tries the rules of the table and then the search over rectangles; it
 * changes nothing, so the caller must `Set` the result before asking again. `SolvedLevel` repeats
 * this until all cells are decided, and gives up when no rule applies.
 */
#include "games/numbers/number_sums/strategies.h"

namespace lumidor::number_sums {
namespace {

using enum State;
using Line = PuzzleLine;
constexpr int none = -1;

State Other(State state)
{
    return state == IN ? OUT : IN;
}

int Sum(const Line& line, State state)
{
    int sum = 0;
    for (int i = 0; i < line.size; ++i)
        if (line.states[i] == state) sum += line.values[i];
    return sum;
}

// What the open digits still have to add up to. In the row 7 8 7 6 with target 22 and nothing
// decided this is 22, and `Surplus` is 28 - 22 = 6.
int Missing(const Line& line)
{
    return line.target - Sum(line, IN);
}

int Surplus(const Line& line)
{
    return Sum(line, NOT_SOLVED) - Missing(line);
}

int FirstOpenAbove(const Line& line, int value)
{
    for (int i = 0; i < line.size; ++i)
        if (line.states[i] == NOT_SOLVED && line.values[i] > value) return i;
    return none;
}

int OnlyOpenOdd(const Line& line)
{
    int found = none;
    for (int i = 0; i < line.size; ++i) {
        if (line.states[i] != NOT_SOLVED || line.values[i] % 2 == 0) continue;
        if (found != none) return none;
        found = i;
    }
    return found;
}

Line With(Line line, int index, State state)
{
    line.states[index] = state;
    return line;
}

// Tries the state on the open digits in turn and asks whether the line can still be completed.
// With 5 5 3 open and 10 missing, the 3 can't count: 7 would remain, and the fives give 0, 5 or
// 10.
int FirstThatCannotBe(const Line& line, State state)
{
    for (int i = 0; i < line.size; ++i)
        if (line.states[i] == NOT_SOLVED && !With(line, i, state).IsConsistent()) return i;
    return none;
}

// Each of these returns the index of the digit that it decides, or `none`.

int FindCompleteRowOrColumnStrategy(const Line& line)
{
    return Surplus(line) == 0 ? FirstOpenAbove(line, 0) : none;
}

int FindTargetZeroStrategy(const Line& line)
{
    return line.target == 0 ? FirstOpenAbove(line, 0) : none;
}

int RemoveBigEntryStrategy(const Line& line)
{
    return FirstOpenAbove(line, Missing(line));
}

// A single open odd digit settles the parity of the sum: with 3 4 6 open, a missing 7 needs the 3,
// while a missing 10 rules it out by the next rule.
int FixOddEntryStrategy(const Line& line)
{
    return Missing(line) % 2 == 1 ? OnlyOpenOdd(line) : none;
}

int RemoveOddEntryStrategy(const Line& line)
{
    return Missing(line) % 2 == 0 ? OnlyOpenOdd(line) : none;
}

int FixBigEntryStrategy(const Line& line)
{
    // Without such a digit the others fall short: 7 8 7 6 with target 22 has a surplus of 6, and
    // leaving out a 7 gives just 21.
    return FirstOpenAbove(line, Surplus(line));
}

int FindImpossibleEntryStrategy(const Line& line)
{
    return FirstThatCannotBe(line, IN);
}

int FindNecessaryEntryStrategy(const Line& line)
{
    return FirstThatCannotBe(line, OUT);
}

struct LineRule {
    Strategy strategy;
    State gives;
    int (*find)(const Line&);
};

// In the order in which they are tried.
constexpr LineRule lineRules[] = {
    {COMPLETE_ROW, IN, FindCompleteRowOrColumnStrategy},
    {TARGET_ZERO, OUT, FindTargetZeroStrategy},
    {REMOVE_BIG, OUT, RemoveBigEntryStrategy},
    {FIX_ODD, IN, FixOddEntryStrategy},
    {REMOVE_ODD, OUT, RemoveOddEntryStrategy},
    {FIX_BIG, IN, FixBigEntryStrategy},
    {IMPOSSIBLE_ENTRY, OUT, FindImpossibleEntryStrategy},
    {NECESSARY_ENTRY, IN, FindNecessaryEntryStrategy},
};

// Whether giving one cell of the line a state forces another one into a state.
bool Forces(const Line& line, int given, State givenState, int forced, State forcedState)
{
    Line trial = With(line, given, givenState);
    // The opposite state must fail while the given one alone still works; otherwise a line that is
    // already broken would seem to force anything.
    return !With(trial, forced, Other(forcedState)).IsConsistent() && trial.IsConsistent();
}

void Rate(NumberSumsLevel& level, const Deduction& step)
{
    constexpr float efforts[] = {0, 0, 0.05f, 0.6f, 0.6f, 0.3f, 1, 1.2f, 2};  // by strategy
    level.diffPart2 += efforts[step.strategy];
    if (step.state == OUT) ++level.removeSteps;
    level.strategies |= 1 << step.strategy;
}

}  // namespace

bool PuzzleLine::IsConsistent() const
{
    __uint128_t span = 1;  // bit t: the open digits have a subset of sum t
    int missing = target;
    for (int i = 0; i < size; ++i) {
        // An open digit may be left out or added: 3 and 5 turn the sums {0} into {0, 3} and then
        // {0, 3, 5, 8}.
        if (states[i] == NOT_SOLVED) span |= span << values[i];
        if (states[i] == IN) missing -= values[i];
    }
    // The range is tested first, since shifting by a negative count or by 128 and more is
    // undefined.
    return missing >= 0 && missing < 128 && (span >> missing & 1);
}

Puzzle::Puzzle(const NumberSumsLevel& level) : size_(level.n_rows)
{
    for (int i = 0; i < size_; ++i) {
        rows_[i].size = columns_[i].size = size_;
        rows_[i].target = level.row_targets[i];
        columns_[i].target = level.col_targets[i];
        for (int j = 0; j < size_; ++j) {
            rows_[i].values[j] = columns_[j].values[i] = level.grid[i][j];
            Set(i, j, NOT_SOLVED);
        }
    }
}

std::optional<Deduction> Puzzle::NextDeduction() const
{
    // A rule is tried on the whole grid before the next one, so a harder rule is used just when
    // the simpler ones find nothing anywhere.
    for (auto& rule : lineRules) {
        for (int row = 0; row < size_; ++row)
            if (int column = rule.find(rows_[row]); column != none)
                return Deduction{rule.strategy, row, column, rule.gives, true};
        for (int column = 0; column < size_; ++column)
            if (int row = rule.find(columns_[column]); row != none)
                return Deduction{rule.strategy, row, column, rule.gives, false};
    }
    return FindImpossibleSquareStrategy();
}

// A state of one corner of a rectangle forces the two next to it, and those disagree about the fourth.
std::optional<Deduction> Puzzle::FindImpossibleSquareStrategy() const
{
    auto isOpen = [this](int row, int column) { return rows_[row].states[column] == NOT_SOLVED; };
    auto impossibleState = [this](int i0, int i1, int j0, int j1) {
        for (State s0 : {IN, OUT}) {
            for (State s1 : {IN, OUT}) {
                // Both neighbours have to be forced into the same state s1. If row i1 then wants
                // the fourth corner in and column j1 wants it out, or the reverse, s0 is refuted.
                if (!Forces(rows_[i0], j0, s0, j1, s1) || !Forces(columns_[j0], i0, s0, i1, s1)) continue;
                for (State s2 : {IN, OUT})
                    if (Forces(rows_[i1], j0, s1, j1, s2) && Forces(columns_[j1], i0, s1, i1, Other(s2)))
                        return s0;
            }
        }
        return NOT_SOLVED;
    };
    for (int i0 = 0; i0 < size_; ++i0) {
        // Starts from 0 and not from i0 + 1, because the corners play different parts and any of
        // the four may be the refuted one.
        for (int i1 = 0; i1 < size_; ++i1) {
            for (int j0 = 0; j0 < size_; ++j0) {
                if (i1 == i0 || !isOpen(i0, j0) || !isOpen(i1, j0)) continue;
                for (int j1 = 0; j1 < size_; ++j1) {
                    if (j1 == j0 || !isOpen(i0, j1) || !isOpen(i1, j1)) continue;
                    if (State state = impossibleState(i0, i1, j0, j1); state != NOT_SOLVED)
                        return Deduction{IMPOSSIBLE_SQUARE, i0, j0, Other(state), false};
                }
            }
        }
    }
    return {};
}

const char* ShortName(Strategy strategy)
{
    constexpr const char* names[] = {"CompleteRow",     "TargetZero",     "RemoveBig",
                                     "RemoveOdd",       "FixOdd",         "FixBig",
                                     "ImpossibleEntry", "NecessaryEntry", "ImpossibleSquare"};
    return names[strategy];
}

std::optional<NumberSumsLevel> SolvedLevel(int side, int seed)
{
    auto level = NumberSumsLevel::GetRandomPuzzle(side, side, 1, 9, seed);
    Puzzle puzzle(level);
    for (int numSolved = 0; numSolved < side * side; ++numSolved) {
        auto step = puzzle.NextDeduction();
        if (!step) return {};
        puzzle.Set(step->row, step->column, step->state);
        level.solution[step->row][step->column] = step->state;
        Rate(level, *step);
        // True while all steps so far were removals: for OUT, OUT, IN, OUT `removeSteps` runs 1,
        // 2, 2, 3 against 1, 2, 3, 4, so `removeBeg` ends at 2.
        if (level.removeSteps == numSolved + 1) ++level.removeBeg;
    }
    level.diffPart1 = float(side);
    for (int row = 0; row < side; ++row) level.diffPart3 += level.row_targets[row] / 100.f;
    level.difficulty = level.diffPart1 + level.diffPart2 + level.diffPart3;
    return level;
}

}  // namespace lumidor::number_sums
