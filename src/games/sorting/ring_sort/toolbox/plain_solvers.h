// Two plain forms of the A* search, written for clarity instead of speed, and the layered search for bolts.
// The hints don't use them; the tests compare against them. They take up to eight nuts on a bolt.
#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <vector>

#include "games/sorting/shared/solvers/layered_solver.h"

namespace lumidor::ring_sort {

// A bolt as text, a letter for each nut from the bottom up.
class LetterBolt {
public:
    int Count() const { return int(letters_.size()); }
    int GetColor(int position) const;
    void Add(int color);
    void RemoveLast() { letters_.pop_back(); }
    friend auto operator<=>(const LetterBolt&, const LetterBolt&) = default;

private:
    std::string letters_;
};

// A bolt as eight slots of four bits, the bottom nut in the lowest.
class WordBolt {
public:
    int Count() const { return int(std::bit_width(word_) + 3) / 4; }
    int GetColor(int position) const { return int(word_ >> 4 * position & 0xF) - 1; }
    void Add(int color) { word_ |= std::uint32_t(color + 1) << 4 * Count(); }
    void RemoveLast() { word_ &= ~(0xFu << 4 * (Count() - 1)); }
    friend auto operator<=>(WordBolt, WordBolt) = default;

private:
    std::uint32_t word_ = 0;
};

// Knows no partly locked bolt and can't be stopped.
template<class Bolt>
class PlainSolver {
public:
    using Bolts = std::vector<Bolt>;

    // All bolts empty. Throws std::invalid_argument for a capacity above 8.
    PlainSolver(int filledBottles, int emptyBottles, int bottleHeight);
    // Deals one colour for each filled bolt, shuffled.
    void RandomState(int seed);
    sorting::SolutionInf Solve2() const;

    Bolts state;

private:
    int ComputeH(const Bolts& bolts) const;
    bool TryMove(Bolts& bolts, int from, int to) const;

    int _filledBottles, _bottleHeight;
};

using SolverNew = PlainSolver<LetterBolt>;
using SolverNew2 = PlainSolver<WordBolt>;

using sorting::Solver, sorting::SolverP;  // for four nuts on a bolt
using SolverP2 = sorting::SortedSolver<sorting::StateP2_32Bit>;

}  // namespace lumidor::ring_sort
