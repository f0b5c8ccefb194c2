// What a solver answers.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace lumidor::sorting {

struct MoveInf {
    int from = 0, to = 0;

    friend bool operator==(const MoveInf&, const MoveInf&) = default;
    std::string ToString() const;
};

struct FullSolutionInf;

// The length of a solution and its first move. A depth counts positions, the start included: moves + 1.
struct SolutionInf {
    static constexpr std::int16_t noSolution = 30000;

    std::int16_t solutionMinDepth = noSolution;
    std::int8_t bestFirstMoveFrom = -1, bestFirstMoveTo = -1;

    SolutionInf() = default;
    SolutionInf(int minDepth, int from, int to)
        : solutionMinDepth(std::int16_t(minDepth)),
          bestFirstMoveFrom(std::int8_t(from)),
          bestFirstMoveTo(std::int8_t(to))
    {}

    bool HasSolution() const { return bestFirstMoveFrom != -1; }
    FullSolutionInf ToFullSolutionInf(bool isStoredSolution = false) const;
    std::string ToString() const;
};
static_assert(sizeof(SolutionInf) == 4);

// The length of a solution and as many of its moves as are known.
struct FullSolutionInf {
    int solutionMinDepth = SolutionInf::noSolution;
    std::vector<MoveInf> moves;
    bool isRememberedSolution = false;  // the rest of what an earlier hint found
    bool isStoredSolution = false;      // the first move that comes with the level
    int moveIndex = -1;                 // how many moves had been made when it was found
    bool wasCutShort = false;  // the search reached its limit, so there may be a solution all the same

    friend bool operator==(const FullSolutionInf&, const FullSolutionInf&) = default;
    bool HasSolution() const { return !moves.empty(); }
    int BestFirstMoveFrom() const;
    int BestFirstMoveTo() const;
    SolutionInf ToSolutionInf() const;
    std::string ToString() const;
};

}  // namespace lumidor::sorting
