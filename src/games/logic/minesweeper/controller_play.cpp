// One board, from the first dig to the win or the loss.
#include "foundation/random_pick.h"
#include "framework/haptic.h"
#include "gameframework/widgets/power_button.h"
#include "gameframework/widgets/powerup_count_handler.h"
#include "games/logic/minesweeper/board_view.h"
#include "games/logic/minesweeper/controller.h"

namespace lumidor::minesweeper {
namespace {

constexpr float secondsBeforeWinSound = 0.3f, secondsBeforeWin = 1.1f, secondsAfterLastMine = 0.9f;
// A semitone is a factor of 2^(1/12), so two of them make about 1.1225.
constexpr float twoSemitonesUp = 1.1224555f;

}  // namespace

// --- digging and flagging ---------------------------------------------------------------------------

void Minesweeper::Reveal(Vec2i at)
{
    auto& field = BoardState();
    // Squares that can't be dug are passed over before anything is counted, so Chord can hand over
    // its squares one by one without checking them again.
    if (!field.GetCell(at).CanBeDug()) return;
    cantTapFlagToast_.OnCorrectEvent();
    // The board is generated around the first dig, so this must come before the square's type is
    // read. The position is kept because FindHint needs it later.
    if (State().moveN == 0) {
        field.Generate(mineCount_, at);
        State().firstMove = at;
    }
    ++State().moveN;

    if (field.Get(at).IsMine()) {
        Explode(at);
    } else if (field.Get(at).type == Cell::Type::Number) {
        field.Open(at);
        if (digNumberSquaresToo) board->DoDigEffect(at);
        PlayAudio(numberSound);
    } else {
        StartRoutine(Flood(at));
        if (variants_.haptic.onRevealOfEmpty)
            (variants_.hapticOnRevealOfEmptyIsMedium ? Haptic::MediumFeedback : Haptic::LightFeedback)();
        PlayAudio(clearSound, {.volume = 0.85f});
    }
    // After Explode this returns at once, as `gameover_` is set by then. So the safe squares that
    // a chord digs after a mine can't win the game.
    CheckWinCondition();
    Redraw();
    Save();
}

// Spreads by one ring of squares at a time.
Routine Minesweeper::Flood(Vec2i from)
{
    // The first square is opened here; from then on OpenAround opens the next ring and returns it,
    // until a ring comes back empty.
    BoardState().Open(from);
    for (std::vector ring(1, from); !ring.empty(); ring = BoardState().OpenAround(ring)) {
        for (Vec2i at : ring)
            if (digNumberSquaresToo || BoardState().Get(at).type == Cell::Type::Empty) board->DoDigEffect(at);
        Redraw();
        // With a step of 0 the routine never waits here, and the rings all open in one go.
        if (floodDelayStep > 0) co_await Seconds(floodDelayStep);
    }
    // Reveal saved when the flood had only begun, so the finished state is saved again.
    Save();
}

// Toggles the flag, for the player's taps and for hints alike. Only a direct input tells the toast
// about tapping flags that the player has got it right.
void Minesweeper::Flag(Vec2i at, bool isDirectUserInput)
{
    auto& cell = BoardState().Get(at);
    if (cell.revealed) return;
    if (isDirectUserInput) cantTapFlagToast_.OnCorrectEvent();
    cell.flagged = !cell.flagged;
    Redraw();
    PlayAudio(flagSound, {.pitch = 0.8f});
    Haptic::LightFeedback();
    board->DoFlagEffect(at);
    Save();
    // A change of flags starts the wait for the wrong-flag toast anew, so it doesn't interrupt a
    // player who is still correcting them.
    if (needToUnflagTimer_) needToUnflagTimer_->Reset();
}

// --- losing -----------------------------------------------------------------------------------------

void Minesweeper::Explode(Vec2i at)
{
    // Marked before the check for `gameover_`, so that each mine of a chord is marked and
    // TakeExtraLife can cover them all again. With two mines in one chord, both explode but the
    // popup opens and the stats change once.
    BoardState().Get(at).exploded = true;
    ExplodeOne(at);
    if (gameover_) return;  // a further mine of the same chord
    SetCanTap(false);
    UpdateStats(false);
    gameover_ = State().gameIsFinished = true;
    auto onAnswer = [this, at](bool gotLife) {
        if (gotLife)
            TakeExtraLife();
        else
            ReallyExplode(at);
    };
    ShowExtraLifePopup(onAnswer, {hintButton});
}

void Minesweeper::ExplodeOne(Vec2i at)
{
    board->DoExplodeEffect(at);
    BoardState().Get(at).revealed = true;
    Haptic::HeavyFeedback();
    PlayAudio(mineSound);
    Redraw();
}

// Takes back what Explode did: the end of the game, the failed game in the stats, the block on
// taps and the opened mines. Safe squares that the same chord dug stay open. A new side effect in
// Explode needs its counterpart here.
void Minesweeper::TakeExtraLife()
{
    gameover_ = State().gameIsFinished = false;
    ++State().extraLifesUsed;
    UndoStatsFail();
    for (Vec2i at : BoardState().Where(&Cell::exploded))
        BoardState().Get(at).exploded = BoardState().Get(at).revealed = false;
    Redraw();
    SetCanTap(true);
    Save();  // a life that was paid for must not be lost
}

// Lays out the whole sequence at once as delayed calls. With three mines they go off after 1, 2
// and 3 steps, wrong flags are crossed out after 4, and the game ends 0.9 seconds later.
void Minesweeper::ReallyExplode(Vec2i at)
{
    ExplodeOne(at);
    float delay = explodeDelayStep;
    for (Vec2i mine : Shuffled(BoardState().Where(&Cell::IsMine), Random::Effects())) {
        DoAfterDelay(delay, [this, mine] { ExplodeOne(mine); });
        delay += explodeDelayStep;
    }
    DoAfterDelay(delay, [this] {
        for (Vec2i flag : BoardState().WrongFlags()) board->CrossOut(flag);
    });
    GameOverFail(delay + secondsAfterLastMine);
}

// --- winning ----------------------------------------------------------------------------------------

// A win counts as soon as it is sure, even if a flood is still on its way to the last squares.
void Minesweeper::CheckWinCondition()
{
    if (gameover_) return;
    // The floods are run to their end on a separate field, so the shown board goes on spreading
    // ring by ring.
    Minefield field = BoardState();
    // FinishFloods tells how many steps were left. With 4 steps of 0.05 seconds, the success
    // follows after 0.2 + 1.1 = 1.3 seconds.
    float secondsOfFlood = float(field.FinishFloods()) * floodDelayStep;
    if (field.NumLeftToClear() > 0) return;
    // Set first, so that later calls stop at the top and the win is counted and rewarded once.
    gameover_ = State().gameIsFinished = true;
    GiftHint();
    UpdateStats(true);
    StartRoutine(ShowWinCo());
    GameOverSuccess(secondsOfFlood + secondsBeforeWin);
}

Routine Minesweeper::ShowWinCo()
{
    // The win was decided on the finished copy; the mines get their flags only when the real board
    // has caught up.
    co_await Until([this] { return BoardState().NumLeftToClear() == 0; });
    auto mines = BoardState().Where(&Cell::IsMine);
    for (Vec2i mine : mines) BoardState().Get(mine).flagged = true;
    Redraw();
    co_await Seconds(secondsBeforeWinSound);
    Haptic::HeavyFeedback();
    PlayAudio(winSound, {.pitch = twoSemitonesUp});
    for (Vec2i mine : mines) board->DoWinEffect(mine);
}

void Minesweeper::GiftHint()
{
    auto& state = State();
    // An interval of 0 means that none was set yet, so the initial one from the settings is filled
    // in before GiftFreeUse works with it.
    if (state.currentExtraHintEvery == 0) {
        state.currentExtraHintEvery = settings().extraHintEveryInitial;
        PrefixedLog("CheckWinCondition")
            .Warning(Format("Setting CurrentExtraHintEvery to initial value {0}, as was 0",
                            state.currentExtraHintEvery));
    }
    if (GiftFreeUse(state.numHintsRemaining, state.numSolvedSinceLastHintGift, state.currentExtraHintEvery,
                    settings().extraHintEveryMax))
        UpdateHintButton(true);
}

}  // namespace lumidor::minesweeper
