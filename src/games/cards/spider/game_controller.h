// Plays one game of spider on its table: deals, moves, sends complete runs home, undoes and redoes. It knows
// nothing of the app; SpiderOfflineController connects the two.
#pragma once
#include "foundation/time/timers.h"
#include "games/cards/shared/card_sound_fx.h"
#include "games/cards/spider/table_view.h"
#include "platform/base/event.h"
#include "platform/draw/camera.h"
#include "platform/input/touch.h"

namespace lumidor::spider {

class SpiderGameController : public Component {
public:
    enum class GameState { ReadyToDeal, Playing, GameOver };
    enum class Step { Undo, Redo };

    Ref<Camera> gameCamera;
    Ref<Particles> winEffect;
    float gameOverPauseSeconds = 1;
    bool hasFocus = false;  // without it nothing is dealt and no run goes home

    Event<> onChanged, onGameComplete;
    Event<Step, bool> onStep;  // an undo or a redo was asked for: whether there was a move for it

    explicit SpiderGameController(bool useSingleDeck);

    const Round& GetRound() const { return round_; }
    const Round& RoundWithTime();  // with the playing time up to now
    SpiderTable& View() const { return table_; }
    GameState State() const { return state_; }
    bool IsAnimating() const;

    void PlayNewGame(SpiderRuleSet ruleSet, int seed);
    void PlayFromCheckPoint(Round round);
    void DoUndo() { Ask(Step::Undo); }
    void DoRedo() { Ask(Step::Redo); }
    void ClearUndoStack();
    void AddColumn();
    void UpdateMaxColumnHeights(float lowestY);

    // --- one finger, in screen pixels: game_controller_touch.cpp -----------------------------------------
    bool OnTouch(const Touch& touch);  // calls the next four; tells whether a card is pressed
    bool PressStart(Vec2 position);    // whether it met a card
    void PressUpdate(Vec2 position);
    void PressEnd(Vec2 position);
    void PressCancel();
    bool IsDraggingCards() const { return press_ && press_->isDraggingCards; }

    void OnFrame() override;

private:
    static constexpr float delayBeforeMoveCompletedSequenceToTop = 0.08f;

    using MovedBy = SpiderTable::MovedBy;

    struct Press {
        ClassicSceneCard* pressedCard;
        Vec2 pressStartPosition;
        TimerExcludingAppPauses pressStartTimer;
        bool isDraggingCards = false;
        std::optional<int> dragSrcColumn, dragHighlightColumn;
        std::vector<SceneCard<ClassicCard>*> dragSequence;
        std::vector<Vec3> dragSequenceInitialPositions;
    };
    struct StepQueue {
        TimerExAppPauses sinceLast;
        bool isQueued = false;
    };

    void ResetPlay(Round round);
    void DealCards();
    Routine PlaySequence();
    Routine CheckForCompleteSequences();
    bool MoveToFoundationIfTopSequenceComplete(int column);
    void Play(const UndoableMove& move, MovedBy movedBy = MovedBy::Tap);
    void PlayFlipSound(const UndoableMove& move, MovedBy movedBy);
    void AddTakeoverAnimationDuration(float seconds);
    void Ask(Step step);
    bool HasMoveFor(Step step) const;
    bool IsReadyForStep() const;

    Press TakePress();  // ends it, with its highlight and shadows
    void Tapped(ClassicSceneCard& card);
    void TryMoveColumnCard(int column, ClassicSceneCard& card);
    void DragStart();
    void DragUpdate(Vec2 position);
    void DragEnd(Vec2 position);
    bool IsOverFoundation(Vec3 point) const;
    std::optional<int> DropColumnAt(Vec3 point) const;
    void SetDragHighlightColumn(std::optional<int> column);

    Round round_;
    SpiderTable& table_;
    CardSoundFx& cardSoundFx;
    GameState state_ = GameState::ReadyToDeal;
    double takeoverAnimationsEndTime = 0;  // in game time
    TimerExcludingAppPauses puzzleTimer;
    std::array<StepQueue, 2> steps_;
    std::optional<Press> press_;
};

}  // namespace lumidor::spider
