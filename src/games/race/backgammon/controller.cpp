/*
 * Runs a game from its start or saved state through rolls, plays and undo to the result. A turn
 * goes from ConfigureTurnRoutine through the roll to ContinueTurn, which saves and then offers
 * plays or waits for the turn to be ended. A chosen play passes through OnClicked and RecordPlay
 * to CompletedPlay, which returns to ContinueTurn or finishes the game. The board in state_ is
 * changed first and the pieces are then moved to match it, while phase_ decides which input is
 * accepted. The computer's plays go through OnClicked too.
 */
#include "games/race/backgammon/controller.h"

#include "foundation/log/enforce.h"
#include "foundation/test_helper.h"
#include "foundation/text/format.h"
#include "games/race/backgammon/audio.h"
#include "games/race/backgammon/computer_player.h"
#include "ui/localized_text.h"

namespace lumidor::backgammon {
namespace {

constexpr int firstTurnPending = 2;  // a reason why the game takes no input

constexpr float secondsOfSetUp = 1, secondsOfSetUpForSavedRoll = 0.75f;
constexpr float secondsOfMove = 0.5f, secondsUntilHit = 0.45f, secondsIntoTray = 0.25f;
// A step back takes longer than secondsOfMove, so a piece has arrived before the next step starts.
constexpr float secondsBetweenUndoSteps = 0.55f, secondsAfterUndo = 0.1f;
constexpr float secondsBeforeComputerTap = 1;
constexpr float secondsOfMessage = 2, secondsMessageLingers = 1;
constexpr float secondsBeforeResult = 1;
constexpr float messageLine = 563;  // from the middle of the board, between the pieces and the buttons

}  // namespace

// --- start ------------------------------------------------------------------------------------------

void BackgammonController::OnStart()
{
    LevelControllerExt::OnStart();
    // Stays in force until ConfigureTurnRoutine has put out the dice; Restart sets it again.
    Block(firstTurnPending);
    gameView()->PlaceUIScoreAtBottom();
    gameView()->PlaceUIExitAtTop();
    ShowBannerAd();
    if (isVsComputer) ActivateRestartButton();
    blueButtons->object.SetActive(!isVsComputer);
    UseTestHelper(*this, &BackgammonController::OnTestLevelChanged);

    // Each difficulty has a save of its own, and so has the game for two. Before the first roll
    // there is nothing worth resuming, so such a game counts as over. While a play or undo is
    // moving, the board and the list of plays made do not yet agree, so that is no moment of rest.
    bool hasLoadedState = KeepSaved({
        .key = isVsComputer ? Format("backgammon_{0}", difficultySetting) : "backgammon_2p",
        .write = [this] { return SerializeState(state_); },
        .read = [this](auto& text) { state_ = DeserializeState(text); },
        .isOver = [this] { return !state_.hasPerformedMoves; },
        .isAtRest = [this] { return inited && phase_ != Phase::Moving; },
    });
    SetUpBoard(hasLoadedState);
    PaintBackground(currentPlayer());
}

void BackgammonController::SetUpBoard(bool hasLoadedState)
{
    // The test position is tried first and replaces even a state that was just loaded. In both
    // cases the pieces are placed as they stand, without the start of a new game.
    isRestoringState_ = TakeTestPosition() || hasLoadedState;
    if (isRestoringState_) {
        boardView->pieces->LoadState(board());
    } else {
        // Replacing the whole state also empties the undo list and resets hasPerformedMoves.
        state_ = {.board = BackgammonBoard::Opening()};
        boardView->pieces->CreatePiecesAtStart(board());
    }
    ShowScores();
}

bool BackgammonController::TakeTestPosition()
{
    auto* testHelper = object.Get<TestHelper<BackgammonTestData>>();
    auto* testData = testHelper ? testHelper->TryGetCurrentTestData() : nullptr;
    if (!testData || !testData->state.board.IsValidState()) return false;
    state_ = testData->state;
    state_.hasPerformedMoves = false;  // there is nothing to resume
    return true;
}

void BackgammonController::Initialize()
{
    LevelControllerExt::Initialize();
    // A restored state already knows whose turn it is. The flag stays set until
    // ConfigureTurnRoutine clears it.
    if (!isRestoringState_) board().currentPlayer = gameView()->GetNextStartingPlayer();
    ShowTurn(currentPlayer());
    StartRoutine(ConfigureTurnRoutine());
}

void BackgammonController::Restart()
{
    Block(firstTurnPending);
    phase_ = Phase::Busy;
    // This must come before SetUpBoard, as the offer is drawn for the board and the side that are
    // current at the call.
    SetOffer({});
    boardView->dices->ClearDices();
    HideAnyMessage();
    redButtons->Clear();
    blueButtons->Clear();
    // False leaves the saved game aside, but a current test position is set up again.
    SetUpBoard(false);
    Initialize();
}

// The score is the number of pieces borne off; the computer's strength follows it.
void BackgammonController::ShowScores()
{
    // The automatic victory callback is off because CompletedPlay detects the win and calls
    // GameFinished itself.
    for (Player side : sides)
        UpdatePlayerScore(side, board().SlotOf(side).NumberOfPieces(),
                          {.callVictoryCallbackAutomatically = false});
}

// --- turns ------------------------------------------------------------------------------------------

Routine BackgammonController::ConfigureTurnRoutine()
{
    auto& dices = *boardView->dices;
    // A roll already on the board means that the game was resumed in mid-turn. It is thrown again
    // quickly with the same values, and the turn goes on without a new roll.
    bool hasRolled = board().dice.RollPerformed();
    float setUp = hasRolled ? secondsOfSetUpForSavedRoll : secondsOfSetUp;
    co_await Seconds(setUp);
    co_await Until([this] { return !boardView->pieces->IsDealing() && !IsHeldByApp(); });
    dices.ConfigureDicesForPlayer(currentPlayer());
    if (hasRolled) co_await dices.StartRiggedDicesRoll(board().dice);
    // The exchange clears the flag, so OnDidLoad runs once and not on later turns. A test position
    // has hasPerformedMoves false and so skips it.
    if (std::exchange(isRestoringState_, false) && state_.hasPerformedMoves) OnDidLoad();
    Unblock(firstTurnPending);

    if (hasRolled) {
        ContinueTurn();
    } else if (botIsPlaying()) {
        // The app may have taken hold again during the rigged roll or since the first wait, so
        // this is checked right before rolling.
        co_await Until([this] { return !IsHeldByApp(); });
        co_await RollCo();
    } else {
        phase_ = Phase::ToRoll;
        buttons().SetRollButtonActive(true);
    }
}

void BackgammonController::OnRollButtonClicked()
{
    if (!TakesInput(Phase::ToRoll)) return;
    // Leaving ToRoll at once makes a second tap fail the check above while the dice are still
    // rolling.
    phase_ = Phase::Busy;
    buttons().OnRollButtonClicked();
    StartRoutine(RollCo());
}

Routine BackgammonController::RollCo()
{
    // The values are fixed before the animation but reach the board only when it has ended, so a
    // state written in between holds no roll.
    auto roll = DicesState::Rolled(Random::Current());
    PlayAudio(BackgammonAudio::DiceRolling);
    co_await boardView->dices->StartDicesRoll(roll);
    OnDiceRollCompleted(roll);
}

void BackgammonController::OnDiceRollCompleted(const DicesState& roll)
{
    board().dice = roll;
    // From here on the game counts as begun, both for saving and for GameHasDoneSomething.
    state_.hasPerformedMoves = true;
    ContinueTurn();
}

// After the roll, and after each play or undo. A person's turn never ends by itself.
void BackgammonController::ContinueTurn()
{
    bool isSpent = board().dice.AllDicesUsed();
    if (isSpent && botIsPlaying()) return ChangePlayerTurn();
    // The phase leaves Moving before Save, so that isAtRest holds for the state being written.
    phase_ = Phase::ToPlay;
    Save();
    boardView->dices->ShowUsed(board().dice);
    if (!botIsPlaying()) {
        buttons().SetCompleteButtonActive(isSpent);
        buttons().SetUndoButtonActive(!state_.undoPlaysMade.empty());
    }
    // With all dice spent, a person stays in ToPlay with nothing offered and either completes the
    // turn or undoes.
    if (!isSpent) StartTurn();
}

void BackgammonController::StartTurn()
{
    // Captured pieces must enter first. They have no point to be picked from, so the destinations
    // are lit directly instead of the points for selection.
    bool startedCenterPlay = board().MustEnter();
    if (board().AllPlays().empty()) return void(StartRoutine(ShowPlaysNotAvailable(startedCenterPlay)));
    if (botIsPlaying()) return StartTurnCPU();
    if (startedCenterPlay)
        CalculatePlaysForPilon(noPilon);
    else
        HighlightPilonsForSelection();
}

Routine BackgammonController::ShowPlaysNotAvailable(bool isCenterPlay)
{
    // Taps are refused until the message has been read; a person then gets ToPlay back below.
    phase_ = Phase::Busy;
    co_await Until([this] { return !IsHeldByApp(); });
    auto& message = *playsNotAvailableMessage;
    message.object.Find<LocalizedRichText>()->Set(
        isCenterPlay ? "No free slot to put your captured piece back on the board"
                     : "No more moves possible for this dice roll");
    // For a person playing BLUE the message is turned round and moved to the other side of the
    // middle, at 563 instead of -563.
    message.object.SetTurn(FacesBlue() ? 180 : 0);
    message.object.SetAt({0, FacesBlue() ? messageLine : -messageLine});
    message.SetShown(true);
    co_await Seconds(secondsOfMessage);
    if (botIsPlaying()) {
        ChangePlayerTurn();
    } else {
        // A person has to confirm the lost dice. Plays already made this turn can still be taken
        // back, as ContinueTurn has shown the undo button for them.
        phase_ = Phase::ToPlay;
        buttons().SetCompleteButtonActive(true);
        message.HideAfter(secondsMessageLingers);
    }
}

void BackgammonController::OnCompleteButtonClicked()
{
    // A turn cannot be ended while a legal play remains, even with only one die left.
    if (!TakesInput(Phase::ToPlay) || !board().AllPlays().empty()) return;
    // This must precede the change of turn, because buttons() follows the current player.
    buttons().OnCompleteButtonClicked();
    ChangePlayerTurn();
}

void BackgammonController::ChangePlayerTurn()
{
    phase_ = Phase::Busy;
    boardView->dices->ClearDices();
    HideAnyMessage();
    board().ChangeTurn();
    // Undo reaches back only to the start of the turn.
    state_.undoPlaysMade.clear();
    Save();
    ShowTurn(currentPlayer());
    StartRoutine(ConfigureTurnRoutine());
}

// --- choosing a play --------------------------------------------------------------------------------

void BackgammonController::SetOffer(Offer offer)
{
    offer_ = std::move(offer);
    boardView->ShowOffer(board(), offer_, FacesBlue());
}

void BackgammonController::HighlightPilonsForSelection()
{
    SetOffer({.pilonsToSelect = board().GetPilonsAvailableForSelection()});
}

void BackgammonController::CalculatePlaysForPilon(int pilon)
{
    Plays plays = board().LoadPlaysForPilon(pilon);
    // The plays are copied and not moved here, since the first argument reads from them in the
    // same call and the order of evaluation is not fixed.
    if (Enforce::NotEmpty(plays)) HighlightPilonsForMovement(plays.front().pieceTarget, plays);
}

void BackgammonController::HighlightPilonsForMovement(BackgammonPiece selected, Plays plays)
{
    // The selectable points are kept, so that a person can switch to another piece without
    // dropping the selection first.
    SetOffer({offer_.pilonsToSelect, selected, std::move(plays)});
}

void BackgammonController::OnTap(Vec3 world)
{
    if (!TakesInput(Phase::ToPlay)) return;
    if (auto pilon = boardView->ClickableAt(world)) OnClicked(*pilon);
}

// On a lit point a tap means "move here". Where both dice bear off, the tray takes the second.
void BackgammonController::OnClicked(int pilon)
{
    auto& plays = offer_.playsAvailable;
    // A tray is tapped as noPilon, which is also what pilonDestiny gives for a bear-off. The
    // search runs backwards, so the last matching play wins.
    auto play =
        std::find_if(plays.rbegin(), plays.rend(), [&](auto& each) { return each.pilonDestiny() == pilon; });
    if (play == plays.rend())
        OnPilonClickedForSelection(pilon);
    else if (play->playOnClearMode())
        OnSlotClickedForPieceRemoval(*play);
    else
        OnPilonClickedForMovement(*play);
}

void BackgammonController::OnPilonClickedForSelection(int pilon)
{
    // A second tap on the selected piece's point drops the selection, and undo remains shown only
    // if there is a play to take back.
    if (board().Pilons[pilon].PieceOnTop() == offer_.pieceSelected) {
        buttons().SetUndoButtonActive(!state_.undoPlaysMade.empty());
        return HighlightPilonsForSelection();
    }
    PlayAudio(BackgammonAudio::PieceSelection);
    buttons().SetUndoButtonActive(true);  // it also drops the selection
    CalculatePlaysForPilon(pilon);
}

// --- carrying it out, and taking it back ------------------------------------------------------------

// These two take the play by value: it is part of the offer, which they change.
void BackgammonController::OnPilonClickedForMovement(BackgammonPlayData play)
{
    // Set before anything moves, so that no further tap can start a second play.
    phase_ = Phase::Moving;
    // Only the destinations are passed on; the selectable points and the selected piece are
    // cleared. CompletedPlay puts out the rest.
    SetOffer({.playsAvailable = std::move(offer_.playsAvailable)});  // lit until the piece has arrived
    StartRoutine(ExecutePlayRoutine(std::move(play)));
}

void BackgammonController::OnSlotClickedForPieceRemoval(BackgammonPlayData play)
{
    phase_ = Phase::Moving;
    // Nothing is awaited on this path: the play is recorded at once, while the piece is still on
    // its way to the tray.
    board().AddPieceToSlot(play.pieceTarget);
    boardView->pieces->Move(board(), play.pieceTarget, secondsIntoTray);
    boardView->pieces->UpdatePiecesPositions(board());
    PlayAudio(BackgammonAudio::PieceClearedOffBoard, {}, secondsIntoTray);
    RecordPlay(play);
}

Routine BackgammonController::ExecutePlayRoutine(BackgammonPlayData play)
{
    // A play with several dice touches down after each step and may hit there, so each step is
    // finished before the next. All steps work on the same play object, which is then recorded for
    // undo.
    for (int step = 1; step <= play.NumSteps(); ++step) co_await MovePieceToPilonRoutine(play, step);
    RecordPlay(play);
}

void BackgammonController::RecordPlay(const BackgammonPlayData& play)
{
    // The dice and the undo list must be up to date before CompletedPlay, which may save them and
    // offer the next plays.
    board().dice.SetDiceUsage(play.diceIndex, true);
    state_.undoPlaysMade.push_back(play);
    CompletedPlay();
}

Routine BackgammonController::MovePieceToPilonRoutine(BackgammonPlayData& play, int step)
{
    auto& pieces = *boardView->pieces;
    // The board takes the step first, because the calls below are given the board to place the
    // pieces by.
    auto hit = board().Step(play, step);
    pieces.Move(board(), play.pieceTarget, secondsOfMove);
    if (hit) pieces.Move(board(), *hit, secondsOfMove, secondsUntilHit);
    pieces.UpdatePiecesPositions(board());
    if (hit) {
        // With a hit, the waits add up to 0.95 seconds: 0.45 until the hit and 0.5 for the
        // captured piece's move.
        co_await Seconds(secondsUntilHit);
        PlayAudio(BackgammonAudio::PieceRemovedToCenter);
    }
    co_await Seconds(secondsOfMove);
    if (!hit) PlayAudio(BackgammonAudio::PieceMovedToNewPilon);
}

void BackgammonController::CompletedPlay()
{
    SetOffer({});
    ShowScores();
    // On a win the phase stays at Moving, so no more taps are taken.
    if (!board().IsBoardEmptyByPlayer(currentPlayer())) return ContinueTurn();
    buttons().Clear();
    GameFinished(currentPlayer(), secondsBeforeResult);
}

void BackgammonController::OnUndoButtonClicked()
{
    if (!TakesInput(Phase::ToPlay)) return;
    SetOffer({});
    HideAnyMessage();
    buttons().SetCompleteButtonActive(false);
    // With no play made, undo only drops the selection and ContinueTurn offers the choice afresh.
    // Otherwise one press drops the selection and takes back the last play.
    if (state_.undoPlaysMade.empty())
        ContinueTurn();
    else
        StartRoutine(ExecuteUndoRoutine());
}

Routine BackgammonController::ExecuteUndoRoutine()
{
    phase_ = Phase::Moving;
    auto& pieces = *boardView->pieces;
    // A copy, since the entry is popped before the routine ends.
    BackgammonPlayData play = state_.undoPlaysMade.back();
    if (play.playOnClearMode()) {
        board().RemovePieceFromSlot(play.pieceTarget, play.pilonOrigin());
        pieces.Move(board(), play.pieceTarget, secondsOfMove);
        pieces.UpdatePiecesPositions(board());
    }
    // The steps are undone in reverse order, so each finds the board as its forward step left it.
    // A captured piece returns together with the step that hit it.
    for (int step = play.NumSteps(); step >= 1; --step) {
        if (auto hit = board().StepBack(play, step)) pieces.Move(board(), *hit, secondsOfMove);
        pieces.Move(board(), play.pieceTarget, secondsOfMove);
        pieces.UpdatePiecesPositions(board());
        co_await Seconds(secondsBetweenUndoSteps);
    }
    // The same index that spent the dice frees them: after a double, an index of 2 gives back two
    // uses.
    board().dice.SetDiceUsage(play.diceIndex, false);
    state_.undoPlaysMade.pop_back();
    co_await Seconds(secondsAfterUndo);
    // Leads back to ContinueTurn, which saves the shorter list and offers plays again.
    CompletedPlay();
}

// --- the computer -----------------------------------------------------------------------------------

void BackgammonController::StartTurnCPU()
{
    BackgammonCPU cpu{difficultySetting, difficultyCalculated()};
    // The choice works on copies of the settings and the board, not on the live state. Both
    // value() and front() rely on StartTurn coming here only when there is at least one play.
    Think(
        [cpu, position = board()](Random& random) { return cpu.SelectPlayForCPU(position, random).value(); },
        [this] { return board().AllPlays().front(); },
        [this](const BackgammonPlayData& play) { StartRoutine(TapForCPUCo(play)); });
}

// It shows its play as a person would make it, but only the chosen destination lights up.
Routine BackgammonController::TapForCPUCo(BackgammonPlayData play)
{
    // A piece entering from the bar has no point to select, so only its destination is shown.
    if (play.pilonOrigin() != noPilon) {
        HighlightPilonsForSelection();
        co_await Seconds(secondsBeforeComputerTap);
        PlayAudio(BackgammonAudio::PieceSelection);
    }
    // With this play alone in the offer, OnClicked below is bound to find it and not another with
    // the same destination.
    HighlightPilonsForMovement(play.pieceTarget, {play});
    co_await Seconds(secondsBeforeComputerTap);
    co_await Until([this] { return !IsHeldByApp(); });
    OnClicked(play.pilonDestiny());
}

std::string BackgammonController::DescribeState()
{
    auto& dice = board().dice;
    return Format("{0} to play, dice {1} {2}, used {3}, plays {4}\n{5}", currentPlayer(), dice.dice1Value,
                  dice.dice2Value, dice.DiceBonusUsage(), state_.undoPlaysMade.size(), board().ToString());
}

}  // namespace lumidor::backgammon
