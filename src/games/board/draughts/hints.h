// The three toasts of draughts: that one must capture, that a chain goes on, and how to pick a piece.
#pragma once
#include "foundation/time/timers.h"
#include "games/board/draughts/position.h"
#include "games/board/draughts/variants.h"
#include "platform/base/ref.h"

namespace lumidor {
class LevelControllerExt;
class SmartToast;
}  // namespace lumidor

namespace lumidor::draughts {

class BoardView;

class Hints {
public:
    Hints(LevelControllerExt& game, BoardView& boardView, const Variants& variants);

    void OnSelected(bool canCapture);
    void OnMoved() { timeSinceLastMove_.Reset(); }
    void OnTapInChain(bool hitsTarget);
    void OnPieceRefused(const Position& position);  // one of the side to move
    void OnEmptySquare(const Position& position);
    void OnFrameInChain();

private:
    std::function<void()> PointingOut(std::vector<Vec2i> pieces) const;

    SmartToast &haveToTakeToast_, &haveToKeepTakingToast_, &selectPieceToMoveToast_;
    Ref<BoardView> boardView_;
    int emptySquareVariant_;
    std::optional<int> thinkingLimit_;  // milliseconds of hesitation in a chain; none: no hint for that
    Timer timeSinceLastMove_;
};

}  // namespace lumidor::draughts
