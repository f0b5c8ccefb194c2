/*
 * Runs a game from taps, computer moves and buttons, with the round as the source of truth and the
 * board view following it. A turn goes from ChangeTurn to StartTurn, then through MovePiece, which
 * either starts the next jump of the chain or calls EndTurn, and that leads back to ChangeTurn
 * after a pause. Taps are blocked from the moment a move is made until StartTurn finds a person to
 * move. Loading, restarting and undoing replace the position as a whole and redraw it through
 * GeneratePieces.
 */
#include "games/board/draughts/controller.h"

#include "foundation/log/timed_log.h"
#include "foundation/test_helper.h"
#include "gameframework/widgets/power_button.h"
#include "games/board/draughts/computer_player.h"
#include "models/ab_settings.h"
#include "models/debug_options.h"
#include "models/minigame_settings.h"

namespace lumidor::draughts {
namespace {

// Separate reasons, so that closing the undo question does not lift the block that belongs to the
// computer's turn.
enum BlockingReason { UndoIsAsked = 1, NotAPersonsTurn };

constexpr float secondsBeforeNextTurn = 0.8f, secondsBeforeResult = 1;
constexpr float secondsOfFirstThought = 1, secondsBetweenJumps = 0.8f;  // of the computer

const std::vector<AudioClipWithVolume> moveSound = {"move1", "move2", "move3"};
constexpr auto pieceSelectedSound = "select", captureSound = "capture", promotionSound = "promotion",
               undoSound = "undo";

}  // namespace

// --- games ------------------------------------------------------------------------------------------

void ControllerDama::OnStart()
{
    BoardGameController::OnStart();
    UseTestHelper(*this, &ControllerDama::OnTestLevelChanged);
    // Comes first because the hints are built with variants_, and both a loaded and a new round
    // need takesForced_.
    InitVariants();
    hints_.emplace(*this, *boardView, variants_);
    DebugOptions::CreateCategory("Checkers");
    PlaceControls();

    TryLoadState();
    GeneratePieces();
    PaintBackground(Now().turno);
    if (Now().turnNumber > 2) OnDidLoad();  // no question before both sides have moved
    StartRoutine(OpenCo());
}

void ControllerDama::InitVariants()
{
    auto& options = MinigameSettings::Instance();
    takesForced_ = bool(options.CheckersTakesForced);
    InitAbSettings(Variants::experiments);
    using enum AbIndexes;
    abSettings()->ReduceRange(MediumStrength, 2, 8, AbSettings::UserSet::OnlyNewUsers);
    for (auto index : {DrawThreshold, DrawLabel, UndoThreshold}) abSettings()->EnsureAbSettingSet(index);
    abSettings()->OverrideValue(TakesForced, options.AbSettingValForCheckersTakesForced());
    // Taken last, so that the values include the range, the settled indexes and the override
    // above.
    variants_ = {abSettings()->Values()};
}

void ControllerDama::PlaceControls()
{
    undoButton->object.SetActive(isVsComputer);
    if (isVsComputer) {
        ShowBannerAd();
        gameView()->PlaceUIScoreAtTop();
    } else {
        boardSize->most = 1.08f;                     // leaves room for BLUE's buttons
        endTurnRed->SetAt({0, endTurnRed->At().y});  // in the undo button's place
        gameView()->PlaceUIScoreAtBottom();
    }
    gameView()->PlaceUIExitAtTop();
}

void ControllerDama::TryLoadState()
{
    // The second text holds only the history: read2 takes the current position from Now(), so read
    // must have set round_ before it. Whether captures are compulsory comes from the present
    // settings, passed in as takesForced_.
    bool loadedState = KeepSaved({
        .key = SlotKey("checkers"),
        .write = [this] { return SerializeState(Now()); },
        .read = [this](auto& text) { round_ = Round(DeserializeState(text, takesForced_)); },
        .write2 = [this] { return round_.SerializeStateHistory(); },
        .read2 = [this](auto& text) { round_ = Round::Restored(Now(), text); },
        .extra = &progress_,
    });
    if (loadedState) return;
    round_ = Round(takesForced_);
    progress_ = {};  // the allowance counts only along with a saved game
}

void ControllerDama::Restart()
{
    // Done while round_ is still the finished game. progress_ is not reset here, so undos and the
    // count of moves carry over into the new game.
    ConsiderGrantingUndo();
    StartFrom(Round(takesForced_));
}

void ControllerDama::OnTestLevelChanged(const DamaTestData& testData)
{
    if (gameWon()) return;
    Position position{.turno = testData.playerTurn};
    // A fresh board has compulsory captures by default, so the setting has to be copied in.
    position.board.takesForced = takesForced_;
    for (auto [location, player, isKing] : testData.pieces)
        position.board[location] = {Piece{player, isKing}};
    EndRound();
    StartFrom(Round(position));
}

void ControllerDama::StartFrom(Round round)
{
    round_ = std::move(round);
    // Emptied first so that the new position's pieces are created afresh. Show alone would keep
    // those that happen to match.
    boardView->ClearBoardAndHighlights();
    GeneratePieces();
    StartRoutine(OpenCo());
}

void ControllerDama::ResetStateCommonCore()
{
    selectedPiece_.reset();
    ResetEndTurnButtons();
    for (auto button : {offerDrawRed, offerDrawBlue}) Disappear(button);
}

void ControllerDama::GeneratePieces()
{
    // The selection goes first, as its square may hold no piece, or another one, in the new
    // position.
    ResetStateCommonCore();
    boardView->Show(Now().board);
    ShowScores();
    UpdateUndoButton();
}

void ControllerDama::ShowScores()
{
    for (auto side : {Player::RED, Player::BLUE})
        gameView()->UpdateScore(side, double(Now().board.GetPiecesForPlayer(side).size()));
}

Routine ControllerDama::OpenCo()
{
    // Keeps taps out until the game is ready. ChangeTurn then lifts the block if a person is to
    // move.
    Block(NotAPersonsTurn);
    co_await ReadyCo();
    ChangeTurn();
}

// --- turns ------------------------------------------------------------------------------------------

void ControllerDama::ChangeTurn()
{
    ShowTurn(Now().turno, 0.2f);
    // Checked as the computer's turn starts, so a game between two people is never offered a draw
    // this way.
    if (IsComputer(Now().turno)) ConsiderDrawOffer();
    StartTurn(secondsOfFirstThought);
}

// Also for each further jump of a chain.
void ControllerDama::StartTurn(float secondsOfThought)
{
    auto chainPiece = Now().chainPiece;
    // In a chain just the jumping piece is marked, even if others could capture too.
    boardView->MarkAsMandatory(chainPiece ? std::vector{*chainPiece}
                                          : Now().board.PiecesThatCanTake(Now().turno));
    UpdateUndoButton();
    // Leaves before the Unblock below, so the board stays closed to taps while the computer thinks
    // and moves.
    if (IsComputer(Now().turno)) return MaybeDoCleverMove(secondsOfThought);

    Unblock(NotAPersonsTurn);
    if (chainPiece) FixHighlightedBoxes();
}

// In a chain the piece stays selected.
void ControllerDama::FixHighlightedBoxes()
{
    selectedPiece_ = Now().chainPiece;
    boardView->Select(*selectedPiece_, Now().Targets(*selectedPiece_));
    // Where captures are compulsory a chain must be played out, so there is no button to stop it.
    if (!takesForced_) EnableEndTurnButton();
}

void ControllerDama::EnableEndTurnButton()
{
    bool isRed = Now().turno == Player::RED;
    // A draw on offer is hidden for the chain. Against the computer, ConsiderDrawOffer brings it
    // back at the computer's next turn if it is still due.
    Disappear(isRed ? offerDrawRed : offerDrawBlue);
    Appear(isRed ? endTurnRed : endTurnBlue);
}

void ControllerDama::ResetEndTurnButtons()
{
    for (auto button : {endTurnRed, endTurnBlue}) Disappear(button);
}

// The difficulty decides how often the move comes from the engine. Otherwise it is random.
void ControllerDama::MaybeDoCleverMove(float minDelay)
{
    Strength strength{variants_.EngineMoveProbability(difficultySetting), difficultyCalculated()};
    // Holds its own copy of the position and does not capture `this`, so a change of round_ cannot
    // affect a running search.
    auto search = [position = Now(), strength](Random& random) {
        return ChooseMove(position, strength, random);
    };
    auto play = [this](std::optional<Move> move) {
        // No move means that the engine prefers to stop its chain.
        if (!move) return StopChain(0);  // the thinking was the pause between the turns
        // The first step is selected as a person would do it, with sound and highlights. Further
        // jumps go straight to the move.
        if (!Now().chainPiece) SelectPiece(move->from);
        MovePiece(*move);
    };
    Think(search, [this] { return RandomMove(Now(), 0, Random::Current()); }, play, {.atLeast = minDelay});
}

void ControllerDama::OnTap(Vec2i square)
{
    if (!canTap()) return;
    bool hitsTarget = selectedPiece_ && Contains(Now().Targets(*selectedPiece_), square);
    // Misses are reported too, before the return below ignores them. In a chain the selection
    // stays, since the turn can go on only with that piece.
    if (Now().chainPiece) hints_->OnTapInChain(hitsTarget);
    if (hitsTarget) return MovePiece({*selectedPiece_, square});
    if (Now().chainPiece) return;

    // A tap on another movable piece of the same side lands here and switches the selection.
    if (Now().CanPieceBeMoved(square)) return SelectPiece(square);
    if (Now().board[square].Holds(Now().turno)) hints_->OnPieceRefused(Now());
    // Must be asked before the selection is dropped: with a piece selected, a tap on an empty
    // square is taken as deselecting and gives no hint.
    if (Now().board[square].IsEmpty() && !selectedPiece_) hints_->OnEmptySquare(Now());
    selectedPiece_.reset();
    boardView->RemoveHighlightedBoxes();
}

void ControllerDama::SelectPiece(Vec2i piece)
{
    selectedPiece_ = piece;
    hints_->OnSelected(Now().board.CanTakeSomething(piece));
    PlayAudio(pieceSelectedSound);
    boardView->Select(piece, Now().Targets(piece));
}

void ControllerDama::MovePiece(Move move)
{
    // Closed at once, so that no second tap gets in during the animation. StartTurn opens the
    // board again if the same person jumps on.
    Block(NotAPersonsTurn);
    // The round moves first; from here on Now() is the position after the move, which ShowScores
    // counts.
    auto result = round_.MovePiece(move);
    // Counts steps, not turns, and the computer's as well: a chain of three jumps adds 3.
    ++progress_.numMovesSinceLastUndoGranted;
    hints_->OnMoved();

    AudioManager::PlayAny(moveSound, {.channel = 3});
    if (move.IsJump()) AudioManager::Play(captureSound, {.channel = 3});
    if (result.promoted) PlayAudio(promotionSound);
    boardView->Play(move, result.promoted);
    ShowScores();

    if (!result.chainGoesOn) return EndTurn(secondsBeforeNextTurn);
    // Saves in mid-chain, so that a reload resumes with the same piece. At the end of a turn
    // EndTurn does the saving.
    Save();
    StartTurn(secondsBetweenJumps);
}

void ControllerDama::OnEndTurnButtonClicked(Player side)
{
    // Each button belongs to one side, so a press by the side not to move has no effect, nor does
    // one before the first jump.
    if (canTap() && Now().turno == side && Now().chainPiece && !takesForced_)
        StopChain(secondsBeforeNextTurn);
}

void ControllerDama::StopChain(float delay)
{
    Block(NotAPersonsTurn);
    round_.EndTurn();
    // No move is played here to tidy the view, so Show removes the chain's highlights and marks.
    // Pieces already in place are kept.
    boardView->Show(Now().board);
    EndTurn(delay);
}

// The next turn begins after the delay.
void ControllerDama::EndTurn(float delay)
{
    selectedPiece_.reset();
    ResetEndTurnButtons();
    // A finished game returns before the save and before another turn is scheduled.
    if (auto winner = round_.Winner()) {
        Disappear(offerDrawRed);
        return GameFinished(*winner, secondsBeforeResult);
    }
    Save();
    // During the pause the block set by MovePiece or StopChain still holds.
    DoAfterDelay(delay, [this] { ChangeTurn(); });
}

void ControllerDama::OnFrame()
{
    if (canTap() && Now().chainPiece) hints_->OnFrameInChain();
}

// --- draw and undo ----------------------------------------------------------------------------------

void ControllerDama::ConsiderDrawOffer()
{
    offerDrawRed->Find<Text>()->Set(variants_.DrawButtonLabel());
    if (!round_.ShouldOfferDraw(variants_.DrawMovesThreshold()))
        Disappear(offerDrawRed);
    else if (!offerDrawRed->IsActiveSelf())
        Appear(offerDrawRed);
}

void ControllerDama::OnOfferDrawTap(SceneObject& button)
{
    // Does not ask canTap, because a draw may be claimed while the computer thinks. A button
    // already fading out no longer counts, which stops a second claim.
    if (!gameWon() && !IsHeldByApp() && !button.Get<WTransition>()->isDisappearing) DoDraw();
}

// Also in the computer's turn, whose move then never comes.
void ControllerDama::DoDraw()
{
    EndRound();
    Disappear(offerDrawRed);
    scores().Reset();
    GameFinished(secondsBeforeResult);
}

void ControllerDama::OnUndoButtonTap()
{
    if (!canTap() || round_.NoMovesToUndo()) return;
    PrefixedLog("OnUndoButtonClicked()").Debug([this] { return ToJson(progress_); });
    Block(UndoIsAsked);
    // The free uses are counted directly in progress_, which is stored along with the game. The
    // block is lifted by onClose and also by DoUndo, as the undo may arrive on its own.
    OnPowerUpButtonClick({.button = undoButton,
                          .reason = RewardedAdReason::Undo,
                          .givePowerUp = [this](auto consume) { DoUndo(consume); },
                          .freeUses = &progress_.numUndosRemaining,
                          .onClose = [this] { Unblock(UndoIsAsked); }});
}

void ControllerDama::ConsiderGrantingUndo()
{
    bool isGranted = progress_.ConsiderGrantingUndo(variants_.MovesForFreeUndo());
    PrefixedLog("ConsiderGrantingUndo(#STATE)").Debug([this] { return ToJson(progress_); });
    UpdateUndoButton(isGranted);
}

// After a video this is called with a delay, in which the game may have gone on.
void ControllerDama::DoUndo(const PowerUpUse::Consume& onGaveUndo)
{
    Unblock(UndoIsAsked);
    // The tap's conditions are checked again for that reason. Leaving here skips onGaveUndo, so
    // the undo is not reported as given.
    if (gameWon() || IsComputer(Now().turno) || round_.NoMovesToUndo()) return;
    EndRound();
    round_.Undo();
    // Precedes GeneratePieces, whose UpdateUndoButton then shows the number left.
    onGaveUndo();
    GeneratePieces();
    ChangeTurn();
    PlayAudio(undoSound);
}

void ControllerDama::UpdateUndoButton(bool doIncreaseAnimation)
{
    // Keeps a count below zero, such as -1, from reaching the button or the next save.
    progress_.numUndosRemaining = std::max(0, progress_.numUndosRemaining);
    undoButton->SetInactive(round_.NoMovesToUndo());
    undoButton->SetNumber(progress_.numUndosRemaining, doIncreaseAnimation);
}

// --- for tracking and scripts -----------------------------------------------------------------------

void ControllerDama::FillTrackingInf(Json& inf)
{
    inf.Set("mgs_takes_forced", takesForced_);
}

std::string ControllerDama::DescribeState()
{
    std::string moves;
    for (auto piece : Now().PiecesEligibleToMove())
        for (auto target : Now().Targets(piece))
            moves += Format(" {0}-{1}", SquareName(piece), SquareName(target));
    return Format(
        "{0} {1}, turn {2}, quiet moves {3}, undos {4}, moves since the last free one {5}\n{6}moves{7}",
        Now().turno, Now().chainPiece ? "jumps on" : "to move", Now().turnNumber,
        Now().movesSinceCapturedOrMovedNonKing, progress_.numUndosRemaining,
        progress_.numMovesSinceLastUndoGranted, Now().board.ToString(), moves);
}

}  // namespace lumidor::draughts
