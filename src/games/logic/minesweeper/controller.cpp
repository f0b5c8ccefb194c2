/*
 * Starts, resumes and restarts rounds, and keeps the statistics and the saved state up to date.
 * Starting, restarting and changing the difficulty all lead to NewGame, where gameIsFinished
 * decides between a new board and the saved one. State() belongs to the current difficulty, so
 * what is to be saved or counted for the old one must be done before LoadDifficulty switches.
 * OnFrame watches for that switch and, less often, for a win.
 */
#include "games/logic/minesweeper/controller.h"

#include "foundation/log/enforce.h"
#include "gameframework/statistics/statistics.h"
#include "games/logic/minesweeper/board_view.h"
#include "models/ab_settings.h"
#include "models/debug_options.h"
#include "platform/draw/text.h"
#include "ui/toast_hint.h"

namespace lumidor::minesweeper {
namespace {

constexpr double secondsBetweenChecks = 0.2;
constexpr float secondsOfNoTapsAfterToast = 1.1f;

}  // namespace

// --- start ------------------------------------------------------------------------------------------

void Minesweeper::OnStart()
{
    PrefixedLogWithTimer log("Minesweeper.OnStart");
    LevelControllerExt::OnStart();
    ToastHint::waitBeforeSetNotShowing = secondsOfNoTapsAfterToast;
    InitAbSettings(Variants::experiments);
    variants_ = Variants(abSettings()->Values());
    ActivateRestartButton();
    // Has to exist before the save callback and LoadDifficulty, which both reach through it.
    stateForDiff_.emplace("minesweeper", difficultySetting,
                          [](Difficulty difficulty) { return StateForDiff(GetSettings(difficulty)); });
    KeepSavedBy([this] {
        // Taking the time also resets the timer, so no stretch is counted twice: a save after 5
        // seconds and another 2 seconds later add up to 7.
        State().timeSoFarOnThisPuzzleMs += puzzleTimer_.GetMsAndReset();
        stateForDiff_->SaveState();
    });
    LoadDifficulty();
    DebugOptions::CreateCategory("Minesweeper");
    BaseStatistics::AddDebugOptionsCategory().Add(State());
}

void Minesweeper::LoadDifficulty()
{
    settings_ = &GetSettings(difficultySetting);
    // Comes before the size check, as BoardState() reads the state of whichever difficulty is
    // current.
    stateForDiff_->UpdateDifficulty(difficultySetting);
    bool fits = BoardState().width == settings().width && BoardState().height == settings().height;
    // A board of another size cannot be resumed. Marking it finished makes NewGame start a new
    // one.
    if (!Enforce::True(fits,
                       "boardState null or minesweeper board size mismatch - we must have loaded very old "
                       "pre-release state, or changed the board sizes!? Will reset game!"))
        State().gameIsFinished = true;
    NewGame();
}

void Minesweeper::Restart()
{
    // Giving up a round that has begun counts as a failure; one that is finished or has no moves
    // does not. This must be asked before the next line sets the flag.
    if (!State().gameIsFinished && GameHasDoneSomething()) UpdateStats(false);
    State().gameIsFinished = true;
    NewGame();
}

void Minesweeper::NewGame()
{
    mineCount_ = settings().mineCount;
    gameover_ = false;
    cellToChordPos_.reset();
    SetFlagging(false);
    // Builds the squares that Redraw fills below, so it has to come first.
    board->Reset(settings().width, settings().height, settings().tilemapScale);
    if (State().gameIsFinished)
        InitNewBoard();
    else
        ResumeBoard();
    Redraw();
    UpdateHintButton();
}

void Minesweeper::InitNewBoard(const std::vector<Vec2i>& flags)
{
    State().StartBoard(settings());
    for (Vec2i at : flags) BoardState().Get(at).flagged = true;
    // Reset before saving, because a save adds the timer's time to the new board's total.
    puzzleTimer_.Reset();
    Save();
}

void Minesweeper::ResumeBoard()
{
    PrefixedLog log("NewGame()");
    int found = BoardState().NumMines(), moveN = State().moveN;
    // Before the first dig there are no mines, and only the player's flags are worth keeping.
    if (found == 0 && moveN == 0) return InitNewBoard(BoardState().Where(&Cell::flagged));
    // moveN is not 0 here: digging had begun, yet the board has no mines, so it is replaced
    // without keeping flags.
    if (found == 0) {
        log.Error(
            Format("Not only is mineCount mismatching, but it's 0, and moveN>0!?!? - expected:{0}, "
                   "moveN:{1} - Will regenerate the board.",
                   mineCount_, moveN));
        return InitNewBoard();
    }
    if (found != mineCount_) {
        puzzleTimer_.Reset();
        log.Error(
            Format("mineCount mismatch - should only happen if loading a game after we changed the number of "
                   "mines for a difficulty to be different from when the game was saved, or if moveN==0 and "
                   "thus nothing was generated (but then we should have 0 actualMineCount, but we have {0} "
                   "(vs expected {1})) (moveN:{2}).",
                   found, mineCount_, moveN));
        // The saved board keeps its own number of mines, and the counter must follow it. With 12
        // mines on the board, 10 in the settings and 3 flags, it shows 9, not 7.
        mineCount_ = found;
    }
    BoardState().FinishFloods();  // the app may have been killed in the middle of one
    if (moveN > 0) OnDidLoad();
}

// --- what is shown ----------------------------------------------------------------------------------

void Minesweeper::OnFrame()
{
    if (CheckForDifficultyChange()) {
        // The state is still that of the old difficulty here, so its round is saved before the new
        // one is loaded.
        Save();
        EndRound();
        LoadDifficulty();
    }
    // At most five checks a second. The timer runs on while the app holds the game, so a check
    // that is due follows as soon as it lets go.
    if (needToCheckThingsTimer_.Seconds() < secondsBetweenChecks || IsHeldByApp()) return;
    needToCheckThingsTimer_.Reset();
    CheckWinCondition();
    CheckForNeedToUnflagToast();
}

void Minesweeper::Redraw()
{
    board->Apply(BoardState());
    UpdateMinesRemainingText();
}

void Minesweeper::UpdateMinesRemainingText()
{
    // Stays at 0 when there are more flags than mines: 10 mines and 12 flags would give -2.
    minesRemainingText->Set(std::to_string(std::max(mineCount_ - BoardState().NumFlags(), 0)));
}

// --- statistics and reports -------------------------------------------------------------------------

void Minesweeper::UpdateStats(bool succeeded)
{
    State().AddResult(succeeded);
    ReportStats();
}

void Minesweeper::UndoStatsFail()
{
    // Takes back one counted failure, but never below 0, and reports again because the percentage
    // depends on it.
    if (Enforce::GreaterThan(State().totalFails, 0)) --State().totalFails;
    ReportStats();
}

void Minesweeper::ReportStats()
{
    ReportStatistics({{"Minefields cleared", State().totalSuccesses},
                      {"Percentage success", State().PercentSuccessStr()}});
}

void Minesweeper::FillTrackingInf(Json& inf)
{
    // The state is created in OnStart; until then there is nothing to fill in.
    if (!stateForDiff_) return;
    // Includes the time since the last save, turned from milliseconds into seconds: 90500 becomes
    // 90.5.
    inf.Set("play_time_total", float(TimeSoFarOnThisPuzzle()) / 1000);
    inf.Set("num_hints_used", State().hintsUsed);
    inf.Set("extra_lifes_used", State().extraLifesUsed);
}

// The rows go from the bottom to the top, as the squares are numbered.
std::string Minesweeper::DescribeState()
{
    return Format("to clear {0}, flags {1}, cleared {2}, failed {3}\n{4}", BoardState().NumLeftToClear(),
                  BoardState().NumFlags(), State().totalSuccesses, State().totalFails, State().DumpState());
}

}  // namespace lumidor::minesweeper
