// Helps a player who seems stuck: explains the rule that gives the next move, or says how a level is
// finished.
#pragma once
#include <map>

#include "gameframework/controller/level_controller_ext.h"
#include "games/numbers/number_sums/board_view.h"
#include "games/numbers/number_sums/variants.h"
#include "ui/smart_toast.h"

namespace lumidor::number_sums {

class Coach : public Component {
public:
    // `toggleHint` is the finger that shows the way to the other tool.
    Coach(LevelControllerExt& game, const NumberSums& board, NumberCellsGridController& view,
          SceneObject& toggleHint, const Coaching& rules);

    void OnFrame() override;
    void OnLateFrame() override;

    const std::optional<StrategyInfo>& NextMove() const { return nextStrategyInfo_; }
    void SetRules(const Coaching& rules) { rules_ = rules; }
    void OnNewBoard();
    void OnRightAction(Vec2i at, bool isHint);
    void OnWrongAction() { RestartTimers(); }
    void HandleAutoWinPossible(NumberSumsAction action);  // nothing but this remains to be done
    void HandleToggleChanged();
    // True where it is forgiven: a wrong action on a digit that the coach points at is only the wrong tool,
    // and costs nothing.
    bool ShouldIgnoreAction(Vec2i at, NumberSumsAction action, bool isLongPress);
    void ResetSomeThings();

private:
    void ConsiderShowingMarkToCompleteToast();
    void ConsiderShowingStrategyToast();
    bool IsWorthExplaining(const StrategyInfo& move) const;
    void RestartTimers();
    void EndAdvice();

    LevelControllerExt& game_;
    const NumberSums& board_;
    NumberCellsGridController& view_;
    SceneObject& toggleHint_;
    Coaching rules_;
    SmartToast& markToCompleteToast_;
    std::map<Strategy, SmartToast*> strategyToasts_;

    std::optional<StrategyInfo> nextStrategyInfo_;
    std::optional<NumberSumsAction> onlyLeft_;
    TimerExAppPauses stuckTimer_, markToCompleteToastTimer_;
    std::vector<Vec2i> showingStrategyToastForCells_;
    bool ignoringThisTouchUp_ = false, gotTouchDownForStrategyToast_ = false;
};

}  // namespace lumidor::number_sums
