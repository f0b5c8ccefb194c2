/*
 * Runs a game of reversi between the rules, the board view and the host. A game is loaded or
 * begun, and BeginTurn then either opens the board to taps or has the computer think. Both ways
 * end in OnMoveMade, which saves, plays the animation and leads to the next turn or the result.
 * The rules are always ahead of the screen: the move is made in the GameState before anything is
 * shown. `canMove_` keeps taps out in the meantime.
 */
#include "games/board/reversi/controller.h"

#include "foundation/log/timed_log.h"
#include "framework/haptic.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/widgets/game_score_two_player.h"
#include "models/ab_settings.h"
#include "ui/smart_toast.h"

namespace lumidor::reversi {
namespace {

using enum ReversiPlayer;

// A computer that opens a new game thinks for at least a second, so that players can take in the
// board first.
constexpr float secondsBeforeStart = 0.5f, secondsBeforeComputerOpens = 1;
constexpr float secondsBeforeFlips = 0.3f, secondsAfterFlips = 0.7f, secondsBeforeResult = 1;

constexpr auto spawnSound = "spawn", flipSound = "flip";

}  // namespace

// KeepSaved comes before GameInit because its answer decides between loading and dealing. The
// background is painted last, as a new game may have changed who plays Black.
void ControllerReversi::OnStart()
{
    DisposableTimer timer("Reversi.Start()", {.logTimeTakenAsInfo = true});
    BoardGameController::OnStart();
    InitAbSettings(Variants::experiments);
    // An untouched opening is not worth keeping.
    bool hasLoadedState = KeepSaved({
        .key = SlotKey("reversi"),
        .write = [this] { return SerializeState(state_); },
        .read = [this](auto& text) { state_ = DeserializeState(text); },
        .isOver = [this] { return Game() == GameState(); },
    });
    gameView()->PlaceUIScoreAtBottom();
    gameView()->PlaceUIExitAtTop();
    debugInfoText->Set("Difficulty: " + EnumName(difficultySetting));
    GameInit(hasLoadedState);
    PaintBackground(PlayerOf(Game().CurrentPlayer));
}

// Also the way in for Restart. Either branch must have settled the state before ShowFirstTurnCo
// reads whose turn it is.
void ControllerReversi::GameInit(bool hasLoadedState)
{
    DisposableTimer timer("Reversi.GameInit()");
    if (hasLoadedState)
        InitLoadedGame();
    else
        InitNewGame();
    StartRoutine(ShowFirstTurnCo());
}

// The strength is not part of the saved state, so it is set up again here. A computer to move gets
// no minimum time to think.
void ControllerReversi::InitLoadedGame()
{
    if (isVsComputer) SetUpBot();
    AddStartDiscs();
    OnDidLoad();
    StartRoutine(StartGame(0));
}

void ControllerReversi::InitNewGame()
{
    // Replaces the whole state, so the game and the bot's colour return to their defaults. It must
    // precede SetUpBot and AddStartDiscs, which read the state.
    state_ = {.startingPlayer = gameView()->GetNextStartingPlayer()};
    if (isVsComputer) SetUpBot();
    AddStartDiscs();
    PlayAudio(spawnSound, {.channel = 3});
    StartRoutine(StartGame(secondsBeforeComputerOpens));
}

void ControllerReversi::SetUpBot()
{
    state_.botPlayer = state_.ColorOfBlue();
    strength_ = Strength::Of(difficultySetting, {abSettings()->Values()});
}

// Black belongs to whoever starts: if BLUE starts, Black is BLUE and White is RED. Anything but
// Black counts as White, so None must be sorted out beforehand.
Player ControllerReversi::PlayerOf(ReversiPlayer color) const
{
    return color == Black ? state_.startingPlayer : PlayerMethods::Invert(state_.startingPlayer);
}

void ControllerReversi::AddStartDiscs()
{
    // Ignores taps through the pause before the first turn, until BeginTurn decides.
    canMove_ = false;
    boardGrid->Show(Game().Board);
    ShowWhoPlaysWhat();
    SetScore();
}

// The host's signs tell of the discs, which the two sides exchange from game to game.
void ControllerReversi::ShowWhoPlaysWhat()
{
    for (auto* score : gameView()->object.FindAll<GameScoreTwoPlayer>()) {
        score->SetPiece(PlayerOf(Black), "reversi/black_sign");
        score->SetPiece(PlayerOf(White), "reversi/white_sign");
    }
    constexpr auto black = LumidorGameView::blackTexts, white = LumidorGameView::whiteTexts;
    // Names are passed with RED first, so they swap when BLUE plays Black.
    bool isRedBlack = PlayerOf(Black) == Player::RED;
    if (auto* host = LumidorGameView::Instance())
        host->NameSides(isRedBlack ? black : white, isRedBlack ? white : black);
}

void ControllerReversi::SetScore()
{
    for (auto color : {White, Black}) gameView()->UpdateScore(PlayerOf(color), Game().Board.DiscCount(color));
}

// Runs beside ShowFirstTurnCo. That one only shows whose turn it is, while this one opens the
// board.
Routine ControllerReversi::StartGame(float secondsOfThought)
{
    co_await Seconds(secondsBeforeStart);
    co_await ReadyCo();
    BeginTurn(secondsOfThought);
}

// At "Play again" the last game's colour goes at once.
Routine ControllerReversi::ShowFirstTurnCo()
{
    co_await ReadyCo();
    SetCurrentPlayer(Game().CurrentPlayer);
}

// The single place that allows taps, and only for a person. Legal moves are lit for people only.
void ControllerReversi::BeginTurn(float secondsOfThought)
{
    canMove_ = !IsComputer(PlayerOf(Game().CurrentPlayer));
    if (canMove_)
        boardGrid->ShowLegalMoves(Game().LegalMoves());
    else
        BotMove(secondsOfThought);
}

void ControllerReversi::BotMove(float secondsOfThought)
{
    // The search gets copies of the game and the strength, so it reads nothing from the controller
    // while it thinks.
    auto search = [game = Game(), strength = strength_](Random& random) {
        return AIManager::ChooseMove(game, strength, random);
    };
    auto fallback = [this] { return AIManager::GetRandomPositionByHighScore(Game().LegalMoves()); };
    // value() requires a legal move, which both the search and the fallback take from the current
    // position.
    auto play = [this](Position pos) { StartRoutine(OnMoveMade(Game().MakeMove(pos).value())); };
    Think(search, fallback, play, {.atLeast = secondsOfThought});
}

void ControllerReversi::OnBoardClicked(Position pos)
{
    if (!canMove_ || !canTap()) return;
    // An illegal square gives an empty result. A legal one changes the game at once, and
    // OnMoveMade only has to show it.
    if (auto move = Game().MakeMove(pos)) {
        mustTapHighlightedSquareToast_.OnCorrectEvent();
        StartRoutine(OnMoveMade(*move));
    } else if (mustTapHighlightedSquareToast_.NumShows() <= 1) {
        mustTapHighlightedSquareToast_.OnConfusedInputEvent({.waitExtraNEventsBeforeConsider = 1});
    }
}

// Expects the move to be made in Game() already. Final scores and the save come before the first
// wait, so leaving during the animation does not lose the move.
Routine ControllerReversi::OnMoveMade(MoveInformation move)
{
    canMove_ = false;
    if (Game().GameOver()) {
        for (auto color : {White, Black}) scores().Set(PlayerOf(color), Game().Board.DiscCount(color));
        NoteScores();  // they show when the discs have turned
    }
    Save();
    boardGrid->HideLegalMoves();
    co_await ShowMove(move);
    // Waits for ShowMove so that the counts change only once the discs have turned.
    SetScore();
    co_await ShowTurnOutcome(move.player);
}

Routine ControllerReversi::ShowMove(MoveInformation move)
{
    boardGrid->SpawnDisc(move.player, move.position);
    PlayAudio(spawnSound, {.channel = 3});
    Haptic::LightFeedback();
    co_await Seconds(secondsBeforeFlips);

    PlayAudio(flipSound);
    float flipping = boardGrid->FlipDiscs(move.OutflankedDiscs);
    // Flips overlap, so the wait is the start of the last one plus a rest: three discs take 0.05 +
    // 0.7 s.
    co_await Seconds(flipping + secondsAfterFlips);
}

Routine ControllerReversi::ShowTurnOutcome(ReversiPlayer mover)
{
    // Comes first because BeginTurn needs a side that can move; at the end of the game the
    // computer would have no candidates.
    if (Game().GameOver()) co_return ShowGameOver(Game().FindWinner());
    // The rules have already handled a pass, so the mover being on turn again is the sign of one.
    if (Game().CurrentPlayer == mover) co_await ShowTurnSkipped();
    SetCurrentPlayer(Game().CurrentPlayer);
    BeginTurn();
}

// A pass has no message: the same side gets the turn again a frame later.
Routine ControllerReversi::ShowTurnSkipped()
{
    co_await NextFrame();
}

void ControllerReversi::ShowGameOver(ReversiPlayer winner)
{
    // A draw has no winning side, and PlayerOf would turn None into White's player.
    if (winner == None)
        GameFinished(secondsBeforeResult);
    else
        GameFinished(PlayerOf(winner), secondsBeforeResult);
}

std::string ControllerReversi::DescribeState()
{
    std::string moves;
    // The names match the tiles that BoardView creates, for example Tile_2_3 for row 2, column 3.
    for (auto pos : Game().LegalMoves()) moves += Format(" Tile_{0}_{1}", pos.Row, pos.Col);
    return Format("{0} to move, Black {1} : White {2}, computer {3}, {4} plays Black\n{5}moves{6}",
                  Game().CurrentPlayer, Game().Board.DiscCount(Black), Game().Board.DiscCount(White),
                  state_.botPlayer, state_.startingPlayer, Game().Board.ToString(), moves);
}

}  // namespace lumidor::reversi
