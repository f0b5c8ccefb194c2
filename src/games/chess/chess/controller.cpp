/*
 * Runs one chess game, for two players or against the computer, from loading through turns and
 * undo to the end. BeginTurn is the hub: after a load, a restart or a change of turn it looks at
 * the position and ends the game, lets a player move or sets the computer searching. The position
 * and its record belong to chessCore, while this class keeps the undo stack, the move count and
 * the free undos. Game and progress are saved in separate slots for each mode.
 */
#include "games/chess/chess/controller.h"

#include "foundation/log/enforce.h"
#include "gameframework/host/lumidor_game_view.h"
#include "gameframework/widgets/power_button.h"
#include "games/chess/chess/draw_offer.h"
#include "models/ab_settings.h"
#include "models/minigame_settings.h"
#include "platform/base/report.h"

namespace lumidor::chess {
namespace {

constexpr std::string_view gameSlot = "chess2_", progressSlot = "chess2_op_";  // and the mode
constexpr const char* undoSound = "undo";
constexpr int mostUndos = 12;
constexpr float backgroundFadeSeconds = 0.2f, gameOverDelay = 1;

bool HasPlayedBefore()
{
    return std::ranges::any_of(std::array{"Easy", "Medium", "Hard", "PvP"}, [](const char* mode) {
        return StateLoader(Format("{0}{1}", progressSlot, mode)).CheckIfAnyPreviousSaveStateExists();
    });
}

bool HasLastMove(const MoveRecord& record)
{
    return !IsCoordinateOutsideBoard(record.lastMoveFrom) && !IsCoordinateOutsideBoard(record.lastMoveTo);
}

}  // namespace

// --- the start ---

void ControllerChess2::OnStart()
{
    PrefixedLogWithTimer log("ControllerChess2.Start()");
    LevelControllerExt::OnStart();
    // Comes before Init, which asks variants_ whether the old engine is needed.
    ApplyAbSettings();
    chessCore->Init(*this, {.loadOpeningBook = isVsComputer,
                            .difficulty = difficultySetting,
                            .trackBotStats = true,
                            .initAlphaBeta = isVsComputer && variants_.NeedOldEngine(difficultySetting),
                            .isPvp = !isVsComputer});
    PlaceControls();
    PaintBackground(Player::RED);
    GeneratePieces();
    KeepSavedBy([this] { SaveAllState(); });
}

void ControllerChess2::ApplyAbSettings()
{
    InitAbSettings(Variants::experiments);
    int hasExtraHard = MinigameSettings::Instance().ChessEnableXHardAbValue();
    abSettings()->OverrideValue(AbIndexes::EnableXHard, hasExtraHard);
    if (hasExtraHard == 1) abSettings()->EnsureAbSettingSet(AbIndexes::ExtraHardDifficulty);
    // A player who has saved games but no A/B values yet keeps the default threshold for free undos.
    if (abSettings()->IsFirstTime() && HasPlayedBefore())
        abSettings()->OverrideValue(AbIndexes::UndoGrant, -1);
    variants_ = {abSettings()->Values()};
    if (variants_.ClaimsDraw())
        for (auto label : {offerDrawRedButtonText, offerDrawBlueButtonText}) label->Set("Claim Draw");
}

void ControllerChess2::PlaceControls()
{
    undoButton->object.SetActive(isVsComputer);
    gameView()->PlaceUIExitAtTop();
    if (!isVsComputer) return PlaceControlsForTwo();
    gameView()->PlaceUIScoreAtTop();
    ShowBannerAd();
    ActivateRestartButton();
}

void ControllerChess2::PlaceControlsForTwo()
{
    gameView()->PlaceUIScoreAtBottom();
    boardSize->most = 1.08f;  // leaves room for the result at both ends
    if (auto* host = LumidorGameView::Instance())
        host->NameSides(LumidorGameView::whiteTexts, LumidorGameView::blackTexts);
}

void ControllerChess2::GeneratePieces()
{
    // Progress comes first, because a missing game leads to RestartGame, which may grant an undo
    // on top of the loaded count.
    bool hasProgress = LoadOverallProgressState();
    if (!LoadState()) return RestartGame();
    if (!hasProgress)
        Log::Warning(
            "We loaded state, but couldn't load overall progress state!? (must be first time running with "
            "new build");
    UpdateUndoButton();
    BeginTurn();
    if (turnsCount_ > 0) OnDidLoad();
}

void ControllerChess2::RestartGame()
{
    gameOverPopup->Hide();
    gameIsFinished_ = false;
    turnsCount_ = 0;
    prevStateForUndo_.clear();
    chessCore->Reset();
    chessCore->SetPosition(Board());
    ShowPieceCounts();
    // The free undos live in progress_, which a restart keeps; the result of the grant decides
    // whether the button animates an increase.
    UpdateUndoButton(progress_.ConsiderGrantingUndo(variants_));
    BeginTurn();
}

// --- turns ---

void ControllerChess2::MoveSelectedPieceTo(int toSquare)
{
    int fromSquare = *chessCore->SelectedSquare();
    // Taken before PlayUserMove changes the position. It joins the undo stack only once the move
    // has been accepted, so a refused move leaves nothing to take back.
    std::string before = SerializeState();
    if (!chessCore->PlayUserMove(toSquare))
        return Log::Error(Format("MoveSelectedPieceTo - MakeUserMove returned false for move from:{0}-{1}",
                                 ConvertSquareToAlgebraic(fromSquare), ConvertSquareToAlgebraic(toSquare)));
    if (prevStateForUndo_.Count() >= mostUndos) prevStateForUndo_.RemoveFromFront();
    prevStateForUndo_.AddToBack(before);
    UpdateUndoButton();
    ++turnsCount_;
    ++progress_.numMovesSinceLastUndoGranted;
    if (isVsComputer) chessCore->WarmUpCPU();
}

void ControllerChess2::ChangeTurn(bool)
{
    BeginTurn();
    Save();
}

void ControllerChess2::BeginTurn()
{
    Player player = getPlayer();
    ShowTurn(player, backgroundFadeSeconds);
    chessCore->UpdateInCheckAnimation();
    // Comes before taps are allowed or a search starts, since a decided position must get neither.
    if (IsDecided()) return EndGame();

    setCanTap(!IsComputer(player));
    if (!isVsComputer) return chessCore->view.FlipPieces(player);
    if (!IsComputer(player)) return ConsiderDrawOffer();

    CalculateDifficulty(DifficultyCalculationType::Random);
    // Depth and engine are asked of the variants anew for each computer move, with the random
    // source at hand, so neither may be assumed to hold for a whole game.
    chessCore->Engine().depthOverride = variants_.SearchDepth(difficultySetting, Random::Current());
    chessCore->MakeCPUMove(*this, difficultyCalculatedInverse(),
                           variants_.UseNewEngine(difficultySetting, Random::Current()));
}

// --- the end ---

bool ControllerChess2::IsDecided()
{
    auto& position = chessCore->Position();
    // Against the computer a draw is offered instead.
    return !position.HaveAnyMoves() || (!isVsComputer && IsDeadPosition(position));
}

void ControllerChess2::EndGame()
{
    setCanTap(false);
    // Clears the winner of an earlier game, so that empty means a draw. The mated side is the one
    // to move, so the winner is the other: with RED to move and mated, BLUE wins.
    winner_.reset();
    if (chessCore->Position().IsCheckmated()) winner_ = PlayerMethods::Invert(getPlayer());
    Disappear(offerDrawRed);
    DoAfterDelay(gameOverDelay, [this] { ShowGameOver(); });
}

void ControllerChess2::ShowGameOver()
{
    // RED is White and, against the computer, the player. With no winner, moves left over mean a
    // dead position and none left mean stalemate.
    bool redWon = winner_ == Player::RED;
    if (winner_ && isVsComputer)
        gameOverPopup->Show("Checkmate!", redWon ? "You won!" : "The bot won", winner_);
    else if (winner_)
        gameOverPopup->Show("Checkmate!", redWon ? "White wins!" : "Black wins!", winner_, redWon);
    else if (chessCore->Position().HaveAnyMoves())
        gameOverPopup->Show("It's a draw!", "Nobody can checkmate.", {});
    else
        gameOverPopup->Show("Stalemate!", "It's a draw!", {});
}

void ControllerChess2::GameOverHomePressed()
{
    if (!IsDecided() || gameWon()) return;
    // Set here and not in EndGame: a save made while the popup is up still counts the game as
    // running, and loading it brings the popup back.
    gameIsFinished_ = true;
    gameOverPopup->Hide();
    if (winner_) return GameFinished(*winner_);
    scores().Reset();
    GameFinished();
}

bool ControllerChess2::OnBackKey()
{
    if (!gameOverPopup->IsShown()) return false;
    GameOverHomePressed();
    return true;
}

void ControllerChess2::ConsiderDrawOffer()
{
    // Runs again on later turns of the player, so a button that is already there is left alone,
    // while one on its way out is brought back.
    if (!ShouldOfferDraw(chessCore->Position(), chessCore->record, variants_))
        Disappear(offerDrawRed);
    else if (!offerDrawRed->IsActiveSelf() || offerDrawRed->Get<WTransition>()->isDisappearing)
        Appear(offerDrawRed);
}

void ControllerChess2::OnOfferDrawTap()
{
    // Asked again at the tap, because the button can still be fading out when the offer no longer
    // holds.
    if (canTap() && ShouldOfferDraw(chessCore->Position(), chessCore->record, variants_)) DoDraw();
}

void ControllerChess2::DoDraw()
{
    gameIsFinished_ = true;
    chessCore->DeselectPiece();
    Disappear(offerDrawRed);
    scores().Reset();
    GameFinished(gameOverDelay);
}

// --- undo ---

void ControllerChess2::OnUndoButtonClicked()
{
    if (!canTap() || chessCore->InDrag() || prevStateForUndo_.empty()) return;
    PrefixedLog("OnUndoButtonClicked()").Debug([this] { return SerializeOverallProgressState(progress_); });
    OnPowerUpButtonClick({.button = undoButton,
                          .reason = RewardedAdReason::Undo,
                          .givePowerUp = [this](auto onGaveUndo) { DoUndo(onGaveUndo); },
                          .freeUses = &progress_.numUndosRemaining});
}

// Takes back the player's move and the computer's answer.
void ControllerChess2::DoUndo(const PowerUpUse::Consume& onGaveUndo)
{
    if (prevStateForUndo_.empty()) return;  // the game was restarted while the video ran
    // The stack holds the position from before each player move, so one entry takes back two
    // half-moves. stateHistory therefore loses two entries below: 5 become 3, and 1 becomes 0.
    ShowState(DeserializeState(prevStateForUndo_.RemoveFromBack()));
    // Where undos in a row are not allowed, the older entries go too, and the button stays off
    // until the player moves again.
    if (!variants_.AllowMultipleUndos()) prevStateForUndo_.clear();
    auto& history = chessCore->record.stateHistory;
    history.resize(std::max(history.Count() - 2, 0));
    // Reported once the position is back; the early return above skips it, so an undo that did
    // nothing is not reported as used.
    onGaveUndo();
    PlayAudio(undoSound);
    UpdateUndoButton();
    // Only an edited save leads back to a position in which the player has no move.
    if (IsComputer(getPlayer()) || !chessCore->Position().HaveAnyMoves()) return BeginTurn();
    chessCore->UpdateInCheckAnimation();
    ConsiderDrawOffer();
}

void ControllerChess2::UpdateUndoButton(bool doIncreaseAnimation)
{
    undoButton->SetInactive(prevStateForUndo_.empty());
    undoButton->SetNumber(progress_.numUndosRemaining, doIncreaseAnimation);
}

// --- showing a saved position ---

void ControllerChess2::ShowState(const StateInf& state)
{
    // The position is set first, because the piece counts and the highlight below read it.
    // stateHistory is not assigned here: LoadState replaces it and DoUndo shortens it.
    chessCore->SetPosition(Board(state.fenString));
    chessCore->record.lastMoveFrom = state.lastMoveFrom;
    chessCore->record.lastMoveTo = state.lastMoveTo;
    chessCore->record.movesSinceCapturedOrMovedPawn = state.movesSinceCapturedOrMovedPawn;
    turnsCount_ = state.numMoves;
    ShowPieceCounts();
    ShowLastMove();
}

void ControllerChess2::ShowLastMove()
{
    Vec2i from = chessCore->record.lastMoveFrom, to = chessCore->record.lastMoveTo;
    // A negative x means that no last move is recorded. The checks after it answer saved
    // coordinates that make no sense by leaving out the highlight, so the game itself goes on.
    if (from.x < 0) return;
    for (int coordinate : {from.x, from.y, to.x, to.y})
        if (!Enforce::InRange(coordinate, 0, 8)) return;
    if (!Enforce::NotEqual(from, to, "lastMove from+to are equal!?")) return;
    Piece piece = chessCore->Position().GetPieceAt(to);
    if (piece == Piece::None)
        return Log::Error(
            Format("DoPostLoad() - toSq or toSq.piece is null - toSq:{0} - so not highlighting.....",
                   ConvertSquareToAlgebraic(ConvertXYToSquare(to))));
    // The piece on the target square tells who moved, which must be the side that is not to move
    // now; otherwise the squares stay unmarked.
    if (Player mover = PlayerOf(piece.GetSide()); mover != getPlayer())
        chessCore->view.HighlightMove(mover, ConvertXYToSquare(from), ConvertXYToSquare(to));
}

void ControllerChess2::ShowPieceCounts()
{
    for (Player player : {Player::RED, Player::BLUE})
        gameView()->UpdateScore(player, chessCore->Position().CountOf(SideOf(player)));
}

// --- saving ---

StateLoader ControllerChess2::Slot(std::string_view prefix) const
{
    // Each difficulty has its own pair of slots, and so has the game for two: chess2_PvP and
    // chess2_op_PvP.
    return StateLoader(Format("{0}{1}", prefix, isVsComputer ? EnumName(difficultySetting) : "PvP"));
}

std::string ControllerChess2::SerializeState() const
{
    return chess::SerializeState(chessCore->Position(), chessCore->record, turnsCount_);
}

void ControllerChess2::SaveAllState()
{
    if (!chessCore) return;  // torn down with the app; the last move has been saved
    SaveState();
    SaveOverallProgressState();
}

void ControllerChess2::SaveState()
{
    // Position and history are written as separate texts, so that LoadState can keep the first
    // when the second is unusable.
    Slot(gameSlot).SaveState(
        [this] { return SerializeState(); }, gameIsFinished_,
        [this] {
            return SerializeStateHistory({chessCore->record.stateHistory, prevStateForUndo_});
        });
}

void ControllerChess2::SaveOverallProgressState()
{
    Slot(progressSlot).SaveState([this] { return SerializeOverallProgressState(progress_); }, false);
}

// A position whose history is damaged is played on without it.
bool ControllerChess2::LoadState()
{
    // Both are read into locals and applied only when a position was found; on false the game's
    // fields are unchanged and GeneratePieces starts a new game.
    std::optional<StateInf> state;
    GameHistory history;
    Slot(gameSlot).LoadState(
        [&](auto& text) {
            state = DeserializeState(text);
            return true;
        },
        [&](auto& text) {
            history = DeserializeStateHistory(text);
            return true;
        });
    if (!state) return false;
    chessCore->record.stateHistory = history.stateHistory;
    prevStateForUndo_ = history.prevStateForUndo;
    ShowState(*state);
    return true;
}

bool ControllerChess2::LoadOverallProgressState()
{
    return Slot(progressSlot).LoadState([this](auto& text) {
        progress_ = DeserializeOverallProgressState(text);
        return true;
    });
}

std::string ControllerChess2::DescribeState()
{
    auto& record = chessCore->record;
    std::string lastMove = HasLastMove(record)
                               ? ConvertMoveToAlgebraicNotation(ConvertXYToSquare(record.lastMoveFrom),
                                                                ConvertXYToSquare(record.lastMoveTo))
                               : "none";
    // IsDecided() also covers a mate whose popup has not been left yet, when gameIsFinished_ is
    // still false.
    return Format("{0}\n{1} to move{2}\nmoves {3}, last {4}, idle {5}, history {6}\nfree undos {7}",
                  chessCore->Position(), getPlayer(), IsDecided() || gameIsFinished_ ? ", finished" : "",
                  turnsCount_, lastMove, record.movesSinceCapturedOrMovedPawn, record.stateHistory.Count(),
                  progress_.numUndosRemaining);
}

}  // namespace lumidor::chess
