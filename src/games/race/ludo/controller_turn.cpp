// A turn: the roll, the choice of a piece, its move, and what follows it.
#include "foundation/time/timers.h"
#include "framework/haptic.h"
#include "gameframework/widgets/die.h"
#include "games/race/ludo/controller.h"
#include "ui/sound_ascender.h"

namespace lumidor::ludo {
namespace {

constexpr float delayToShowButtonAtTurnChange = 0.9f, delayBotTurn = 0.1f;
constexpr float delayBetweenDiceAndMove = 0.25f, delayAfterThirdSix = 1.8f;
constexpr float delayAfterLostRoll = 0.5f;  // which moves nothing: its die is gone with the turn
constexpr float delayOfBotMove = 0.5f, delayOfBotRollAfterCapture = 0.1f;
constexpr float secondsBackToYard = 1;

// The pitch of the steps rises along the home stretch.
float PitchOf(Slot slot, Player player)
{
    // The index is counted along the piece's own path, so both sides climb the same scale.
    return slot.id < ringLength ? 1
                                : SoundAscender::GetPentatonicPitch(slot.GetIdx(player) - ringLength + 2, 0);
}

}  // namespace

// A delayed step also waits while a popup is open.
RoutineHandle LudoController::After(float seconds, std::function<void()> step)
{
    return StartRoutine(AfterCo(seconds, std::move(step)));
}

Routine LudoController::AfterCo(float seconds, std::function<void()> step)
{
    co_await Seconds(seconds);
    // The popup is looked at only when the seconds are over; once it closes, the step follows
    // without a fresh delay.
    co_await Until([this] { return !IsHeldByApp(); });
    step();
}

// --- the roll ---------------------------------------------------------------------------------------

void LudoController::AwaitRoll()
{
    // Saving here, after the flags and the current player are settled, records a game that waits
    // for this side's roll.
    canTapToRoll_ = !IsBot();
    SetCanTap(!IsBot());
    Save();
}

void LudoController::EnableCurrentDice()
{
    // A last roll of 0 is shown as a one, since a die has no such face.
    boardView->ShowDice(round_.currentPlayer, std::max(round_.lastDiceRoll, 1));
}

void LudoController::EnableCurrentButton()
{
    if (!IsBot()) currentButton().SetShown(true);
}

void LudoController::EnableCurrentButtonAndDice()
{
    EnableCurrentButton();
    EnableCurrentDice();
    boardView->ActivateDiceEffect();
    boardView->ActivateRing(round_.currentPlayer);
}

// The die comes first: should the roll be refused, it can still be tapped.
void LudoController::RollByItselfAfter(float seconds)
{
    autoRoll_ = After(seconds, [this] {
        EnableCurrentDice();
        ButtonTakeTurn();
    });
}

void LudoController::ButtonTakeTurn()
{
    if (!canTap() || IsBot()) return;
    // The exchange lets one request through per awaited roll. Later ones, from the button or the
    // die, can at most bring the hint to select a piece, and only while one is to be chosen.
    if (!std::exchange(canTapToRoll_, false)) {
        int variant = selectPieceToast.In(variants().values);
        if (isChoosingPiece_ && variant > 0)
            selectPieceToast_.OnConfusedInputEvent({.waitExtraNEventsBeforeConsider = variant == 2});
        return;
    }
    rollToast_.OnCorrectEvent();
    // After a tap the pending automatic roll would ask a second time, so it is stopped.
    autoRoll_.Stop();
    currentButton().SetShown(false);
    // The value is settled, and counted in round_, before the die begins to turn; the animation
    // only shows it.
    StartRoutine(TurnRoutine(odds_.RollForPerson(round_, Random::Current()), {}));
}

void LudoController::TakeTurn()
{
    // The odds and the round are copied into the search, so the worker thread shares neither with
    // the game on the main thread.
    auto search = [computer = ComputerPlayer(odds_), round = round_](Random& random) {
        Timer timer;  // real time: this runs on a worker thread
        BotMove move = computer.GetBotMoveFixed(round, random);
        timer.CheckElapsedTime("Ludo.GetBotMoveFixed() #BOT_LOGIC");
        return move;
    };
    // A plain roll without any search: the upper bound of Int is exclusive, so 1 to 6 are equally
    // likely. It takes the first piece that can move, or none, and leaves the count of turns
    // without a six as it was.
    auto fairRoll = [this] {
        int value = Random::Current().Int(1, six + 1);
        auto movable = round_.board.Movable(Player::BLUE, value);
        return BotMove{value, movable.empty() ? std::optional<Piece>() : movable.front(),
                       round_.turnsWithout6Blue};
    };
    Think(search, fairRoll, [this](const BotMove& move) {
        // The search counted on its own copy of the round, so the new count has to be carried
        // back.
        round_.turnsWithout6Blue = move.turnsWithout6;
        StartRoutine(TurnRoutine(move.value, move.piece));
    });
}

Routine LudoController::TurnRoutine(int value, std::optional<Piece> botChosenPiece)
{
    doneSomething_ = true;
    boardView->DeactivateDiceEffect();
    boardView->DeactivateRings();
    co_await RotateDice(value, botChosenPiece);
    // A third six in a row is not played: no piece is offered, the notice appears, and the turn
    // passes after 1.8 seconds. ChangeTurn hides the notice again.
    if (!round_.IsThirdSix()) co_return AwaitPlayerChoosePiece();
    (round_.currentPlayer == Player::RED ? bottomTextObject : topTextObject)->SetShown(true);
    After(delayAfterThirdSix, [this] { ChangeTurn(); });
}

Routine LudoController::RotateDice(int value, std::optional<Piece> botMovePiece)
{
    EnableCurrentDice();
    boardView->dice().Roll(value, BoardView::diceRollDuration);
    PlayAudio(diceSound);
    co_await Seconds(BoardView::diceRollDuration);

    // The roll enters round_ only when the die has come to rest.
    round_.NoteRoll(value);
    // The computer's piece is noted before Save, so that the saved game holds its roll and its
    // choice together. It is empty when nothing can move.
    if (IsBot()) round_.NotePieceSelected(botMovePiece);
    Save();
    if (value == six) PlayAudio(diceSixSound);
    // Movable depends on the roll just noted, so this cannot be asked earlier. A lost roll gets
    // 0.5 seconds instead of 0.25, as no move follows to give the eye time.
    co_await Seconds(round_.Movable().empty() ? delayAfterLostRoll : delayBetweenDiceAndMove);
}

// --- the move ---------------------------------------------------------------------------------------

void LudoController::AwaitPlayerChoosePiece()
{
    auto movable = round_.Movable();
    boardView->SetInteractable(movable);
    // Without a legal move nobody is asked for anything, and the turn passes by itself. The
    // computer's piece was already noted in RotateDice, so only a short pause is needed before it
    // moves.
    if (movable.empty())
        After(variants().GetNoMovePossibleDelay(), [this] { ChangeTurn(); });
    else if (IsBot())
        After(delayOfBotMove, [this] { StartRoutine(MovePiece()); });
    else
        isChoosingPiece_ = true;
}

// The board changes only when the move has been shown: a game left meanwhile plays it again. Only a move
// that decides a game against the computer counts at once, and leaves nothing to go on with.
Routine LudoController::MovePiece()
{
    // A piece must have been noted by now, by OnPress for a person or by RotateDice for the
    // computer.
    Piece piece = round_.currentMovingPiece.value();
    auto way = round_.board.Way(piece, round_.lastDiceRoll);
    // The move is tried on a copy, which yields the captured pieces and the final arrangement,
    // while round_.board keeps the old position for the animation and for Save.
    Board after = round_.board;
    auto killed = after.Move(piece, round_.lastDiceRoll);
    // Asked now, because round_.MovePiece() below changes the round.
    bool wasLocked = !round_.currentMovingPieceStartSlot();
    boardView->SetInteractable({});
    if (isVsComputer) NoteIfMoveWins();
    Save();

    if (wasLocked) {
        PlayAudio(unlockPieceSound);
        co_await boardView->UnlockPieceRoutine(round_.board, piece);
    } else {
        ConsiderSafeNoCaptureToastShow(way.back());
        auto onStep = [this, piece](Slot slot) {
            PlayAudio(moveSound, {.pitch = PitchOf(slot, piece.player)});
        };
        Routine hops =
            boardView->MoveCo(round_.board, piece, way, variants().GetMoveSoundPlayPoint(), onStep);
        co_await std::move(hops);
        // Captures and the next turn wait until the toast, if there is one, has gone or had its
        // time.
        co_await ShowAnyQueuedToastNowThatMoved(piece);
    }
    if (!killed.empty()) {
        boardView->PlayKillEffect(way.back(), piece.player);
        PlayAudio(killSound);
        boardView->Arrange(after);  // the square is the piece's own now
        // ReturnSpawn gets the inverse of the duration, so the wait on the next line matches the
        // way back to the yard.
        for (Piece victim : killed) boardView->ReturnSpawn(victim, 1 / secondsBackToYard);
        co_await Seconds(secondsBackToYard);
    }
    // A popup opened during the animation holds up the outcome, so neither an arrival nor a new
    // turn happens behind it.
    co_await Until([this] { return !IsHeldByApp(); });

    // From here on round_ holds the new position, and the result tells whether the same side rolls
    // again.
    bool rollsAgain = round_.MovePiece();
    boardView->Arrange(round_.board);
    if (way.back().isFinal()) CelebrateArrival(piece);
    // CelebrateArrival may have ended the game, and then no further turn may be started.
    if (gameWon()) co_return;
    // Without a capture an ad is considered only after unlocking a piece, since CelebrateArrival
    // has already seen to arrivals. After a capture it is considered for a person, and the
    // computer waits 0.1 seconds before rolling.
    if (!rollsAgain)
        ChangeTurn();
    else if (killed.empty())
        GivePlayerAnotherMove(wasLocked, 0);
    else
        GivePlayerAnotherMove(!IsBot(), delayOfBotRollAfterCapture);
}

void LudoController::CelebrateArrival(Piece piece)
{
    ShowScores();
    Haptic::HeavyFeedback();
    // With four required, earlier arrivals fall through to the smaller effect, and MovePiece
    // carries on with the turn.
    if (round_.HasWon(piece.player, odds_.requireFourToEndToWin)) {
        boardView->PlayWinParticle(piece);
        return EndGame();
    }
    boardView->PlayOnePieceToEndEffect(piece);
    PlaySuccess();
    if (!IsBot()) ConsiderInterstitial();
}

// --- what follows it --------------------------------------------------------------------------------

void LudoController::GivePlayerAnotherMove(bool considerInterstitial, float extraBotWait)
{
    // AwaitRoll below sets this anew, and switches it off again for the computer.
    SetCanTap(true);  // an ad comes only while the game takes input
    if (considerInterstitial) ConsiderInterstitial();
    AwaitRoll();
    if (IsBot())
        After(extraBotWait, [this] { TakeTurn(); });
    else if (autoRollDice_)
        RollByItselfAfter(variants().GetAutoRollPlayerRollAgainDelay());
    else
        EnableCurrentButton();
}

void LudoController::ConsiderInterstitial()
{
    if (odds_.requireFourToEndToWin) ShowInterstitialMaybe(true, false, 0.2f, 1.65f);
}

void LudoController::ChangeTurn()
{
    ClearTurnSigns();
    // This must come before ShowTurn, AwaitRoll and the IsBot tests below, which all go by the
    // current player.
    round_.ChangeTurn();
    ShowTurn(round_.currentPlayer);
    AwaitRoll();

    // A variant can shorten the pause but not below zero: lowered by 0.3, it is 0.6 seconds.
    float showDelay = std::max(0.f, delayToShowButtonAtTurnChange - variants().ChangeTurnDelayLowering());
    if (!autoRollDice_) {
        After(showDelay, [this] { EnableCurrentButtonAndDice(); });
    } else if (IsBot()) {
        // Changing showDelay also shifts the computer's TakeTurn below, which keeps the die
        // visible 0.1 seconds before it is used. With no adjustments the die shows at 0.7 and the
        // turn starts at 0.8.
        showDelay += variants().GetAutoRollDelayAdj(AutoRollDelayOfComputer) - 0.2f;
        After(showDelay, [this] { EnableCurrentDice(); });
    } else {
        // With no adjustments this is 0.9 * 0.6 + 0.1, or 0.64 seconds.
        RollByItselfAfter(showDelay * 0.6f + variants().GetAutoRollDelayAdj(AutoRollDelayOfPerson) + 0.1f);
    }
    if (IsBot()) After(delayBotTurn + showDelay, [this] { TakeTurn(); });
}

// Clears both sides' signs without asking whose turn it is, so it works before or after the round
// changes.
void LudoController::ClearTurnSigns()
{
    canTapToRoll_ = isChoosingPiece_ = false;
    queuedSafeNoCaptureToastShowSlot_.reset();
    for (auto& sign : {bottomButton, topButton, bottomTextObject, topTextObject}) sign->SetShown(false);
    boardView->SetInteractable({});
    boardView->DeactivateRings();
    boardView->HideDice();
}

}  // namespace lumidor::ludo
