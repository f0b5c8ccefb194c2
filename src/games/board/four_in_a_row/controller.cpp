/*
 * Runs a game of four in a row from its start or resumption to the result. BeginTurn hands the
 * turn to a finger or to the computer's search; either way the chosen column goes to PlayTurn,
 * which changes and saves the game first and then lets the disc fall on the view. After that the
 * next turn begins or EndGame shows the result. Input stays off from a move until a person's next
 * turn.
 */
#include "games/board/four_in_a_row/controller.h"

#include "foundation/test_helper.h"
#include "gameframework/effects/vfx_manager.h"
#include "games/board/four_in_a_row/computer_player.h"
#include "games/board/shared/online.h"
#include "models/ab_settings.h"
#include "models/debug_options.h"

namespace lumidor::four_in_a_row {
namespace {

constexpr float changeTurnAnimationDuration = 0.3f, delayForEnablingInputAfterTurnAnimation = 0.1f;
constexpr float longestFall = 3;
constexpr float secondsOfAnswer = 1;
constexpr Vec2 delayToStartTurnForAI{0.5f, 2};  // on top of that, online
constexpr float delayBeforeWinnerAnimation = 1, secondsBeforeResult = 1;
constexpr float pinHitEffectSize = 0.1f;

constexpr auto pinHittingBottomSoundEffect = "land", highlightingColumnSoundEffect = "column",
               winnerLineSoundEffect = "four";

// There must be a free column, or the loop runs past the last one. Turns begin on unfinished
// boards, which have one.
int FirstFreeColumn(const Connect4Board& board)
{
    int column = 0;
    while (!board.ColumnFree(column)) ++column;
    return column;
}

}  // namespace

// --- games ------------------------------------------------------------------------------------------

void ControllerConnect4::OnStart()
{
    BoardGameController::OnStart();
    UseTestHelper(*this, &ControllerConnect4::OnTestLevelChanged);
    InitAbSettings(Variants::experiments);
    abSettings()->ExcludeValue(AbIndexes::MediumShallower, 0, AbSettings::UserSet::OnlyNewUsers);
    DebugOptions::CreateCategory("Connect-4");
    PlaceControls();

    bool resumed = KeepSaved({
        .key = SlotKey("connect4"),
        .write = [this] { return SerializeState(game_); },
        .read = [this](auto& text) { game_ = DeserializeState(text); },
    });
    if (resumed)
        StartRoutine(RestoreGameState(false));
    else
        StartFreshGame();
    PaintBackground(game_.currentPlayer);
}

void ControllerConnect4::PlaceControls()
{
    if (isVsComputer) ShowBannerAd();
    if (!playingOnlineMode()) return gameView()->PlaceUIExitAtTop();
    gameView()->PlaceUIScoreAtTopCenter();
    gameView()->PlaceUIExitAtBottomCenter();
    gameView()->PrepareTurnTimer();
}

void ControllerConnect4::StartFreshGame()
{
    game_ = {.currentPlayer = gameView()->GetNextStartingPlayer()};
    finger_.reset();
    SetInputEnabled(false);
    boardView->Show(game_.board);
    // A person sees the disc before the turn begins; the computer gets none.
    if (!IsComputer(game_.currentPlayer)) boardView->ShowFloatingPiece(game_.currentPlayer);
    StartRoutine(CheckForFirstAction());
}

void ControllerConnect4::OnTestLevelChanged(const Connect4TestData& testData)
{
    if (!canTap() || ResultCounts()) return;
    EndRound();
    game_ = testData.connect4LoadedData;
    StartRoutine(RestoreGameState(true));
}

// The saved discs fall again, layer by layer.
Routine ControllerConnect4::RestoreGameState(bool fromTestScenario)
{
    SetInputEnabled(false);
    // This empties the view while game_ keeps its discs; DropCoing then refills the view alone.
    boardView->Show({});
    auto columnsData = game_.board.GetColumnsData();
    // Counting the discs that are left ends the loop at the top layer: columns of 2 and 1 discs
    // give two drops at height 0 and one at height 1.
    for (int height = 0, left = game_.board.NumDiscs(); left > 0; ++height) {
        for (int column = 0; column < Connect4Board::Columns; ++column) {
            auto player = columnsData[column].TryGetPlayerIdForHeight(height);
            if (!player) continue;
            DropCoing(*player, column);
            --left;
            co_await Seconds(0.05);
        }
        co_await Seconds(0.2);
    }
    co_await Seconds(0.25);
    if (!fromTestScenario) OnDidLoad();
    co_await CheckForFirstAction();
}

Routine ControllerConnect4::CheckForFirstAction()
{
    co_await ReadyCo();
    // A saved game may already be decided, since PlayTurn saves the last move too.
    if (game_.board.CheckGameEnd())
        co_await EndGame();
    else
        BeginTurn(waitAfterPinHitsTheBottom + secondsOfAnswer);
}

Routine ControllerConnect4::EndGame()
{
    co_await Seconds(delayBeforeWinnerAnimation);
    if (auto winner = game_.board.Winner()) {
        boardView->ShowWinnerLine(game_.board);
        PlayAudio(winnerLineSoundEffect);
        GameFinished(*winner, secondsBeforeResult);
    } else {
        boardView->PlayWipeAnimation();
        scores().Reset();
        GameFinished(secondsBeforeResult);
    }
}

// --- turns ------------------------------------------------------------------------------------------

void ControllerConnect4::BeginTurn(float secondsOfThought)
{
    Player player = game_.currentPlayer;
    ChangeCameraColorAndShowTurnAnimation(player);
    // The computer's turn leaves here, so it shows no floating disc and input stays off.
    if (IsComputer(player)) return PerformBotPlay(secondsOfThought);
    boardView->ShowFloatingPiece(player);
    SetInputEnabled(true, delayForEnablingInputAfterTurnAnimation);
}

void ControllerConnect4::SetInputEnabled(bool enabled, float delay)
{
    // Holding the finger again after the change brings the disc to it at once, or back to the
    // middle when input goes off.
    auto change = [this, enabled] {
        inputEnabled_ = enabled;
        OnHold(finger_);  // it may have gone down before the turn
    };
    DoAfterDelay(delay, change, true);
}

void ControllerConnect4::ChangeCameraColorAndShowTurnAnimation(Player turn)
{
    DoAfterDelay(changeTurnAnimationDuration, [this, turn] { ShowTurn(turn, changeTurnAnimationDuration); });
    board::StartTurnTimer(*this, turn);
}

void ControllerConnect4::TurnTimerCompleted()
{
    SetInputEnabled(false);
    // Time ran out without a line of four, so the game ends directly and not through EndGame,
    // which would find no winner and treat it as a draw.
    GameFinished(PlayerMethods::Invert(game_.currentPlayer), delayBeforeWinnerAnimation);
}

void ControllerConnect4::PerformBotPlay(float secondsOfThought)
{
    // After a landed disc the online computer takes at least 1.5 to 3 seconds: 1 plus a random 0.5
    // to 2.
    if (playingOnlineMode())
        secondsOfThought += Random::Current().Float(delayToStartTurnForAI.x, delayToStartTurnForAI.y);
    auto strength = Strength::Of(difficultySetting, GetDifficultyInterval().y, {abSettings()->Values()});
    // Holds its own copy of the board, so it can try moves without touching game_. There is a
    // value to take because a turn begins on an unfinished board.
    auto search = [board = game_.board, strength](Random& random) {
        return PlayMinMaxAi(board, strength, random).value();
    };
    auto fallback = [this] { return FirstFreeColumn(game_.board); };
    auto play = [this](int column) { PlayColumnAi(column); };
    Think(search, fallback, play, {.atLeast = secondsOfThought});
}

void ControllerConnect4::OnHold(std::optional<Vec2> finger)
{
    // Stored even while input is off, so that SetInputEnabled can pick it up later; just the local
    // copy is dropped.
    finger_ = finger;
    if (!TakesInput()) finger.reset();
    boardView->HoldFloatingPiece(finger);
    auto column = finger ? BoardView::ColumnAt(*finger) : std::nullopt;
    // Sounds on entering a column. Leaving the grid clears the last one, so coming back to it
    // sounds again.
    if (column && column != lastHighlightedCol_)
        PlayAudio(highlightingColumnSoundEffect, {.volume = 0.5f, .channel = 3});
    lastHighlightedCol_ = column;
}

void ControllerConnect4::PinRelease(Vec2 finger)
{
    OnHold({});
    auto column = BoardView::ColumnAt(finger);
    // A release beside the grid or over a full column plays nothing, and the turn goes on.
    if (TakesInput() && column && game_.board.ColumnFree(*column)) PlayColumnPlayer(*column);
}

// A person who has won knows it already, so the game ends without waiting for the disc.
void ControllerConnect4::PlayColumnPlayer(int column)
{
    auto& pin = PlayTurn(column);
    StartRoutine(game_.board.CheckGameEnd() ? EndGame() : SetInputActiveAfterPinHitBottom(pin));
}

void ControllerConnect4::PlayColumnAi(int column)
{
    StartRoutine(SetInputActiveAfterPinHitBottom(PlayTurn(column)));
}

Connect4Pin& ControllerConnect4::PlayTurn(int column)
{
    SetInputEnabled(false);
    gameView()->StopTurnTimer();
    // The turn passes before the save, so a resumed game continues with the other player. The
    // column must be free, because the result of DropCoin is not looked at here.
    Player player = std::exchange(game_.currentPlayer, PlayerMethods::Invert(game_.currentPlayer));
    game_.board.DropCoin(player, column);
    NoteIfGameEnds();
    Save();
    return DropCoing(player, column);
}

// The result counts before the disc has landed: the app may be closed meanwhile.
void ControllerConnect4::NoteIfGameEnds()
{
    if (!game_.board.CheckGameEnd()) return;
    scores().Reset();
    if (auto winner = game_.board.Winner()) scores().Set(*winner, 1);
    NoteScores();
}

Routine ControllerConnect4::SetInputActiveAfterPinHitBottom(Ref<Connect4Pin> pin)
{
    // The wait is limited to 3 seconds, so a disc that reports no landing does not hold up the
    // game.
    co_await Until([pin] { return pin->HasCollided(); }, longestFall);
    co_await Seconds(waitAfterPinHitsTheBottom);
    if (game_.board.CheckGameEnd())
        co_await EndGame();
    else
        BeginTurn(secondsOfAnswer);
}

Connect4Pin& ControllerConnect4::DropCoing(Player player, int column)
{
    auto& pin = boardView->Drop(player, column);
    // BLUE's discs land with a higher pitch than RED's, and the effect sits half a pitch below the
    // disc's centre, where it touches down.
    pin.AudioPlayAction = [this, &pin, player] {
        PlayAudio(pinHittingBottomSoundEffect,
                  {.pitch = player == Player::RED ? 1 : 1.2f, .volume = 0.5f, .channel = 3});
        VFXManager::EsplosioneFrontView(object, {.at = pin.object.ToWorld({0, -pitch / 2}),
                                                 .colore = Palette::ink,
                                                 .dimensione = pinHitEffectSize});
    };
    return pin;
}

std::string ControllerConnect4::DescribeState()
{
    return Format("{0} to move, discs {1}\n{2}", game_.currentPlayer, game_.board.NumDiscs(),
                  game_.board.ToString());
}

}  // namespace lumidor::four_in_a_row
