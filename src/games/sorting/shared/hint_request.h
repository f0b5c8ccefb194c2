// One request for a hint: a search in the background, and a second kind beside it when that takes too long.
#pragma once
#include <functional>
#include <optional>

#include "gameframework/widgets/power_button.h"
#include "games/sorting/shared/solvers/solution_inf.h"
#include "platform/base/jobs.h"

namespace lumidor::sorting {

// Each works on its own copy of the board.
struct HintSearches {
    std::function<FullSolutionInf()> main;
    std::function<FullSolutionInf()> randomWalk;  // may be absent
};

// Destroying it stops its searches and drops their answers.
class HintRequest : public Tracked {
public:
    explicit HintRequest(HintSearches searches) : searches_(std::move(searches)) {}
    ~HintRequest() override { Jobs::DropOf(*this); }

    // Ends when there is an answer or can't be one. From 0.4 s on the button shows that it is working.
    Routine GetSolutionAsync(PowerButton& hintButton, const char* logPrefix = "GetSolutionAsync #SOLVER");
    // Without a move where the position has no solution; none when the searches failed.
    std::optional<FullSolutionInf> Answer() const;
    bool ShowedIndicator() const { return showedIndicator_; }  // the caller switches it off

private:
    struct Task {
        bool hasStarted = false, hasEnded = false;
        std::optional<FullSolutionInf> solution;

        bool HasMove() const { return solution && solution->HasSolution(); }
    };

    void Start(Task& task, std::function<FullSolutionInf()> search);
    bool IsDecided() const;

    HintSearches searches_;
    Task main_, randomWalk_;
    bool showedIndicator_ = false;
};

}  // namespace lumidor::sorting
