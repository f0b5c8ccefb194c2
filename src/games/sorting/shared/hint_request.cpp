/*
 * Runs the main search in the background and checks once a frame whether it is decided, adding a
 * random walk if the main one is slow or ends undecided. Answer is meant to be read after that
 * wait.
 */
#include "games/sorting/shared/hint_request.h"

#include "foundation/log/timed_log.h"
#include "foundation/text/format.h"

namespace lumidor::sorting {
namespace {

constexpr int indicatorAfterMs = 400, randomWalkAfterMs = 1500, reportAfterMs = 3000, reportEveryMs = 2000;

}  // namespace

void HintRequest::Start(Task& task, std::function<FullSolutionInf()> search)
{
    task.hasStarted = true;
    // Refers to a member of this request, which holds because the destructor drops the jobs.
    auto done = [&task](FullSolutionInf solution) {
        task.solution = std::move(solution);
        task.hasEnded = true;
    };
    // A failed search only counts as ended, so the wait can't hang on it.
    Jobs::Run(*this, std::move(search), done, [&task] { task.hasEnded = true; });
}

bool HintRequest::IsDecided() const
{
    // A complete main search decides even without a move; a random walk needs one.
    if (randomWalk_.HasMove() || (main_.solution && !main_.solution->wasCutShort)) return true;
    return main_.hasEnded && (randomWalk_.hasEnded || !searches_.randomWalk);
}

Routine HintRequest::GetSolutionAsync(PowerButton& hintButton, const char* logPrefix)
{
    PrefixedLogWithTimer log(logPrefix, {.limitForError = 3000, .limitForWarning = 1000});
    Start(main_, searches_.main);
    for (int reports = 0; !IsDecided();) {
        if (searches_.randomWalk && !randomWalk_.hasStarted &&
            (main_.hasEnded || log.Ms() > randomWalkAfterMs))
            Start(randomWalk_, searches_.randomWalk);
        // Reports after 3, 5, 7 seconds and so on.
        if (log.Ms() > reportAfterMs + reports * reportEveryMs)
            log.Error(Format("Waited for solver ({0}) for {1} already...", ++reports, log.Ms()));
        if (log.Ms() > indicatorAfterMs && !std::exchange(showedIndicator_, true))
            hintButton.SetProcessing(true);
        co_await NextFrame();
    }
}

std::optional<FullSolutionInf> HintRequest::Answer() const
{
    // A move from the main search goes before one from the walk.
    return main_.HasMove() || !randomWalk_.solution ? main_.solution : randomWalk_.solution;
}

}  // namespace lumidor::sorting
