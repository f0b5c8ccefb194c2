#include "games/board/dots_and_boxes/game.h"

#include "games/board/dots_and_boxes/controller.h"
#include "games/board/shared/tests/online_test.h"

namespace lumidor::dots_and_boxes {
namespace {

using DotsAndBoxesOnline = board::OnlineTest;

TEST_F(DotsAndBoxesOnline, EveryTurnIsTimed)
{
    ExpectTimedTurns<DotsBoxesController>(TheGame(), [](auto& game) { game.gameInput->OnLineTouched(0); });
}

}  // namespace
}  // namespace lumidor::dots_and_boxes
