// Celebrates cleared lines: the combo, then the points with a word of praise, then an emptied board.
#pragma once
#include "gameframework/controller/ends_with_round.h"
#include "gameframework/widgets/popup_words.h"
#include "games/blocks/block_burst/model/block_burst.h"

namespace lumidor::block_burst {

class TextCelebrationController : public Component, public EndsWithRound {
public:
    TextCelebrationController();  // on an object at the centre of the board

    void Show(const Bonus& bonus);  // cuts a running celebration short
    void Hide();
    bool IsCelebrating() const { return celebrationAnimationRoutine_.IsRunning(); }
    void PlayComboSoundWithPitch(const Bonus& bonus, bool alternateSoundScaling);

    void OnRoundEnd() override { Hide(); }

private:
    Routine PerformCelebrationAnimation(Bonus bonus);
    PopupWords& AddWords(Vec2 at);

    RoutineHandle celebrationAnimationRoutine_;
    int currentComboPitchIndex_ = 0, previousComboValue_ = 0;
};

}  // namespace lumidor::block_burst
