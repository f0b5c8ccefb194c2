// Plays sudoku: taps on board and keypad become digits and notes, until the grid is full or the lives are
// gone.
#pragma once
#include "gameframework/controller/level_controller_ext.h"
#include "gameframework/statistics/base_statistics.h"
#include "gameframework/widgets/lives_view.h"
#include "games/logic/sudoku/round.h"

namespace lumidor {
class LocalizedRichText;
}

namespace lumidor::sudoku {

class BoardView;
class SudokuButtons;
class SudokuNumbers;
class WinAnimation;

class SudokuController : public LevelControllerExt {
public:
    // Set by the scene.
    Ref<BoardView> board;
    Ref<SudokuNumbers> numbers;
    Ref<SudokuButtons> buttons;
    Ref<LivesView> livesObject;
    Ref<LocalizedRichText> difficultyText, leftText;
    Ref<WinAnimation> winAnimation;

    void OnStart() override;
    void OnFrame() override;
    bool CanRestart() override { return true; }
    void Restart() override;
    std::string DescribeState() override;

    // What the player touches.
    void SelectCell(Vec2i at);
    void SetValue(int digit);
    void Erase();
    void Undo();
    void SetNotes();
    void Hint();
    void Exit() { gameView()->Exit(); }

private:
    void Setup();
    void Refresh();
    void UpdateAvailability();
    void UpdateLives() { livesObject->Show(round_.lives); }

    void OnRight();
    void TryAnimate(Vec2i at);
    void OnWrong();
    Routine PerformWrongActionTrippleHaptics();
    void OfferLife();
    void GetLife();
    Routine HintRoutine(PowerUpUse::Consume onGaveHint);
    void HandleGameFinished();
    void EndGame();

    void UpdateStats(bool succeeded);
    void UndoStatsFail();
    void ReportStats();

    Round round_;
    bool gameIsFinished_ = false;  // solved, or no lives left
    bool helpWithNotes_ = false;
    BaseStatistics statistics_;
};

}  // namespace lumidor::sudoku
