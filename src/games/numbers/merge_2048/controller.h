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
    // For players without a variant.
    DifficultyAggressiveness difficultyAggressiveness = DifficultyAggressiveness::Normal;
    bool playAutomaticallyRandomMoves = false;

    void OnStart() override;
    void OnFrame() override;
    bool CanRestart() override { return true; }
    bool CanRestartRightNow() override { return !doingUndo_; }
    void Restart() override;
    bool CanCloseRightNow() override { return !doingUndo_; }
    std::string DescribeState() override;

    void UndoLastMove();  // when its button is tapped

private:
    enum class State { SpawningBlocks, WaitingInput, Moving, Lose };

    bool LoadState();
    void SaveState();
    DifficultyAggressiveness GetAggressiveness() const;
    void CreateToasts();
    void OnRestartPopupNo();
    Z048GameLogic& Logic();  // with the settings of this moment
    void ResetValues(const Round& round);
    void ChangeState(State newState);

    void LookForSwipe();
    void OnSwipe(Vec2i direction);
    bool Shift(Vec2i direction);  // whether a tile moves
    void OnMoved(const Turn& turn);
    void ConsiderSwipeAnotherDirHint();
    void DoUndo(const PowerUpUse::Consume& onGaveUndo);
    void OnUndone();
    void UpdateUndoButton();

    Round round_;
    std::optional<GameState<StateForDiff>> gameState_;
    std::optional<Z048GameLogic> logic_;
    State state_ = State::WaitingInput;
    bool doingUndo_ = false, touchHasSwiped_ = false;
    bool showingSwipeAnotherDirToast_ = false;

    SmartToast *swipeToast_ = nullptr, *undoNotPossibleToast_ = nullptr;  // from OnStart on
    SmartToast *notDiagonalSwipeToast_ = nullptr, *swipeAnotherDirToast_ = nullptr;
};

}  // namespace lumidor::merge_2048
