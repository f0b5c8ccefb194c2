/*
 * Runs a game from the deal or a saved position to the result. BeginMove either offers pits to a
 * person or starts the computer's search, and both ways end in SelectHole. That plays the move on
 * a copy of the board, waits for the seeds on the screen, and then stores the copy in board_,
 * saves, and passes on to the next move or to the end. Input is blocked from the start of a move
 * until BeginMove reaches a person again.
 */
#include "games/board/mancala/controller.h"

#include "foundation/log/enforce.h"
#include "foundation/log/log.h"
#include "foundation/test_helper.h"
#include "foundation/text/format.h"
#include "gameframework/widgets/turn_background.h"
#include "games/board/mancala/computer_player.h"
#include "platform/scene/time.h"

namespace lumidor::mancala {
namespace {

enum BlockingReason { NotAPersonsTurn = 1 };

constexpr float secondsOfSweep = 2.7f, delayBetweenCatchSounds = 0.05f;

constexpr auto clickOnHoleSound = "scoop", captureSound = "capture",
               lastBallDropOnMancalaSound = "extra_turn", ballDropOnMancalaSound = "store",
               ballDropOnHoleSound = "pit";

}  // namespace

void MancalaController::OnStart()
{
    BoardGameController::OnStart();
    UseTestHelper(*this, &MancalaController::onTestLevelChanged);
    boardView->onSeedArrived = [this](int hole, int count) { OnSeedArrived(hole, count); };
    // Two people sit at opposite ends of the device, so BLUE's counts are turned to face their
    // player.
    for (int hole = 0; hole < numHoles; ++hole)
        if (!isVsComputer && OwnerOf(hole) == Player::BLUE) boardView->HoleAt(hole).TurnLabel();

    bool resumed = KeepSaved({
        .key = SlotKey("mancala"),
        .write = [this] { return SerializeState(board_); },
        .read = [this](auto& text) { board_ = DeserializeState(text); },
    });
    // A resumed game skips StartFrom, because the read callback has already filled board_.
    if (resumed) {
        OnDidLoad();
        StartRoutine(OpenCo());
    } else {
        SetupFreshGame();
    }
    PaintBackground(board_.currentPlayer);
}

// The background takes on the colour of the side to move, faster and faster, within a second.
void MancalaController::OnFrame()
{
    // Tested before the time is added, so the blend gets one last call with a value above 1 before
    // it rests. ChangeTurn sets the timer back to 0 to start it again.
    if (changeBackgroundTimer_ > 1) return;
    changeBackgroundTimer_ += Time::Delta();
    BlendBackground(*gameCamera, board_.currentPlayer, changeBackgroundTimer_);
}

void MancalaController::SetupFreshGame()
{
    StartFrom(
        Board::Dealt(difficultySetting == Difficulty::Easy ? 3 : 4, gameView()->GetNextStartingPlayer()));
}

void MancalaController::onTestLevelChanged(const MancalaTestData& testData)
{
    if (ResultCounts()) return;
    if (testData.ballsPerHole.size() != numHoles)
        return Log::Error("TestData has insuficient ballsPerHole Data");
    Board board{.currentPlayer = testData.playerPlaying};
    std::ranges::copy(testData.ballsPerHole, board.holes.begin());
    // The tests all come before EndRound, so a refused position leaves the current round as it is.
    // The view has room for mostSeeds seeds.
    if (!Enforce::LessThanOrEqual(board.NumSeeds(), mostSeeds) || !Enforce::False(board.IsGameOver())) return;
    EndRound();
    StartFrom(board);
}

void MancalaController::StartFrom(const Board& board)
{
    board_ = board;
    doneSomething_ = false;
    StartRoutine(OpenCo());
}

Routine MancalaController::OpenCo()
{
    Block(NotAPersonsTurn);
    boardView->Show(board_);
    ShowScores();
    co_await ReadyCo();
    ChangeTurn();
}

void MancalaController::ShowScores()
{
    for (auto side : {Player::RED, Player::BLUE}) gameView()->UpdateScore(side, board_.ScoreOf(side));
}

void MancalaController::BeginMove()
{
    if (IsComputer(board_.currentPlayer)) return BotMove();
    boardView->Offer(board_.GetMoves());
    Unblock(NotAPersonsTurn);
}

void MancalaController::BotMove()
{
    // The search holds copies of the board and the difficulty and does not capture the controller,
    // so it depends on nothing that changes meanwhile.
    auto search = [board = board_, difficulty = difficultySetting](Random& random) {
        return Bot::ChoosePit(board, difficulty, random);
    };
    // back() needs a move to exist, so BeginMove must not be reached once the game is over.
    auto fallback = [this] { return board_.GetMoves().back(); };
    auto play = [this](int pit) { StartRoutine(SelectHole(pit)); };
    Think(search, fallback, play, {.atLeast = timeToPlay});
}

void MancalaController::OnMouseTap(int pit)
{
    if (canTap() && board_.CanPlay(pit)) StartRoutine(SelectHole(pit));
}

Routine MancalaController::SelectHole(int pit)
{
    Block(NotAPersonsTurn);
    doneSomething_ = true;
    PlayAudio(clickOnHoleSound);
    // The rules are settled first, because the animation needs to know whether and where the
    // sowing captures. board_ keeps the old position until the seeds have landed, so a save in
    // between writes the position before the move.
    Board after = board_;
    Sowing sowing = after.Move(pit);
    co_await boardView->TransferBalls(pit);
    if (sowing.captures) {
        PlayAudio(captureSound);
        co_await boardView->CaptureOppositeHoleRoutine(sowing.lastHole);
    }
    board_ = after;
    if (board_.IsGameOver()) {
        for (auto side : {Player::RED, Player::BLUE}) scores().Set(side, board_.ScoreOf(side));
        NoteScores();  // the app may be closed during the sweep
    }
    Save();
    // A capture ends in a pit and not in a store, so it brings no extra turn.
    if (sowing.captures)
        ApplyRuleAfterCapture();
    else
        ApplyRuleAfterMove(sowing.lastHole);
}

void MancalaController::ApplyRuleAfterMove(int lastHole)
{
    if (board_.IsGameOver()) return GameOver();
    // Sowing skips the other side's store, so a last seed in a store is in the mover's own. The
    // same side then goes on through BeginMove, without ChangeTurn and its new background blend.
    if (!IsMancala(lastHole)) return ChangeTurn();
    PlayAudio(lastBallDropOnMancalaSound);
    boardView->HoleAt(lastHole).CollectEffect();
    BeginMove();
}

void MancalaController::ApplyRuleAfterCapture()
{
    if (board_.IsGameOver()) return GameOver();
    ChangeTurn();
}

void MancalaController::ChangeTurn()
{
    // This announces the side and does not switch it: Board::Move has already set currentPlayer,
    // and so has the deal.
    gameView()->ChangeTurn(board_.currentPlayer);
    changeBackgroundTimer_ = 0;
    BeginMove();
}

void MancalaController::GameOver()
{
    boardView->Sweep();
    StartRoutine(DelayEndGame());
}

Routine MancalaController::DelayEndGame()
{
    co_await Seconds(secondsOfSweep);
    ShowScores();  // by the rules, wherever the seeds are by now
    GameFinished();
}

void MancalaController::OnSeedArrived(int hole, int count)
{
    // The count is that of the seeds on the screen, so the score climbs seed by seed while board_
    // still holds the old position.
    if (IsMancala(hole) && !gameWon()) gameView()->UpdateScore(OwnerOf(hole), count);
    PlayCatchSound(hole);
}

void MancalaController::PlayCatchSound(int hole)
{
    if (!timeSinceCatchSound_.IsNotStartedOrTimeSince(delayBetweenCatchSounds)) return;
    // Reset only when a sound plays. Seeds landing at 0, 0.03 and 0.06 s sound at 0 and 0.06; with
    // a reset on each seed, a steady stream would stay silent after the first.
    timeSinceCatchSound_.Reset();
    PlayAudio(IsMancala(hole) ? ballDropOnMancalaSound : ballDropOnHoleSound, {.randomPitch = 0.06f});
}

std::string MancalaController::DescribeState()
{
    return Format("{0} to move, {1} : {2}\n{3}", board_.currentPlayer, board_.ScoreOf(Player::RED),
                  board_.ScoreOf(Player::BLUE), board_.ToString());
}

}  // namespace lumidor::mancala
