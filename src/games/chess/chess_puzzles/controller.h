// The chess puzzles, one after the other: the opponent moves, the player finds the answers, the rating
// follows. After a puzzle the player may step through it and try other moves.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/loaders/game_state.h"
#include "gameframework/widgets/countdown_timer.h"
#include "games/chess/chess_puzzles/attempt.h"
#include "games/chess/chess_puzzles/grayable_button.h"
#include "games/chess/chess_puzzles/picker.h"
#include "games/chess/chess_puzzles/top_texts.h"
#include "games/chess/shared/view/chess_shared_core.h"
#include "ui/localized_text.h"

namespace lumidor::chess_puzzles {

// Serves as the board's game through the privately inherited ChessGameI, whose overrides say
// whether the player may tap, who is to move and what a move leads to. The scene builder creates
// this component first and fills in its public references afterwards, so a constructor could not
// use them yet.
class ChessPuzzles : public LevelControllerExt, private chess::ChessGameI {
public:
    Ref<chess::ChessSharedCore> chessCore;
    Ref<TopTexts> topTexts;
    Ref<LocalizedRichText> whoToMoveText, currentStreakText;
    Ref<Text> secretCurPuzzleText;
    Ref<PowerButton> hintButton;
    Ref<SceneObject> viewSolutionButton, postSolveButtons, nextPuzzleButton;
    Ref<SceneObject> nextPuzzlePointerTarget;
    Ref<GrayableButton> nextMoveButton, prevMoveButton;

    PickerWeights pickerWeights;
    bool showSecretPuzzleInfo = false;  // why the picker chose the puzzle
    bool automaticallyJumpToNextPuzzle = false;
    bool canMakeUserMovesDuringPostPuzzle = true;

    void OnStart() override;
    void OnFrame() override;
    bool IsDecided() override;
    void GameIsAboutToExit() override { TrackLevelQuit(); }
    // The optional state_ starts out empty; a caller that asks before it is filled gets level 1
    // instead of a read through an empty optional.
    int Level() override { return state_ ? State().level : 1; }
    Json GetGeneralTrackingInfo(bool isStart) override;
    std::string DescribeState() override;

    void OnHintClick();
    void OnViewSolutionClick();
    void OnNextMoveClick();
    void OnPrevMoveClick();
    void OnNextPuzzleClick();
    void OnSendFeedbackClick();                             // only writes to the log
    void SetHintButtonShowFreeWhenCanRedo(bool showsFree);  // for developers: overrides the A/B value

private:
    enum { BoardIsBusy = 1 };  // why input is blocked
    static constexpr float textFadeSeconds = 0.8f;
    enum class Answer { Awaited, Correct, Wrong, Shown };

    // While a puzzle is still unsolved only the blockers behind canTap() count. Once
    // finishedAlready is set, moves on the board also need canMakeUserMovesDuringPostPuzzle. Reads
    // the state, so state_ must be filled by then.
    bool getCanTap() override
    {
        return canTap() && (!State().finishedAlready || canMakeUserMovesDuringPostPuzzle);
    }
    void setCanTap(bool canTap) override { SetCanTapForIndex(BoardIsBusy, canTap); }
    Player getPlayer() override { return chessCore->Engine().PlayerToMove(); }
    void MoveSelectedPieceTo(int toSquare) override;
    void ChangeTurn(bool isOpponentMove) override;
    void OnWrongColorTapped() override;
    void OnRightColorTapped() override;

    // Dereferences state_ without a test, so it must hold a value before this is called.
    StateForDiff& State() { return state_->CurState(); }
    void CreateToasts();
    void StoreTime();
    void SaveState();

    void LoadNextPuzzle(bool needToGetNext);
    void SelectNextPuzzle();
    void ShowPuzzle();
    void ShowWhoToMove();
    void CelebrateLevel(bool needToGetNext);

    Routine PuzzleCo();
    void MakeNextMove();
    void PlayOn(PuzzleMove move);
    void OnCorrectMove(PuzzleMove move);
    void OnWrongMove();
    void DoFail(std::string_view result);
    void Reward();
    void PuzzleFinished();
    void GiveHint(const PowerUpUse::Consume& onGaveHint);
    void TrackLevelComplete(std::string_view result);

    bool OkToTapButtons() const { return canTap() && !chessCore->InDrag(); }
    // Guards the three buttons shown after a puzzle. The puzzle must be finished, the short pause
    // set by SafelyDisable must be over, and no piece may be in the player's hand, since a step
    // would replace the position under it.
    bool OkToReview() { return State().finishedAlready && canTapButtons_ && OkToTapButtons(); }
    void SwitchButtons(bool showPostSolve);
    void UpdateHintButton();
    void UpdatePrevNextEnabled();
    void ShowStreak();
    void SafelyDisable();  // the two step buttons, for a moment
    void BulgeNextPuzzleButton();
    void SuggestNextPuzzle();

    Variants variants_;
    std::optional<GameState<StateForDiff>> state_;
    StateShared stateShared_;
    PuzzlesDB2 puzzlesDB_;
    std::vector<std::uint32_t> badPuzzles_;
    Attempt attempt_;
    Answer answer_ = Answer::Awaited;      // to the move that is asked for
    TimerExcludingAppPauses puzzleTimer_;  // since the time was last stored

    Ref<SmartToast> wrongColorToast_, nextPuzzleToast_;
    // Holds a value only while the buttons for after the puzzle are shown: SwitchButtons fills or
    // empties it, and SuggestNextPuzzle does nothing when it is empty.
    std::optional<CountdownTimer<TimerExcludingAppPauses>> postSolveTimer_;
    // Limits the bulge that stands in for an unshown toast to one time; bulges that go with a
    // shown toast don't count.
    bool bulgedNextPuzzleSuggestivelyThisSession_ = false;
    // canTapButtons_ is false for a moment after each step through the moves; SwitchButtons sets
    // it back to true.
    bool canTapButtons_ = true, checkedJustShowed_ = false;
};

}  // namespace lumidor::chess_puzzles
