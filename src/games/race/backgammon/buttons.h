// One side's roll, undo and complete buttons.
#pragma once
#include <functional>

#include "games/race/shared/popping.h"

namespace lumidor::backgammon {

class BackgammonButtons : public Component {
public:
    struct Actions {
        std::function<void()> onRoll, onUndo, onComplete;
        std::function<bool()> canUndo;
    };
    explicit BackgammonButtons(const Actions& actions);

    void SetRollButtonActive(bool active) { rollButton_->SetShown(active); }
    void SetUndoButtonActive(bool active) { undoButton_->SetShown(active); }
    void SetCompleteButtonActive(bool active) { completeButton_->SetShown(active); }
    // These two hide what was pressed a moment later, so that the press is seen.
    void OnRollButtonClicked();
    void OnCompleteButtonClicked();
    void Clear();

private:
    Ref<race::Popping> rollButton_, undoButton_, completeButton_;
};

}  // namespace lumidor::backgammon
