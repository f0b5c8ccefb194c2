// Plays 2048: swipes become moves, until the board is stuck.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/loaders/game_state.h"
#include "games/numbers/merge_2048/board_view.h"
#include "ui/smart_toast.h"

namespace lumidor {
class PowerButton;
class SwipeDetector;
}  // namespace lumidor

namespace lumidor::merge_2048 {

class Z048Controller : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<BoardView> boardView;
    Ref<PowerButton> undoButton;
    Ref<SwipeDetector> swipeDetector;

    void OnStart() override;
    void OnFrame() override;
    bool CanRestart() override { return true; }
    bool CanRestartRightNow() override { return state_ != State::Undoing; }
    void Restart() override;
    bool CanCloseRightNow() override { return state_ != State::Undoing; }
    std::string DescribeState() override;

    void UndoLastMove();  // when its button is tapped

private:
    enum class State { WaitingInput, Moving, Undoing };

    DifficultyAggressiveness GetAggressiveness() const;
    void Show(const Round& round);

    void LookForSwipe();
    void Shift(Vec2i direction);
    void OnMoved(const Turn& turn);
    void ConsiderSwipeAnotherDirHint();
    void DoUndo(const PowerUpUse::Consume& onGaveUndo);
    void UpdateUndoButton();

    Round round_;
    std::optional<GameState<StateForDiff>> gameState_;
    std::optional<Z048GameLogic> logic_;
    State state_ = State::WaitingInput;
    Vec2i nextSwipe_;  // a quick player's swipe waits until the tiles have arrived
    bool touchHasSwiped_ = false;

    SmartToast& swipeToast_ = CreateSmartToast("swipeFinger",
                                               "**SWIPE** your finger to move all tiles in the desired "
                                               "direction\n(up, down, left or right).",
                                               4, {.extendHeight = 10});
    SmartToast& undoNotPossibleToast_ = CreateSmartToast(
        "undoNotPossible", "No undo is possible right now, as you haven't made any moves yet!", 5);
    SmartToast& notDiagonalSwipeToast_ = CreateSmartToast("notDiagonalSwipe",
                                                          "Swipe your finger left, right, up, or down.\n"
                                                          "Diagonal swipes don't do anything in this game.",
                                                          6, {.extendHeight = 10});
    SmartToast& swipeAnotherDirToast_ =
        CreateSmartToast("swipeAnotherDir",
                         "The tiles can't move any further in this direction.\n\n"
                         "Try swiping in a different direction!",
                         8, {.extendHeight = 50});
};

}  // namespace lumidor::merge_2048
