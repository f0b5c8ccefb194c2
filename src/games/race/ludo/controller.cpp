/*
 * Runs the game around one Round: starting, saving, resuming, padlocks, scores and restarting.
 * OnStart() settles the options, tries to load a saved round and then waits for the start
 * selection, which leads to StartGame() or RestoreState(). A restored round is only shown at
 * first, and play goes on in OnResumeYes() from the stage it was saved in. round_ is the truth and
 * boardView follows it, so changes go to the round first. Delayed steps are queued with After().
 */
#include "games/race/ludo/controller.h"

#include "foundation/log/timed_log.h"
#include "foundation/save/require.h"
#include "games/race/ludo/saved_game.h"
#include "models/ab_settings.h"
#include "models/minigame_settings.h"

namespace lumidor::ludo {
namespace {

constexpr float delayToShowButtonAtStart = 0.7f, delayOfFirstAutoRoll = 1.15f, delayOfFirstBotTurn = 1;
constexpr float delayOfResumedMove = 0.3f, delayOfResumedAutoRoll = 0.1f;
constexpr float delayAfterGameEnd = 1.5f, secondsOfRestart = 0.65f, speedOfRestart = 2;

// The ranges of A/B values that new players can get.
constexpr struct {
    // The upper end is left out: 4 and 9 allow 4 to 8.
    int index, min, maxExclusive;
} narrowedRanges[] = {{SixToMove, 0, 2},       {SixForBothFourToWin, 4, 9},     {GoodValue, 0, 9},
                      {GoodValueOnHard, 0, 4}, {BestChoiceOddsAbIdx + 1, 5, 8}, {BestChoiceOddsAbIdx, 2, 6}};

}  // namespace

void LudoController::OnStart()
{
    PrefixedLogWithTimer log("Ludo.OnStart()");
    LevelControllerExt::OnStart();
    // The order counts from here on. The variants must be settled before their values are copied
    // into odds_, and LoadState() needs odds_ for its key and its check.
    InitVariants();
    auto& options = MinigameSettings::Instance();
    odds_ = {{abSettings()->Values()}, difficultySetting, isVsComputer, options.LudoFourToWin};
    autoRollDice_ = options.LudoAutoRollDice;
    if (!isVsComputer) topTextObject->object.SetTurn(180);
    MakeChangeTurnNotBlockInput();
    if (isVsComputer) ActivateRestartButton();
    gameView()->PlaceUIExitAtTop();
    gameView()->PlaceUIScoreAtBottom();
    ShowBannerAd();

    bool resumed = LoadState();
    // A resumed round keeps its own current player, and the one passed in is ignored. The
    // background comes last, when either branch has settled whose turn it is.
    gameView()->ShowPlayerStartSelection([this, resumed](Player startingPlayer) {
        if (resumed)
            RestoreState();
        else
            StartGame(startingPlayer);
        PaintBackground(round_.currentPlayer);
    });
}

void LudoController::InitVariants()
{
    auto& options = MinigameSettings::Instance();
    InitAbSettings(Variants::experiments);
    abSettings()->OverrideValue(FourToWinOption, options.AbSettingValForLudoRequireForToEndToWin());
    abSettings()->OverrideValue(AutoRollOption, options.AbSettingValForLudoAutoRollDice());
    for (auto [index, min, maxExclusive] : narrowedRanges)
        abSettings()->ReduceRange(index, min, maxExclusive, AbSettings::UserSet::OnlyNewUsers);
}

bool LudoController::LoadState()
{
    // Whether a round is over depends on the rule for winning, so it is checked against the
    // current one. round_ is replaced only after both sides have passed.
    auto read = [this](auto& text) {
        Round round = DeserializeState(text);
        for (Player side : sides)
            Require(!round.HasWon(side, odds_.requireFourToEndToWin), "The saved game is over");
        round_ = round;
    };
    // Each difficulty and each rule for winning has its own save, so switching between them
    // doesn't overwrite another game. A round that hasn't begun counts as over, with nothing worth
    // keeping.
    return KeepSaved({
        .key = Format("70_LUDO_STATE_{0}_{1}", isVsComputer ? EnumName(difficultySetting) : "PvP",
                      odds_.requireFourToEndToWin),
        .write = [this] { return SerializeState(round_); },
        .read = read,
        .isOver = [this] { return !round_.HasBegun(); },
    });
}

// The game has begun before the host's countdown ends.
void LudoController::Initialize()
{
    LevelControllerExt::Initialize();
    // Comes after the base class, so that this has the last word on taps: none while the computer
    // is to move.
    SetCanTap(!IsBot());
}

// Sets only the side to move. The rest of round_ must be fresh, as it is at first and after
// Restart().
void LudoController::StartGame(Player startingPlayer)
{
    round_.currentPlayer = startingPlayer;
    boardView->Show(round_.board);
    DoStandardStartGameStuff();
}

void LudoController::DoStandardStartGameStuff()
{
    ShowTurn(round_.currentPlayer);
    AwaitRoll();
    if (!autoRollDice_)
        After(delayToShowButtonAtStart, [this] { EnableCurrentButtonAndDice(); });
    else if (IsBot())
        After(delayOfFirstAutoRoll, [this] { EnableCurrentDice(); });
    else
        RollByItselfAfter(delayOfFirstAutoRoll);
    // This comes at 1.7 seconds, after the button (0.7) or the die (1.15) has appeared.
    if (IsBot()) After(delayToShowButtonAtStart + delayOfFirstBotTurn, [this] { TakeTurn(); });
}

// --- a saved game -----------------------------------------------------------------------------------

void LudoController::RestoreState()
{
    Log::Debug([this] { return "RestoreState() #TURN_STATE - " + round_.CurrentTurnStateExt(); });
    doneSomething_ = true;
    boardView->Show(round_.board);
    ShowScores();
    // A last roll below 1 means that there is no roll to show yet.
    if (round_.lastDiceRoll >= 1) EnableCurrentDice();
    OnDidLoad();
}

void LudoController::OnResumeYes()
{
    LevelControllerExt::OnResumeYes();
    // Nothing was rolled, so the turn opens just as in a new game, with the saved side to move.
    if (round_.lastDiceRoll < 1) {
        round_.stage = TurnStage::PlayersTurn;
        return DoStandardStartGameStuff();
    }
    ShowTurn(round_.currentPlayer);
    // The roll and the piece were settled before the save, so the move is simply carried out.
    if (round_.stage == TurnStage::PlayerMoving)
        return void(After(delayOfResumedMove, [this] { StartRoutine(MovePiece()); }));
    // Only a person is asked for a piece here. The computer decides its roll and piece together,
    // so it falls through and takes its turn afresh.
    if (round_.stage == TurnStage::PlayerRolledAwaitingChoosePiece && !IsBot())
        return AwaitPlayerChoosePiece();

    // The side had earned another roll.
    AwaitRoll();
    if (IsBot())
        After(delayOfFirstBotTurn, [this] { TakeTurn(); });
    else if (autoRollDice_)
        RollByItselfAfter(delayOfResumedAutoRoll);
    else
        EnableCurrentButtonAndDice();
}

// --- padlocks ---------------------------------------------------------------------------------------

void LudoController::LockHomeStretch(Player player)
{
    round_.board.AllowPlayerToWin(player, false);
    boardView->ShowPadlocks(round_.board);
}

void LudoController::AllowPlayerToWin(Player player)
{
    // Without this, the sound and the effect would play again for a side that has no padlock.
    if (round_.board.CanWin(player)) return;
    PlayAudio(unlockPadlockSound);
    round_.board.AllowPlayerToWin(player);
    boardView->Unlock(player);
}

// --- the end ----------------------------------------------------------------------------------------

void LudoController::ShowScores()
{
    for (Player side : sides)
        UpdatePlayerScore(side, round_.board.NumFinished(side), {.callVictoryCallbackAutomatically = false});
}

// A win counts before the piece has arrived: the app may be closed meanwhile.
void LudoController::NoteIfMoveWins()
{
    // The move is tried on a copy, so round_ stays as it is for the real one. The player is noted
    // beforehand, because the move may hand the turn over.
    Player player = round_.currentPlayer;
    Round next = round_;
    next.MovePiece();
    if (!next.HasWon(player, odds_.requireFourToEndToWin)) return;
    scores().Set(player, next.board.NumFinished(player));
    NoteScores();
}

void LudoController::EndGame()
{
    PlayAudio(winSound);
    GameFinished(delayAfterGameEnd);
}

void LudoController::Restart()
{
    // Taps are blocked before the reset, so that none can reach the fresh round while pieces are
    // still flying. The scores are drawn after it and so go back to zero.
    SetCanTap(false);
    round_ = {};
    doneSomething_ = false;
    ClearTurnSigns();
    ShowScores();
    for (Player side : sides)
        for (Piece piece : GetPieces(side)) boardView->ReturnSpawn(piece, speedOfRestart);
    // At a speed of 2 the flight takes 0.5 seconds, which leaves 0.15 to spare before the
    // selection opens.
    After(secondsOfRestart,
          [this] { gameView()->ShowPlayerStartSelection([this](Player starting) { StartGame(starting); }); });
}

void LudoController::FillTrackingInf(Json& inf)
{
    inf.Set("mgs_req_4_to_end", odds_.requireFourToEndToWin);
}

std::string LudoController::DescribeState()
{
    return round_.CurrentTurnState() + "\n" + round_.board.ToString();
}

}  // namespace lumidor::ludo
