/*
 * Connects the round, the views and the game framework. Each action checks that taps are allowed,
 * changes round_, redraws everything through Refresh, plays its effects and saves. A right digit
 * may end in a win, a wrong one in the offer of another life, and both set gameIsFinished_ and
 * count the result at once. Hints, effects and the win animation go on over several frames, so the
 * order in which they lock taps, redraw and save matters.
 */
#include "games/logic/sudoku/controller.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/time/timers.h"
#include "framework/haptic.h"
#include "gameframework/statistics/statistics.h"
#include "gameframework/widgets/lives_view.h"
#include "gameframework/widgets/power_button.h"
#include "games/logic/sudoku/board_view.h"
#include "games/logic/sudoku/buttons.h"
#include "games/logic/sudoku/keypad.h"
#include "games/logic/sudoku/puzzle_list.h"
#include "games/logic/sudoku/saved_game.h"
#include "games/logic/sudoku/win_animation.h"
#include "models/debug_options.h"
#include "models/experiment.h"
#include "models/minigame_settings.h"
#include "platform/base/random.h"
#include "platform/input/touch.h"
#include "ui/localized_text.h"

namespace lumidor::sudoku {
namespace {

enum AbIndexes { HelpWithNotes };
const ExperimentSet experiments{NumberExperiment(HelpWithNotes, 2)};

constexpr Round::Range extraGivenEasy{14, 18}, extraGivenMedium{2, 4}, extraGivenHard{0, 0};
constexpr float delayHint = 0.25f;  // from the effect to the digit
constexpr double wrongActionTrippleHapticsInterval = 0.2;
constexpr std::int64_t slowDeal = 1000;  // ms

constexpr const char *setValueSound = "right", *setWrongValueSound = "error", *setNotesSound = "note";
constexpr const char *animationSound = "line", *loseSound = "lose", *winSound = "win";
constexpr const char* buttonSound = "switch_on";

}  // namespace

// --- start and end ----------------------------------------------------------------------------------

void SudokuController::OnStart()
{
    LevelControllerExt::OnStart();
    auto& settings = MinigameSettings::Instance();
    InitAbSettings(experiments);
    abSettings()->OverrideValue(HelpWithNotes, settings.SudokuHelpWithNotesAbValue());
    helpWithNotes_ = settings.SudokuNotesAssistance;
    difficultyText->Set(ToCamelCaseString(difficultySetting));
    ActivateRestartButton();
    gameView()->PlaceUIScoreAtTop();
    gameView()->PlaceUIExitAtTop();
    ShowBannerAd();

    // The round is written and read as text under a key of its own for each difficulty, so one
    // difficulty doesn't overwrite another. The callbacks refer to members, so they see the round
    // as it is when they're called.
    bool resumed = KeepSaved({
        .key = Format("sudoku_{0}", difficultySetting),
        .write = [this] { return SerializeState(round_); },
        .read = [this](auto& text) { round_ = DeserializeState(text); },
        .isOver = [this] { return gameIsFinished_; },
        .extra = &statistics_,
    });
    if (!resumed) Setup();
    // A resumed round may hold notes that the digits on the board already rule out.
    if (helpWithNotes_) round_.board.RemoveInvalidNotes();
    Refresh();
    // Needs the Refresh before it, since a cell lets in only a digit it already shows.
    board->Deal();
    if (!round_.moves.empty()) OnDidLoad();
    BaseStatistics::AddDebugOptionsCategory().Add(statistics_);
}

void SudokuController::Setup()
{
    Timer timer;
    auto extraGivens = SelectByDifficulty(extraGivenEasy, extraGivenMedium, extraGivenHard);
    round_ = Round::Deal(SudokuList::Load().GetRandomPuzzle(), extraGivens, Random::Current());
    Log::Info(Format("Sudoku generation took {0} ms", timer.Ms()));
    if (timer.Ms() > slowDeal)
        Log::Error(Format("Sudoku generation took more than {0} seconds!", timer.Ms() / 1000));
}

void SudokuController::Restart()
{
    // Leaving an unfinished round counts as a loss. A finished one has been counted already, and
    // counting it here would do so twice.
    if (!gameIsFinished_) UpdateStats(false);
    gameIsFinished_ = false;
    winAnimation->OnRestart();
    Setup();
    Refresh();
    board->Deal();
}

void SudokuController::Refresh()
{
    // Everything on screen is derived from round_ again, so callers needn't know which part a
    // change affects.
    board->UpdateCells(round_);
    UpdateAvailability();
    buttons->UpdateButtons(round_);
    UpdateLives();
    // Counts empty squares and wrong digits alike, so a wrong entry doesn't bring the number down.
    int left = round_.board.GetIncorrectCellCount();
    leftText->SetFormatted(left == 1 ? "1 to go" : "{0} to go", left);
    gameView()->UpdateScoreSingle(left);
}

void SudokuController::UpdateAvailability()
{
    Digits availableNumbers = round_.board.GetAvailableNumbers();
    numbers->UpdateNumbers(round_.GetOfferedDigits(helpWithNotes_), availableNumbers, round_.isInNotesMode);
}

// --- digits -----------------------------------------------------------------------------------------

void SudokuController::SelectCell(Vec2i at)
{
    if (!canTap()) return;
    bool wasInNotesMode = round_.isInNotesMode;
    round_.Select(at);
    Refresh();
    // A selection alone isn't saved, but choosing a square can also change the notes mode, and
    // that is.
    if (round_.isInNotesMode != wasInNotesMode) Save();
}

void SudokuController::SetValue(int digit)
{
    if (!canTap()) return;
    auto entry = round_.SetValue(digit);
    if (entry == Round::Entry::Nothing) return;
    // Comes before the effects: a cell ignores Flash until it shows its digit.
    Refresh();
    switch (entry) {
        case Round::Entry::Note: PlayAudio(setNotesSound); break;
        case Round::Entry::Right:
            Haptic::LightFeedback();
            OnRight();
            break;
        case Round::Entry::Wrong: OnWrong(); break;
        case Round::Entry::Nothing: break;
    }
    // Saves last, because OnRight and OnWrong may set gameIsFinished_, which the saving asks for
    // through isOver.
    Save();
}

void SudokuController::OnRight()
{
    Vec2i at = *round_.selected;
    int digit = round_.board[at].value;
    PlayAudio(setValueSound);
    // The digit is no longer available once all nine stand in their place, so this was the last of
    // them.
    if (!round_.board.GetAvailableNumbers()[digit]) numbers->PlayCompleteParticle(digit);
    // The win has its own animation, so the effects for a completed row, column or box are left
    // out.
    if (round_.board.IsFinished()) return HandleGameFinished();
    TryAnimate(at);
}

void SudokuController::TryAnimate(Vec2i at)
{
    auto completed = round_.board.GetCompleted(at);
    // Nothing completed means the small effect on this square alone; otherwise the rings start
    // from it.
    if (completed.empty()) return board->CreateParticle(at);
    PlayAudio(animationSound);
    board->Animate(at, std::move(completed));
}

void SudokuController::OnWrong()
{
    PlayAudio(setWrongValueSound);
    board->Shake(*round_.selected);
    StartRoutine(PerformWrongActionTrippleHaptics());
    // lives counts the spare ones: at 0 the player still plays on, and the next mistake brings it
    // to -1.
    if (round_.lives < 0) OfferLife();
}

Routine SudokuController::PerformWrongActionTrippleHaptics()
{
    // Three pulses, at 0, 0.2 and 0.4 s.
    for (int i = 0; i < 3; ++i) {
        Haptic::HeavyFeedback();
        co_await Seconds(wrongActionTrippleHapticsInterval);
    }
}

void SudokuController::HandleGameFinished()
{
    // Locks the board first, as the animation takes a while and EndGame runs only when it calls
    // back. The win is counted before that, so it doesn't depend on the animation reaching its
    // end.
    SetCanTap(false);
    gameIsFinished_ = true;
    NoteWin();
    UpdateStats(true);
    PlayAudio(winSound);
    winAnimation->Animate(*board, [this] { EndGame(); });
}

void SudokuController::EndGame()
{
    PlayAudio(winSound);
    GameFinishedSingle(GameFinishedState::SINGLE_WIN);
}

void SudokuController::OnFrame()
{
    // In development builds, holding the letter fills in the selected square. It writes to the
    // board directly and redraws only the cells, so lives, statistics and the check for a win
    // aren't involved.
    if (!LUMIDOR_DEVELOPMENT || !round_.CanSolve() || !Input::IsLetterHeld('a')) return;
    round_.board.SetValue(*round_.selected, round_.board[*round_.selected].correctValue);
    board->UpdateCells(round_);
}

// --- lives ------------------------------------------------------------------------------------------

void SudokuController::OfferLife()
{
    PlayAudio(loseSound);
    // The loss is counted before the player decides; GetLife takes it back if a life is gained.
    gameIsFinished_ = true;
    UpdateStats(false);
    auto decide = [this](bool gotLife) {
        if (gotLife) return GetLife();
        GameOverFail();
    };
    ShowExtraLifePopup(decide, {buttons->hint});
}

void SudokuController::GetLife()
{
    UndoStatsFail();
    // Goes from -1 to 0, which is enough to play on. The flag is cleared before Save, so that the
    // round is stored as one still running.
    ++round_.lives;
    gameIsFinished_ = false;
    Refresh();
    Save();  // a life that was paid for must not be lost
}

// --- buttons ----------------------------------------------------------------------------------------

void SudokuController::Erase()
{
    if (!canTap() || !round_.CanErase()) return;
    round_.Erase();
    PlayAudio(buttonSound);
    Refresh();
    Save();
}

void SudokuController::Undo()
{
    if (!canTap() || !round_.CanUndo()) return;
    round_.Undo();
    PlayAudio("undo");
    Refresh();
    Save();
}

void SudokuController::SetNotes()
{
    if (!canTap() || !round_.CanSolve()) return;
    round_.isInNotesMode = !round_.isInNotesMode;
    PlayAudio(buttonSound);
    Refresh();
    Save();
}

void SudokuController::Hint()
{
    if (!canTap() || !round_.CanSolve()) return;
    OnPowerUpButtonClick({
        .button = buttons->hint,
        .reason = RewardedAdReason::Hint,
        .givePowerUp = [this](auto onGaveHint) { StartRoutine(HintRoutine(onGaveHint)); },
    });
}

Routine SudokuController::HintRoutine(PowerUpUse::Consume onGaveHint)
{
    // Keeps the selection from changing by a tap during the wait, as the effect, Reveal and
    // OnRight are all meant for the same square.
    SetCanTap(false);
    PlayAudio("hint");
    board->CreateParticle(*round_.selected);
    co_await Seconds(delayHint);
    round_.Reveal();
    onGaveHint();
    Refresh();
    // Must come before OnRight: if the hint solves the grid, HandleGameFinished locks taps again,
    // and unlocking afterwards would open a finished board.
    SetCanTap(true);
    OnRight();
    Save();
}

// --- statistics -------------------------------------------------------------------------------------

void SudokuController::UpdateStats(bool succeeded)
{
    statistics_.AddResult(succeeded);
    ReportStats();
}

void SudokuController::UndoStatsFail()
{
    // Keeps the count of losses from dropping below zero.
    if (Enforce::GreaterThan(statistics_.totalFails, 0)) --statistics_.totalFails;
    ReportStats();
}

void SudokuController::ReportStats()
{
    ReportStatistics({{"Puzzles solved", statistics_.totalSuccesses},
                      {"Percentage success", statistics_.PercentSuccessStr()}});
}

// --- for scripts ------------------------------------------------------------------------------------

std::string SudokuController::DescribeState()
{
    // Prints lives with the current one included, so a stored 2 reads as 3 and -1 as 0.
    std::string selected = round_.selected ? NameOf(*round_.selected) : "none";
    return Format("lives {0}, notes {1}, selected {2}, to solve {3}\n{4}", round_.lives + 1,
                  round_.isInNotesMode ? "on" : "off", selected, round_.board.GetIncorrectCellCount(),
                  round_.board.ToString());
}

}  // namespace lumidor::sudoku
