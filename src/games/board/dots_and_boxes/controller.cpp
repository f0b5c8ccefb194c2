/*
 * Runs the turns of a game. BeginMove opens a move: a person gets input, the computer searches,
 * and both end in OnLineTouchedThisTurn, which draws on the board and then on the view. A line
 * that closes nothing leads to StartTurnChange; one that closes a box starts the autoplay, whose
 * completion lets the same side move again. The board decides the score and the end, and the view
 * only follows it.
 */
#include "games/board/dots_and_boxes/controller.h"

#include "foundation/text/format.h"
#include "games/board/dots_and_boxes/computer_player.h"
#include "games/board/shared/online.h"
#include "models/ab_settings.h"
#include "models/experiment.h"
#include "models/minigame_settings.h"

namespace lumidor::dots_and_boxes {
namespace {

LUMIDOR_ENUM(AbIndexes, Autocomplete);
constexpr NumberExperiment autocomplete{AbIndexes::Autocomplete, 2};  // holds the option's own value
enum BlockingReason { NotAPersonsTurn = 1 };

constexpr float turnChangeDelay = 0.15f, turnEnableInputDelay = 0.15f, delayBetweenPlays = 0.25f;
constexpr float victoryScreenDelay = 1;

int FirstFreeLine(const Board& board)
{
    // Has no bound of its own, so the board must have a free line.
    int line = 0;
    while (board.IsDrawn(line)) ++line;
    return line;
}

}  // namespace

void DotsBoxesController::OnStart()
{
    LevelControllerExt::OnStart();
    auto& options = MinigameSettings::Instance();
    InitAbSettings(ExperimentSet(autocomplete));
    abSettings()->OverrideValue(AbIndexes::Autocomplete, options.AbSettingValForDotsBoxesAutocomplete());
    doAutocomplete_ = bool(options.DotsBoxesAutocomplete);
    // Read once, so that the computer keeps its strength for the whole game.
    startingDifficulty_ = difficultyCalculated();
    gameInput->OnLineTouched.Add(*this, [this](int line) { OnLineTouched(line); });
    gameAutoplay_.OnAutoplayStarted.Add(*this, [this] { StartRoutine(AutoplayCo()); });
    gameAutoplay_.OnAutoplayCompleted.Add(*this, [this] { OnAutoPlayCompleted(); });
    MakeChangeTurnNotBlockInput();
    if (playingOnlineMode()) gameView()->PrepareTurnTimer();
    UpdateScoreUI();
    // Input stays off until BeginMove finds that a person is to move.
    SetInputActive(false);
    // Against the computer the default stays, and RED begins.
    if (!isVsComputer) currentPlayerTurn_ = gameView()->GetNextStartingPlayer();
    PaintBackground(currentPlayerTurn_);
}

void DotsBoxesController::UpdateScoreUI()
{
    if (playingOnlineMode()) {
        gameView()->PlaceUIScoreAtTopCenter();
        gameView()->PlaceUIExitAtBottomCenter();
    } else {
        gameView()->PlaceUIScoreAtBottom();
        gameView()->PlaceUIExitAtTop();
    }
}

void DotsBoxesController::Initialize()
{
    LevelControllerExt::Initialize();
    // The first turn takes the same path as later ones, but without inverting the player.
    ExecuteTurnChange(currentPlayerTurn_);
}

void DotsBoxesController::SetInputActive(bool active, float delay)
{
    DoAfterDelay(
        delay, [this, active] { SetCanTapForIndex(NotAPersonsTurn, active); }, true);
}

Routine DotsBoxesController::StartTurnChange()
{
    // Together with turnEnableInputDelay this makes about 0.3 s between a line that closes nothing
    // and input for the next person.
    co_await Seconds(turnChangeDelay);
    ExecuteTurnChange(PlayerMethods::Invert(currentPlayerTurn_));
}

void DotsBoxesController::ExecuteTurnChange(Player player)
{
    currentPlayerTurn_ = player;
    ShowTurn(player, 0.5f);
    BeginMove(turnEnableInputDelay);
}

void DotsBoxesController::BeginMove(float secondsUntilInput)
{
    board::StartTurnTimer(*this, currentPlayerTurn_);
    // For the computer input is left off, so touches during its search do nothing.
    if (IsComputerToMove()) return StartTurnCPU();
    SetInputActive(true, secondsUntilInput);
}

void DotsBoxesController::TurnTimerCompleted()
{
    // Running out of time loses the game for the side to move, whatever the score.
    GameFinished(PlayerMethods::Invert(currentPlayerTurn_), victoryScreenDelay);
}

void DotsBoxesController::StartTurnCPU()
{
    auto cpu = DotsBoxesCPU::Of(difficultySetting, startingDifficulty_);
    // The search owns a copy of the board and of the settings, so it does not depend on board_
    // while it runs.
    auto search = [board = board_, cpu](Random& random) { return cpu.ExecuteTurnSequence(board, random); };
    auto fallback = [this] { return FirstFreeLine(board_); };
    // Goes past OnLineTouched, whose canTap test is meant for a person's touches.
    auto play = [this](int line) { OnLineTouchedThisTurn(line); };
    float delay = Random::Current().Float(cpu.delayToStartTurn.x, cpu.delayToStartTurn.y);
    Think(search, fallback, play, {.atLeast = delay});
}

void DotsBoxesController::OnLineTouched(int line)
{
    // The input also reports drawn lines. One let through would close nothing, and the turn would
    // pass without a move.
    if (canTap() && !board_.IsDrawn(line)) OnLineTouchedThisTurn(line);
}

void DotsBoxesController::OnLineTouchedThisTurn(int line)
{
    // Comes first, so that a second touch cannot add a line while this one is being handled.
    SetInputActive(false);
    gameView()->StopTurnTimer();
    DrawnLine drawn{line, board_.Draw(line, currentPlayerTurn_)};
    // Must come before Show, or the new line would lose its colour as soon as it is drawn.
    boardView->ChangeLinesToStatic();
    gameAudio_.PlayLineSFX(currentPlayerTurn_);
    Show(drawn);
    if (drawn.closedBoxes.empty())
        StartRoutine(StartTurnChange());
    else
        gameAutoplay_.StartAutoplay(drawn, currentPlayerTurn_, doAutocomplete_ || IsComputerToMove());
}

Routine DotsBoxesController::AutoplayCo()
{
    // Each step waits first, so the lines of a chain appear one by one. A step may return no line,
    // and then nothing is shown.
    while (gameAutoplay_.IsExecuting()) {
        co_await Seconds(delayBetweenPlays);
        if (auto next = gameAutoplay_.ExecuteAutoplay(board_)) Show(*next);
    }
}

// The side that closed a box moves again.
void DotsBoxesController::OnAutoPlayCompleted()
{
    // A box that ends the game also ends its autoplay, and no further move may begin then.
    if (!gameWon()) BeginMove(0);
}

void DotsBoxesController::Show(const DrawnLine& drawn)
{
    boardView->Draw(drawn, currentPlayerTurn_);
    if (!drawn.closedBoxes.empty()) OnBoxCompletedThisTurn(int(drawn.closedBoxes.size()));
}

void DotsBoxesController::OnBoxCompletedThisTurn(int count)
{
    gameAudio_.PlayBoxSFX(currentPlayerTurn_);
    // The count is 1, or 2 when a line closes the boxes on both its sides. The score must not end
    // the game by itself: CheckForEndgame does so once the board is full.
    IncreasePlayerScore(currentPlayerTurn_, count, {.callVictoryCallbackAutomatically = false});
    CheckForEndgame();
}

void DotsBoxesController::CheckForEndgame()
{
    if (!board_.IsFull()) return;
    // 25 boxes cannot be shared equally, so one comparison names the winner; the closest result is
    // 13 to 12.
    bool redHasFewer = board_.NumberOfBoxes(Player::RED) < board_.NumberOfBoxes(Player::BLUE);
    GameFinished(redHasFewer ? Player::BLUE : Player::RED, victoryScreenDelay);
}

std::string DotsBoxesController::DescribeState()
{
    return Format("{0} to move, {1} : {2}\n{3}", currentPlayerTurn_, board_.NumberOfBoxes(Player::RED),
                  board_.NumberOfBoxes(Player::BLUE), board_.ToString());
}

}  // namespace lumidor::dots_and_boxes
