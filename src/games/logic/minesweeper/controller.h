// Plays minesweeper: digs, flags and chords on a board that is made at the first dig and never needs a guess.
#pragma once
#include <optional>

#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/loaders/game_state.h"
#include "games/logic/minesweeper/saved_game.h"
#include "games/logic/minesweeper/variants.h"
#include "ui/smart_toast.h"

namespace lumidor {
class IconSwitch;
class Text;
class WTouch;
}  // namespace lumidor

namespace lumidor::minesweeper {

class Board;

class Minesweeper : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<Board> board;
    Ref<Text> minesRemainingText;
    Ref<IconSwitch> modeSwitch;  // shows shovel or flag
    Ref<PowerButton> hintButton;
    float explodeDelayStep = 0.07f, floodDelayStep = 0.04f;  // seconds; a flood of 0 opens all at once
    bool digNumberSquaresToo = false;                        // with the effect of an empty square

    void OnStart() override;
    void OnFrame() override;
    bool CanRestart() override { return true; }
    void Restart() override;
    bool GameHasDoneSomething() override { return State().moveN > 0; }
    void FillTrackingInf(Json& inf) override;
    std::string DescribeState() override;

    // What the player touches.
    void OnTap(const WTouch& touch);
    void OnLongTap(const WTouch& touch);
    void OnDrag(const WTouch& touch);
    void OnRelease(const WTouch& touch);
    void OnCancel();
    void OnFlagTapped();
    void OnShovelTapped();
    void OnHintClick();

private:
    static constexpr const char *flagSound = "flag", *clearSound = "clear", *numberSound = "number";
    static constexpr const char *mineSound = "mine", *winSound = "win";

    StateForDiff& State() { return stateForDiff_->CurState(); }
    Minefield& BoardState() { return State().boardState; }
    std::int64_t TimeSoFarOnThisPuzzle() { return State().timeSoFarOnThisPuzzleMs + puzzleTimer_.Ms(); }
    const Settings& settings() const { return *settings_; }

    // controller.cpp: start, new boards and statistics.
    void LoadDifficulty();
    void NewGame();
    void InitNewBoard(const std::vector<Vec2i>& flags = {});
    void ResumeBoard();
    void Redraw();
    void UpdateMinesRemainingText();
    void UpdateStats(bool succeeded);
    void UndoStatsFail();
    void ReportStats();

    // controller_input.cpp
    bool TakesInput() const { return !gameover_ && canTap(); }
    Cell GetCellForMousePos(const WTouch& touch);
    void Chord(Vec2i at);
    void ShowChordPreviews(Vec2i at);
    void HideAnyChordPreviews();
    void SetFlagging(bool newValue);
    void CheckForNeedToUnflagToast();

    // controller_play.cpp
    void Reveal(Vec2i at);
    Routine Flood(Vec2i from);
    void Flag(Vec2i at, bool isDirectUserInput);
    void Explode(Vec2i at);
    void ExplodeOne(Vec2i at);
    void TakeExtraLife();
    void ReallyExplode(Vec2i at);
    void CheckWinCondition();
    Routine ShowWinCo();
    void GiftHint();

    // controller_hints.cpp
    void GiveHint(const PowerUpUse::Consume& onGaveHint);
    std::optional<Hint> GiveHintInternal();
    bool BringsSecondHint(NodeOperation first);
    Routine SecondHintCo();
    void UpdateHintButton(bool justGotAHint = false);

    const Settings* settings_ = nullptr;
    std::optional<GameState<StateForDiff>> stateForDiff_;
    int mineCount_ = 0;      // the settings', or that of a board that was saved under others
    bool gameover_ = false;  // won, or a mine was dug
    bool flagging_ = false;  // a tap flags instead of digging
    Variants variants_;
    std::optional<Vec2i> cellToChordPos_;  // its chord waits for the finger to lift
    TimerExcludingAppPauses puzzleTimer_;  // since the last save
    TimerExcludingAppPauses needToCheckThingsTimer_;
    std::optional<TimerExcludingAppPauses> needToUnflagTimer_;

    SmartToast& needToUnflagToast_ = CreateSmartToast("needToUnflag", "", 14, {.extendHeight = 100});
    SmartToast& cantTapFlagToast_ =
        CreateSmartToast("cantTapFlag",
                         "You can't dig a flagged square!\nTo remove the flag, hold your finger on the "
                         "square, or tap the flag button to switch to flagging.",
                         6.5f, {.extendHeight = 20});
    SmartToast& firstMoveHintToast_ = CreateSmartToast(
        "cantHintFirstMove",
        "You don't need a hint for the first move - just tap any square on the board to start!", 5);
};

}  // namespace lumidor::minesweeper
