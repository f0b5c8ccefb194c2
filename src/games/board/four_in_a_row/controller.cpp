#include "games/board/four_in_a_row/controller.h"

#include "gameframework/effects/vfx_manager.h"
#include "games/board/four_in_a_row/computer_player.h"
#include "models/ab_settings.h"

namespace lumidor::four_in_a_row {
namespace {

constexpr float changeTurnAnimationDuration = 0.3f, delayForEnablingInputAfterTurnAnimation = 0.1f;
constexpr float waitAfterPinHitsTheBottom = 1, longestFall = 3;
constexpr float secondsOfAnswer = 1, secondsOfFirstAnswer = waitAfterPinHitsTheBottom + secondsOfAnswer;
constexpr Vec2 delayToStartTurnForAI{0.5f, 2};  // on top of that, online
constexpr float delayBeforeWinnerAnimation = 1, secondsBeforeResult = 1;
constexpr float pinHitEffectSize = 0.1f;

constexpr auto pinHittingBottomSoundEffect = "land", highlightingColumnSoundEffect = "column",
               winnerLineSoundEffect = "four";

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
    InitAbSettings({9, 6, 6, 9}, {.deprecated = {EasyNextBest, OldEasyShallower}});
    if (auto* ab = abSettings()) ab->ExcludeValue(MediumShallower, 0, AbSettings::UserSet::OnlyNewUsers);
    if (isVsComputer) ShowBannerAd();
    if (playingOnlineMode()) gameView()->PrepareTurnTimer();

    bool resumed = KeepSaved({
        .key = SlotKey("connect4"),
        .write = [this] { return SerializeState(game_); },
        .read = [this](auto& text) { game_ = DeserializeState(text); },
        .isOver = [this] { return game_.board.CheckGameEnd(); },
    });
    if (resumed)
        StartRoutine(RestoreGameState());
    else
        StartFreshGame();
    PaintBackground(game_.currentPlayer);
}

void ControllerConnect4::StartFreshGame()
{
    game_ = {.currentPlayer = gameView()->GetNextStartingPlayer()};
    inputEnabled_ = false;
    boardView->Show(game_.board);
    boardView->ShowFloatingPiece(game_.currentPlayer);
    StartRoutine(CheckForFirstAction());
}

// The saved discs fall again, layer by layer.
Routine ControllerConnect4::RestoreGameState()
{
    for (int height = 0, left = game_.board.NumDiscs(); left > 0; ++height) {
        for (int column = 0; column < Connect4Board::Columns; ++column) {
            auto player = game_.board.At(Connect4Board::CellAt(column, height));
            if (!player) continue;
            DropPin(*player, column);
            --left;
            co_await Seconds(0.05);
        }
        co_await Seconds(0.2);
    }
    co_await Seconds(0.25);
    OnDidLoad();
    co_await CheckForFirstAction();
}

Routine ControllerConnect4::CheckForFirstAction()
{
    co_await ReadyCo();
    if (game_.board.CheckGameEnd())
        co_await EndGame();
    else
        BeginTurn(secondsOfFirstAnswer);
}

Routine ControllerConnect4::EndGame()
{
    co_await Seconds(delayBeforeWinnerAnimation);
    if (auto winner = game_.board.Winner()) {
        boardView->ShowWinnerLine(game_.board.ReturnWinnerPins().value());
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
    if (IsComputer(player)) return PerformBotPlay(secondsOfThought);
    boardView->ShowFloatingPiece(player);
    DoAfterDelay(delayForEnablingInputAfterTurnAnimation, [this] { inputEnabled_ = true; });
}

void ControllerConnect4::ChangeCameraColorAndShowTurnAnimation(Player turn)
{
    DoAfterDelay(changeTurnAnimationDuration, [this, turn] { ShowTurn(turn, changeTurnAnimationDuration); });
    if (playingOnlineMode()) gameView()->StartTurnTimer(turn, turnDuration, [this] { TurnTimerCompleted(); });
}

void ControllerConnect4::TurnTimerCompleted()
{
    inputEnabled_ = false;
    GameFinished(PlayerMethods::Invert(game_.currentPlayer), delayBeforeWinnerAnimation);
}

void ControllerConnect4::PerformBotPlay(float secondsOfThought)
{
    if (playingOnlineMode())
        secondsOfThought += Random::Current().Float(delayToStartTurnForAI.x, delayToStartTurnForAI.y);
    auto strength = Strength::Of(difficultySetting, GetDifficultyInterval().y, AbVariants());
    auto search = [board = game_.board, strength](Random& random) {
        return PlayMinMaxAi(board, strength, random).value();
    };
    auto fallback = [this] { return FirstFreeColumn(game_.board); };
    auto play = [this](int column) { StartRoutine(PlayTurn(column)); };
    Think(search, fallback, play, {.atLeast = secondsOfThought});
}

void ControllerConnect4::OnHold(std::optional<Vec2> finger)
{
    if (!TakesInput()) finger.reset();
    boardView->HoldFloatingPiece(finger);
    auto column = finger ? BoardView::ColumnAt(*finger) : std::nullopt;
    if (column && column != lastHighlightedCol_) PlayAudio(highlightingColumnSoundEffect, {.volume = 0.5f});
    lastHighlightedCol_ = column;
}

void ControllerConnect4::PinRelease(Vec2 finger)
{
    OnHold({});
    auto column = BoardView::ColumnAt(finger);
    if (TakesInput() && column && game_.board.ColumnFree(*column)) StartRoutine(PlayTurn(*column));
}

Routine ControllerConnect4::PlayTurn(int column)
{
    inputEnabled_ = false;
    gameView()->StopTurnTimer();
    Player player = std::exchange(game_.currentPlayer, PlayerMethods::Invert(game_.currentPlayer));
    game_.board.DropCoin(player, column);
    Save();
    Ref<Connect4Pin> pin = DropPin(player, column);

    // A person who has won knows it already; the computer's last disc is given time to be seen.
    if (!game_.board.CheckGameEnd() || IsComputer(player)) {
        co_await Until([pin] { return pin->HasCollided(); }, longestFall);
        co_await Seconds(waitAfterPinHitsTheBottom);
    }
    if (game_.board.CheckGameEnd())
        co_await EndGame();
    else
        BeginTurn(secondsOfAnswer);
}

Connect4Pin& ControllerConnect4::DropPin(Player player, int column)
{
    auto& pin = boardView->Drop(player, column);
    pin.AudioPlayAction = [this, &pin, player] {
        PlayAudio(pinHittingBottomSoundEffect, {.pitch = player == Player::RED ? 1 : 1.2f, .volume = 0.5f});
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
