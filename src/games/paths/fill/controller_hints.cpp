// A hint removes the moves that leave the solution, and adds the solution's next few cells.
#include "foundation/log/timed_log.h"
#include "gameframework/widgets/power_button.h"
#include "games/paths/fill/controller.h"
#include "games/paths/fill/solver.h"
#include "platform/base/jobs.h"

namespace lumidor::fill {
namespace {

constexpr double secondsPerMove = 0.2, pauseAfterUndoing = 0.12;
constexpr double showProcessingAfter = 0.4, giveUpAfter = 3;

}  // namespace

void FillController::GiveHint(PowerUpUse::Consume onGaveHint)
{
    StartRoutine(GiveHintRoutine(std::move(onGaveHint)));
}

Routine FillController::GiveHintRoutine(PowerUpUse::Consume onGaveHint)
{
    Block(GivingHint);
    auto& round = CurrentRound();
    if (round.level.solution.empty()) co_await FindSolutionCo();
    if (round.level.solution.empty()) {
        Log::Error("Don't have any solution, so can't give a hint!?");
        Unblock(GivingHint);
        co_return;
    }
    if (round.line.empty()) round.line = {round.level.startSq};
    co_await TakeBackWrongMovesCo();

    // Moves of an earlier hint are restored for free.
    bool isNew = !round.LacksHintedMoves();
    if (isNew) {
        int lastHinted = round.hintedUpToMove;
        round.GrantMoves(variants().MovesPerHint());
        ShowHintedMoves(lastHinted + 1);  // the player's own moves before the new ones stay from now on, too
        ++state_.hintsUsed;
        onGaveHint();
    }
    co_await LayHintedMovesCo(isNew);
    Unblock(GivingHint);
    OnLinesChanged();
}

// For the set that is stored without solutions. The one that is found stays with the saved level.
Routine FillController::FindSolutionCo()
{
    PrefixedLogWithTimer log("GiveHintRoutine()");
    auto solve = [level = CurrentLevel().CloneFillLevel()] { return FindSolution(level); };
    auto keep = [this](Path solution) { CurrentRound().level.solution = std::move(solution); };
    Jobs::Id job = Jobs::Run(*this, solve, keep);
    auto hasEnded = [job] { return !Jobs::IsRunning(job); };

    co_await Until(hasEnded, showProcessingAfter);
    if (!hasEnded()) {
        hintButton->SetProcessing(true);
        co_await Until(hasEnded, giveUpAfter);
        hintButton->SetProcessing(false);
    }
    if (!hasEnded()) {
        log.Error(Format("Waited for solver (1) for {0} already...", log.Ms()));
        Jobs::Drop(job);
    }
    log.CheckElapsedTime("AsyncSolvingDone");
}

Routine FillController::TakeBackWrongMovesCo()
{
    Path& line = CurrentRound().line;
    int wrong = int(line.size()) - CurrentRound().NumRight();
    if (wrong == 0) co_return;
    float secondsPerCell = variants().SecondsPerUndoneCell(wrong);
    for (int i = 0; i < wrong; ++i) {
        line.pop_back();
        UpdateLine();
        co_await Seconds(secondsPerCell);
    }
    co_await Seconds(pauseAfterUndoing);
}

// The round gets all moves at once, so that a game saved meanwhile has what was paid for.
Routine FillController::LayHintedMovesCo(bool withNotes)
{
    auto& round = CurrentRound();
    Path shown = round.line;
    round.LayHintedMoves();
    while (shown.size() < round.line.size()) {
        shown.push_back(round.line[shown.size()]);
        if (withNotes) notes_.PlayNote(int(shown.size()) - 1);
        grid->UpdateLine(shown);
        grid->GetTile(shown.back()).ShowWinEffect();
        co_await Seconds(secondsPerMove);
    }
}

}  // namespace lumidor::fill
