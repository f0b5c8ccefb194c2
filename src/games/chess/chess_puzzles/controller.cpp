// Loading a puzzle and solving it. What comes after it is in controller_review.cpp.
#include "games/chess/chess_puzzles/controller.h"

#include "gameframework/widgets/power_button.h"
#include "models/ab_settings.h"
#include "ui/smart_toast.h"

namespace lumidor::chess_puzzles {
namespace {

using chess::PlayerOf;

// Seconds.
constexpr float replyDelay = 0.5f, takeBackDelay = 0.5f, rewardDelay = 0.6f, jumpDelay = 2.4f;
constexpr float solutionDelay = 0.3f, solutionReplyDelay = 2, solutionEndDelay = 0.7f;  // from the tap on
constexpr float levelUpDelay = 0.25f;

constexpr const char *successSound = "solved", *letterSound = "beep";

constexpr const char* whiteLocString = "White";
constexpr const char* blackLocString = "Black";
constexpr const char* currentStreakLocString = "Current Streak: {0}";
constexpr const char* toastWhiteTurnToMoveLoc = "It's {0}'s turn to move!";
constexpr const char* toastWrongColorLoc =
    "In this puzzle, you are playing as {0}, so you need to move a {0} piece!";
constexpr const char* whoToMoveBaseLocString = "{0} to move";
constexpr const char* whoToMoveIn1LocString = "Find the mate in 1 as {0}";
constexpr const char* whoToMoveInNLocString = "Find the mate in {0} as {1}";

// Player::RED has the white pieces in this game.
LocalizedString ColorName(Player player)
{
    return player == Player::RED ? whiteLocString : blackLocString;
}

}  // namespace

// The order matters: variants_, badPuzzles_ and both states must be filled before LoadNextPuzzle
// picks from them, and SaveState is registered only once there is a state and a puzzle to save.
void ChessPuzzles::OnStart()
{
    DisposableTimer timer("ChessPuzzles.Start()"), parts("ChessPuzzles.Start()_parts");
    LevelControllerExt::OnStart();
    InitAbSettings(Variants::experiments);
    variants_ = {abSettings()->Values()};
    CreateToasts();
    topTexts->keepsResult = !automaticallyJumpToNextPuzzle;
    badPuzzles_ = LoadBadPuzzles();
    chessCore->Init(*this, {.difficulty = difficultySetting});
    parts.CheckElapsedTime("0 (chessCore init)", true);

    state_.emplace("chess_puzz", difficultySetting,
                   [](Difficulty one) { return StateForDiff(GetSettings(one)); });
    State().Repair();
    parts.CheckElapsedTime("1 (load stateForDiff)", true);
    stateShared_ = StateShared::Load();
    parts.CheckElapsedTime("2 (load stateShared)", true);

    Log::Info(Format("rating: {0:F3}, diff:{1}", State().userRating, difficultySetting));
    parts.CheckElapsedTime("10", true);
    LoadNextPuzzle(false);
    KeepSavedBy([this] { SaveState(); });
    parts.CheckElapsedTime("30 (done)");
}

void ChessPuzzles::CreateToasts()
{
    wrongColorToast_ = CreateSmartToast("wrongColor", "Wrong color!", 6);
    nextPuzzleToast_ = CreateSmartToast(
        "nextPuzzle",
        "Tap the 'Next Puzzle' button to go to the next puzzle when you're done reviewing this one.", 10);
    nextPuzzleToast_->PointAt(nextPuzzlePointerTarget.get(), PointDir::DownRight);
}

// Watches for a change of difficulty. The save comes before UpdateDifficulty because SaveState
// writes the time and move count to State(), which belongs to the new difficulty afterwards. An
// unfinished puzzle of that difficulty is then taken up again.
void ChessPuzzles::OnFrame()
{
    SuggestNextPuzzle();
    if (!state_ || !CheckForDifficultyChange()) return;
    Save();
    state_->UpdateDifficulty(difficultySetting);
    State().Repair();
    LoadNextPuzzle(false);
}

// Reading the timer also resets it, so this can be called at any moment, and repeatedly, without
// counting time twice.
void ChessPuzzles::StoreTime()
{
    State().timeSoFarOnThisPuzzleMs += puzzleTimer_.GetMsAndReset();
}

void ChessPuzzles::SaveState()
{
    StoreTime();
    State().moveN = attempt_.MoveN();
    state_->SaveState();
    stateShared_.Save();
}

// --- loading a puzzle ---

// An unfinished puzzle begins again with its first move, and with the time and hints that it has cost so far.
void ChessPuzzles::LoadNextPuzzle(bool needToGetNext)
{
    EndRound();
    // The time is booked only when moving on from the current puzzle. After a change of difficulty
    // State() is already another one, and the time would go to the wrong puzzle.
    if (needToGetNext) StoreTime();
    puzzleTimer_.Reset();
    // A finished puzzle is also replaced when the game starts or the difficulty changes.
    if (needToGetNext || !State().puzzle || State().finishedAlready) {
        SelectNextPuzzle();
        // Comes after the choice, since the tracking info takes the puzzle's id from State().
        TrackLevelStart();
    } else {
        TrackLevelResume();
    }
    // Must be renewed before ShowPuzzle and PuzzleCo, which both read the position and the side
    // from it.
    attempt_ = Attempt(*State().puzzle);
    ShowPuzzle();
    CelebrateLevel(needToGetNext);
    StartRoutine(PuzzleCo());
    Save();
    Log::Info(Format("Loaded puzzle:{0}", State().puzzle));
}

void ChessPuzzles::SelectNextPuzzle()
{
    // The old puzzle is retired and noted before the picker is made, so that the choice already
    // takes it into account.
    if (State().puzzle)
        stateShared_.Add(*State().puzzle, State().RetirePuzzle(), variants_.GetTargetTime(difficultySetting));
    Picker picker(State(), stateShared_, variants_, badPuzzles_, pickerWeights);
    auto* chosen = picker.SelectNextPuzzle(puzzlesDB_, Random::Current());
    // The picker may find nothing, and then the spare puzzle keeps the game going.
    State().BeginPuzzle(chosen ? *chosen : SparePuzzle());
    if (showSecretPuzzleInfo) secretCurPuzzleText->Set(picker.Explain(*State().puzzle, LoadThemesMap()));
}

void ChessPuzzles::ShowPuzzle()
{
    chessCore->Reset();
    // The opponent makes the first move, so the player has the side that is not to move in the
    // starting position. A puzzle that begins with White to move is seen from Black's side.
    chessCore->view.UpdatePerspective(attempt_.PlayerSide() == chess::Black);
    chessCore->SetPosition(attempt_.Position());
    chessCore->UpdateInCheckAnimation();
    topTexts->ClearTopTexts(textFadeSeconds);
    SwitchButtons(false);
    UpdateHintButton();
    UpdateLevel(Level(), false);
    ShowStreak();
    ShowWhoToMove();
}

void ChessPuzzles::ShowWhoToMove()
{
    LocalizedString color = ColorName(PlayerOf(attempt_.PlayerSide()));
    // 0 means that no mate is announced. The texts differ in their arguments: the color comes
    // first in the mate in 1, but second after the number in longer ones.
    int mateIn = State().MateToAnnounce(difficultySetting, variants_);
    if (mateIn == 0)
        whoToMoveText->SetFormatted(whoToMoveBaseLocString, color);
    else if (mateIn == 1)
        whoToMoveText->SetFormatted(whoToMoveIn1LocString, color);
    else
        whoToMoveText->SetFormatted(whoToMoveInNLocString, mateIn, color);
}

// After an ad between two puzzles the game starts anew, before the level-up animation has played.
void ChessPuzzles::CelebrateLevel(bool needToGetNext)
{
    // Only the first load after the start asks about the ad. From then on exchange returns true
    // and the second call is skipped.
    bool comesFromAd = !std::exchange(checkedJustShowed_, true) && JustShowedBetweenLevelAd();
    if ((needToGetNext || comesFromAd) && State().LastPuzzleWasSuccess())
        DoAfterDelay(levelUpDelay, [this] { TriggerLevelUpAnimation(); });
}

// --- moves ---

// From the opponent's first move to the end. Input is open only while an answer is awaited and the opponent's
// piece has arrived.
Routine ChessPuzzles::PuzzleCo()
{
    setCanTap(false);
    co_await Seconds(replyDelay);
    // The opponent's first move, which leads to the position that the player has to solve.
    MakeNextMove();
    // Also ends after a mate that isn't in the solution: the moves then differ from it, so
    // NextMove has nothing more to give.
    while (attempt_.NextMove()) {
        answer_ = Answer::Awaited;
        // MoveSelectedPieceTo and OnViewSolutionClick end this wait by setting answer_. It is set
        // back to Awaited first, or the last turn's answer would count again.
        co_await Until([this] { return answer_ != Answer::Awaited; });
        if (answer_ == Answer::Wrong) {
            co_await Seconds(takeBackDelay);
            // The wrong move was made on the visible board but not in attempt_, so its position is
            // still the one to return to.
            chessCore->SetPosition(attempt_.Position());
            ChangeTurn(true);
            continue;
        }
        float delay = replyDelay;
        if (answer_ == Answer::Shown) {
            co_await Seconds(solutionDelay);
            // A correct move has already been played by the player, but a shown one is played
            // here.
            MakeNextMove();
            // The delays count from the tap, and 0.3 of the 2 seconds have passed, so 1.7 remain
            // before the opponent's reply.
            delay = solutionReplyDelay - solutionDelay;
        }
        // Reached only when the turn is over. After a wrong move the loop starts again above, so a
        // hint already given can still be repeated for free.
        State().gotHintThisTurn = false;
        UpdateHintButton();
        if (!attempt_.NextMove()) break;
        co_await Seconds(delay);
        MakeNextMove();
    }
    if (answer_ == Answer::Shown) {
        co_await Seconds(solutionEndDelay - solutionDelay);
        PlayAudio(successSound, {.volume = 0.6f});
        topTexts->ShowATopText(TopTexts::puzzleSolvedText, !attempt_.Position().IsCheckmated());
    }
    co_await Seconds(rewardDelay);
    // Nothing is earned when the last move was shown.
    if (answer_ == Answer::Correct) Reward();
    if (!automaticallyJumpToNextPuzzle) co_return PuzzleFinished();
    // Subtracts the wait above, so the next puzzle comes 2.4 seconds after the last move was made
    // by the player.
    co_await Seconds(jumpDelay - rewardDelay);
    LoadNextPuzzle(true);
}

// Plays the solution's next move for either side: the opponent's replies and the player's move
// when it is shown. There must be one left, as value() throws otherwise.
void ChessPuzzles::MakeNextMove()
{
    PuzzleMove move = attempt_.NextMove().value();
    // Read before the move is made, while it is still this side's turn.
    Player mover = getPlayer();
    chessCore->DeselectPiece();
    chessCore->view.ResetHighlights();
    PlayOn(move);
    chessCore->Engine().MakeUserMove(move.from, move.to);
    // Of the moves made here, this marks the shown ones, since the player sits at the bottom and
    // the opponent at the top.
    if (mover == chessCore->view.PlayerAtBottom()) chessCore->view.HighlightMove(mover, move.from, move.to);
    if (attempt_.Position().IsCheckmated()) topTexts->ShowATopText(TopTexts::checkmateText);
}

// With the last move the line above the board goes, and "Checkmate!" may take its place.
void ChessPuzzles::PlayOn(PuzzleMove move)
{
    attempt_.Play(move);
    if (!attempt_.NextMove()) Disappear(whoToMoveText);
}

// After the player's own move input stays off until what follows it has been shown.
void ChessPuzzles::ChangeTurn(bool isOpponentMove)
{
    chessCore->UpdateInCheckAnimation();
    // Once the puzzle is finished the player moves both sides, so input opens after each move.
    if (isOpponentMove || State().finishedAlready) setCanTap(true);
}

void ChessPuzzles::MoveSelectedPieceTo(int toSquare)
{
    // A piece must be selected when this is called.
    PuzzleMove move{*chessCore->SelectedSquare(), toSquare};
    if (!chessCore->PlayUserMove(toSquare))
        return Log::Error(Format("Invalid move - should have been checked before making: {0} --> {1}",
                                 chess::ConvertSquareToAlgebraic(move.from),
                                 chess::ConvertSquareToAlgebraic(move.to)));
    // After the puzzle any legal move is recorded for review, and none is judged.
    if (State().finishedAlready) {
        attempt_.Play(move);
        SafelyDisable();
    } else if (attempt_.IsCorrect(move)) {
        OnCorrectMove(move);
    } else {
        OnWrongMove();
    }
}

void ChessPuzzles::OnCorrectMove(PuzzleMove move)
{
    // PuzzleCo is waiting for this and goes on with the reply or the ending.
    answer_ = Answer::Correct;
    PlayOn(move);
    if (attempt_.NextMove()) return topTexts->ShowATopText(TopTexts::correctNowNextText);
    topTexts->ShowATopText(TopTexts::puzzleSolvedText);
    if (attempt_.Position().IsCheckmated()) topTexts->ShowATopText(TopTexts::checkmateText, false);
    TrackLevelComplete("success");
}

void ChessPuzzles::OnWrongMove()
{
    answer_ = Answer::Wrong;
    topTexts->ShowATopText(TopTexts::wrongMoveText);
    DoFail("fail_wrongMove");
    PlayAudio(letterSound, {.pitch = 3});
    PlayAudio(letterSound, {.pitch = 2.0023007f}, 0.2f);
}

// A puzzle costs rating only once.
void ChessPuzzles::DoFail(std::string_view result)
{
    if (State().failedAlready) return;
    TrackLevelComplete(result);
    State().Fail(difficultySetting, variants_);
    ShowStreak();
    // Saved at once, so that a restart can't undo the loss.
    Save();
}

// Solved, with the reward to come in a moment.
bool ChessPuzzles::IsDecided()
{
    return answer_ == Answer::Correct && !attempt_.NextMove() && !State().finishedAlready;
}

void ChessPuzzles::Reward()
{
    PlayAudio(successSound, {.volume = 0.75f});
    // A puzzle that was failed before gets the sound when it is solved in the end, but no rating.
    if (State().failedAlready) return;
    // Brings the puzzle's time up to date before Succeed runs.
    StoreTime();
    State().Succeed(difficultySetting, variants_);
    State().finishedAlready = true;  // with the reward, so that no save holds one without the other
    NoteLevel(Level());
    ShowStreak();
    UpdateHintButton();
}

void ChessPuzzles::PuzzleFinished()
{
    // Reward leaves this unset for a puzzle that was failed or whose last move was shown, so it is
    // set here for them too.
    State().finishedAlready = true;
    SwitchButtons(true);
    setCanTap(true);
    Save();
}

// --- help ---

// Shows one move only: the player goes on from there.
void ChessPuzzles::OnViewSolutionClick()
{
    if (!OkToTapButtons() || State().finishedAlready || !attempt_.NextMove()) return;
    // Only announces the move. PuzzleCo plays it after a short delay.
    answer_ = Answer::Shown;
    setCanTap(false);
    // Seeing the solution counts as a failure, even for a single move.
    DoFail("fail_gotSolution");
    chessCore->DeselectPiece();
    // The shown move is not yet played at this point. With 3 of 4 moves made, 3 + 1 = 4 means that
    // it is the last, and no text about further moves appears.
    bool isLast = attempt_.MoveN() + 1 == State().puzzle->MoveCount();
    if (!isLast) topTexts->ShowATopText(TopTexts::gotSolutionButStillMoreText);
}

void ChessPuzzles::OnHintClick()
{
    if (!OkToTapButtons() || State().finishedAlready) return;
    OnPowerUpButtonClick({.button = hintButton,
                          .reason = RewardedAdReason::Hint,
                          .givePowerUp = [this](auto onGaveHint) { GiveHint(onGaveHint); },
                          .freeUses = &State().numHintsRemaining,
                          .canRedoHintForFree = [this] { return State().gotHintThisTurn; }});
}

void ChessPuzzles::GiveHint(const PowerUpUse::Consume& onGaveHint)
{
    auto move = attempt_.NextMove();
    // Returns without calling onGaveHint, so no hint is used up when there is nothing to show.
    if (!move)
        return Log::Info(Format("MoveN ({0}) >= Puzzle.Moves.Count ({1}), so not doing anything",
                                attempt_.MoveN(), State().puzzle->MoveCount()));
    PlayAudio(letterSound, {.pitch = 2});
    // Only the piece to move is given away, not its target.
    chessCore->view.ShowHint(move->from);
    if (!State().gotHintThisTurn) ++State().numHintsUsedThisPuzzle;
    onGaveHint();
    // Set after the hint is counted and consumed, because canRedoHintForFree reads this flag and
    // the first hint of a turn is not a repeat.
    State().gotHintThisTurn = true;
    UpdateHintButton();
}

void ChessPuzzles::UpdateHintButton()
{
    if (!State().gotHintThisTurn)
        hintButton->SetNumber(State().numHintsRemaining, false, true);
    else if (variants_.HintButtonShowFreeWhenCanRedo())
        hintButton->SetCanRedoForFree();
    else
        hintButton->SetNoNumberAsAlwaysCanDoForFree();
}

void ChessPuzzles::SetHintButtonShowFreeWhenCanRedo(bool showsFree)
{
    abSettings()->OverrideValue(AbIndexes::FreeRedoBadge, showsFree);
    // variants_ holds its own copy of the values, so the button would keep its old look without
    // this.
    variants_ = {abSettings()->Values()};
    UpdateHintButton();
}

void ChessPuzzles::OnWrongColorTapped()
{
    // During the puzzle the player is told which color is theirs. Afterwards both sides can be
    // moved, so the text speaks of the turn instead.
    LocalizedString text = State().finishedAlready ? toastWhiteTurnToMoveLoc : toastWrongColorLoc;
    // The color is filled in and the text is complete here, so the toast must not translate it
    // again.
    wrongColorToast_->OnConfusedInputEvent(
        {.textOverride = text.FormatString(ColorName(getPlayer())), .preventAutoTranslate = true});
}

void ChessPuzzles::OnRightColorTapped()
{
    wrongColorToast_->OnCorrectEvent();
}

void ChessPuzzles::ShowStreak()
{
    currentStreakText->SetFormatted(currentStreakLocString, State().currentStreak);
}

// --- for tracking and scripts ---

Json ChessPuzzles::GetGeneralTrackingInfo(bool isStart)
{
    Json info;
    info.Set("game", "chessPuzz");
    // Tracking may ask before state_ is filled or a puzzle is chosen, and then gets -1.
    info.Set("puzzle_id", state_ && State().puzzle ? std::int64_t(State().puzzle->id) : -1);
    // A start event carries only the game and the puzzle, with no time or hints.
    if (isStart || !state_) return info;
    StoreTime();
    info.Set("play_time_total", float(State().timeSoFarOnThisPuzzleMs) / 1000);
    return info.Set("hints_used", State().numHintsUsedThisPuzzle);
}

void ChessPuzzles::TrackLevelComplete(std::string_view result)
{
    Track(Tracking::LevelEventType::LevelFinish, Json().Set("result", result));
}

void ChessPuzzles::OnSendFeedbackClick()
{
    // Lets the description include the time up to this moment.
    StoreTime();
    Log::Info("Chess feedback info: " + DescribeFeedback(State(), stateShared_));
}

// Needs a loaded puzzle, since its id, rating and move count are read without a check.
std::string ChessPuzzles::DescribeState()
{
    auto& state = State();
    auto next = attempt_.NextMove();
    return Format(
        "{0}\n{1} to move, move {2} of {3}, next {4}{5}{6}\npuzzle {7}, rated {8}\n"
        "level {9}, rating {10}, streak {11}, hints {12}",
        chessCore->Position(), getPlayer(), attempt_.MoveN(), state.puzzle->MoveCount(),
        next ? chess::ConvertMoveToAlgebraicNotation(next->from, next->to) : "none",
        state.failedAlready ? ", failed" : "", state.finishedAlready ? ", finished" : "", state.puzzle->id,
        state.puzzle->rating, state.level, int(state.userRating), state.currentStreak,
        state.numHintsRemaining);
}

}  // namespace lumidor::chess_puzzles
